#include "server/players/Goods.h"

#include "server/Server.h"
#include "session.pb.h"

#include <limits>

namespace server {
namespace {

/// The most that every message can carry.
constexpr std::int64_t greatestBalance = std::numeric_limits<std::int32_t>::max();

void requireSoundAmounts(const Goods& goods) {
    if (goods.metal < 0 || goods.oil < 0 || goods.credits < 0)
        throw std::invalid_argument("server: a price or a reward is negative");
}

std::int64_t raised(std::int64_t balance, std::int64_t amount) {
    return balance + std::min(amount, std::max<std::int64_t>(greatestBalance - balance, 0));
}

/// Away from home the client would book metal and oil to the base that it shows.
void pushBalances(Session& session) {
    const Player& player = session.player();
    wire::RseUserInfo balances;
    balances.set_credit(static_cast<std::int32_t>(player.credits()));
    if (session.isAtHome()) {
        balances.set_metal(static_cast<std::int32_t>(player.metal()));
        balances.set_oil(static_cast<std::int32_t>(player.oil()));
    }
    session.send(balances);
}

} // namespace

Lack lackFor(const Player& player, const Goods& price) {
    if (price.credits > player.credits())
        return Lack::Credits;
    if (price.metal > player.metal())
        return Lack::Metal;
    if (price.oil > player.oil())
        return Lack::Oil;
    return Lack::Nothing;
}

Lack charge(Session& session, const Goods& price, Tell tell) {
    requireSoundAmounts(price);
    Player& player = session.player();
    if (const Lack lack = lackFor(player, price); lack != Lack::Nothing)
        return lack;

    player.set_metal(player.metal() - price.metal);
    player.set_oil(player.oil() - price.oil);
    player.set_credits(player.credits() - price.credits);
    if (tell == Tell::ByPush)
        pushBalances(session);
    return Lack::Nothing;
}

void grant(Session& session, const Goods& goods, Tell tell) {
    grant(session.server(), session.player(), goods, tell);
}

void grant(Server& server, Player& player, const Goods& goods, Tell tell) {
    requireSoundAmounts(goods);
    player.set_metal(raised(player.metal(), goods.metal));
    player.set_oil(raised(player.oil(), goods.oil));
    player.set_credits(raised(player.credits(), goods.credits));
    if (Session* session = server.sessionOf(player.id()); session && tell == Tell::ByPush)
        pushBalances(*session);
}

} // namespace server
