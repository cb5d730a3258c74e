// Renaming with a card, and the stand-in for a device's store, which credits a pack without taking money.

#include "core/rules/CheckBanWords.h"
#include "features/activities/rules/ActivityRules.h"
#include "features/store/rules/Items.h"
#include "features/store/rules/NameRules.h"
#include "platform/storage/Folders.h"
#include "server/Server.h"
#include "server/activities/MonthCard.h"
#include "server/guilds/GuildReports.h"
#include "server/guilds/Guilds.h"
#include "server/store/Bag.h"
#include "server/store/TopUps.h"

#include <pugixml.hpp>

using namespace platform;

namespace server {
namespace {

/// A client that kept its card after the last new name does not get another for the same one.
void collectRenameCard(Session& session) {
    if (session.player().bag().owes_rename_card() &&
        charge(session, {.items = {{ItemId::renameCard, 1}}}) == Lack::Nothing)
        session.player().mutable_bag()->clear_owes_rename_card();
}

void renameOnTrust(Player& player, const std::string& name) {
    player.set_name(name);
    player.mutable_bag()->set_owes_rename_card(true);
}

/// The client spends the card itself, on the game line, once it has heard "ok".
HttpServer::Answer renameWithCard(Server& server, const HttpServer::Request& request) {
    Session* session = sessionOfCaller(server, request);
    if (!session || !session->change([&] { collectRenameCard(*session); }) ||
        itemCount(session->player(), ItemId::renameCard) == 0)
        return {.body = "error on card"};
    const std::string name = request.field("name");
    if (whyNotName(name, CheckBanWords::isBad(name)) != NameRefusal::None || server.players().named(name))
        return {.body = "error on name"};
    if (!session->change([&] { renameOnTrust(session->player(), name); }))
        return {.body = "error on storage"};
    if (const Guild* guild = server.guilds().guildOf(session->player().id()))
        tellMembers(server, *guild, guildNews(server, *guild));
    return {.body = "ok"};
}

/// From the same list that the client shows. Its `line3` is the credits of a pack.
std::optional<CreditPack> creditPackNamed(const std::string& productId) {
    pugi::xml_document products;
    products.load_string(Folders::readInstalled("assets/operator/Globe_En_Items_test.xml").value_or("").c_str());
    const pugi::xml_node product = products.document_element().find_child_by_attribute("itemId", productId.c_str());
    const CreditPack pack{.credits = product.attribute("line3").as_int(), .bonus = product.attribute("bonus").as_int()};
    return pack.credits > 0 ? std::optional(pack) : std::nullopt;
}

/// Answers with the credits that were given.
HttpServer::Answer topUpForFree(Server& server, const HttpServer::Request& request) {
    Session* session = sessionOfCaller(server, request);
    if (session && isMonthCardProduct(request.field("productId")))
        return {.body = session->change([&] { issueMonthCard(*session); }) ? std::to_string(MonthCard::creditsAtOnce)
                                                                           : "refused"};
    const std::optional<CreditPack> pack = creditPackNamed(request.field("productId"));
    if (!session || !pack || !session->change([&] { creditTopUp(*session, *pack); }))
        return {.body = "refused"};
    return {.body = std::to_string(pack->credits + pack->bonus)};
}

} // namespace

void addStoreEndpoints(Endpoints& endpoints) {
    endpoints.set("/setUser.php", renameWithCard);
    endpoints.set("/freeTopUp.php", topUpForFree);
}

} // namespace server
