// Generals: looking at them, posting, strengthening and banishing them, and their share in loads, battles and lists.

#include "base.pb.h"
#include "battle.pb.h"
#include "platform/foundation/Numbers.h"
#include "server/Server.h"
#include "server/attacks/Attack.h"
#include "server/generals/Skills.h"
#include "server/generals/Staff.h"
#include "server/generals/Visits.h"
#include "server/players/Goods.h"
#include "server/weapons/Arsenal.h"
#include "server/world/RankLists.h"

#include <set>
#include <tuple>

namespace server {
namespace {

// ---- The first general ----

/// Who meets generals without one of his own deals a third of his damage, and takes double. So every commander who
/// reaches the level is sent one, who takes up the post unasked. Says whether that has happened now.
bool sendFirstGeneral(Player& player) {
    constexpr int firstGeneral = 9;
    // The flag, not the staff, tells who has had the general already, so he is not sent again
    // after being banished.
    if (player.level() < AdmiralTypes::LEVEL_LIMIT || player.staff().is_welcomed())
        return false;
    Staff& staff = *player.mutable_staff();
    staff.set_is_welcomed(true);
    std::ignore = presentGeneral(player, firstGeneral);
    // He takes the post only if it is vacant, so a line-up that already exists is left alone.
    if (staff.posted().empty())
        staff.add_posted(firstGeneral);
    return true;
}

/// Between two loads, the client learns of its line-up only from the answer to an operation.
void sendWithLineUp(Session& session, int operation, wire::RseAdmiralOpt answer = {}) {
    // The soul and the line-up are filled in here for every operation, so a caller has only its
    // own fields to set. Without an answer given, ret keeps its default.
    answer.set_opttype(operation);
    answer.set_soulcnt(soulOf(session.player()));
    *answer.mutable_admiralinuse() = lineUpOf(session.player());
    session.send(answer);
}

// ---- Looking at them ----

/// The client shows only one present at a time: the others are named at the next openings.
void announceOnePresent(Staff& staff, wire::RseAdmiralOpen& answer) {
    if (staff.unannounced().empty())
        return;
    // The front of the list is named and then dropped, so with three waiting, three openings name
    // them in order.
    answer.add_freesendid(staff.unannounced(0));
    staff.mutable_unannounced()->erase(staff.unannounced().begin());
}

void describeOwnGenerals(Session& session, wire::RseAdmiralOpen& answer) {
    Player& player = session.player();
    Staff& staff = *player.mutable_staff();
    // This must come before the staff is described, or the new general would be missing from the
    // list. His line-up goes out in a message of its own, ahead of the opening's answer.
    if (sendFirstGeneral(player))
        sendWithLineUp(session, static_cast<int>(AdmiralOpt::Post));
    for (const wire::AdmiralData& general : describeStaff(player))
        *answer.add_admiral() = general;
    *answer.mutable_collectlst() = staff.collection();
    announceOnePresent(staff, answer);
    answer.set_soulcnt(soulOf(player));
    answer.set_soul4admiral(soulForAGeneral);
    answer.set_skillbookprice(creditsForPaidDelete);
    describeVisits(player, answer);
}

void answerGeneralsOpen(Session& session, const wire::RceAdmiralOpen& request) {
    wire::RseAdmiralOpen answer;
    answer.set_type(request.type());
    // Every type but OtherPlayer gets the player's own staff. For another player only the line-up
    // is shown, and an id that is unreadable or unknown leaves the answer with nothing but its
    // type.
    if (AdmiralOpen{request.type()} != AdmiralOpen::OtherPlayer)
        describeOwnGenerals(session, answer);
    else if (const Player* other =
                 session.server().players().find(platform::parseInteger(request.otheruid()).value_or(0)))
        *answer.mutable_admiralinuse() = lineUpOf(*other);
    session.send(answer);
}

// ---- Operations ----

/// An operation on a general who serves the player.
struct GeneralOrder {
    // The references lead to the player's live record, so a handler's changes to the general take
    // effect at once. It must therefore finish its checks before it writes.
    Session& session;
    Player& player;
    const wire::RceAdmiralOpt& request;
    wire::AdmiralData& general;
};

AdmiralOptResult postGeneral(const GeneralOrder& order) {
    if (isPosted(order.player, order.request.id()))
        return AdmiralOptResult::IsPosted;
    // The number of posts grows out of the player's level through the tables. With 3 allowed and 3
    // posted, a fourth is refused.
    if (order.player.staff().posted_size() >= admiralTables().getCountByUserLv(order.player.level()))
        return AdmiralOptResult::NoFreeSlot;
    order.player.mutable_staff()->add_posted(order.request.id());
    return AdmiralOptResult::Done;
}

AdmiralOptResult takeGeneralOff(const GeneralOrder& order) {
    auto& posted = *order.player.mutable_staff()->mutable_posted();
    const auto slot = std::ranges::find(posted, order.request.id());
    if (slot == posted.end())
        return AdmiralOptResult::NotPosted;
    // Those posted after him move up by one place.
    posted.erase(slot);
    return AdmiralOptResult::Done;
}

// The general named by id takes over the slot of the one named by otherid. With 4, 9 and 12
// posted, otherid 9 and id 7 give 4, 7 and 12: the order and the number of posts stay as they
// were.
AdmiralOptResult swapGenerals(const GeneralOrder& order) {
    auto& posted = *order.player.mutable_staff()->mutable_posted();
    const auto slot = std::ranges::find(posted, order.request.otherid());
    if (slot == posted.end())
        return AdmiralOptResult::NotPosted;
    if (isPosted(order.player, order.request.id()))
        return AdmiralOptResult::IsPosted;
    *slot = order.request.id();
    return AdmiralOptResult::Done;
}

/// The giver starts afresh.
AdmiralOptResult transferExperience(const GeneralOrder& order) {
    wire::AdmiralData* receiver = findGeneral(order.player, order.request.otherid());
    if (!receiver)
        return AdmiralOptResult::NoSuchGeneral;
    // A general can't give to himself: the reset below would wipe out what he had just gained.
    if (receiver == &order.general || whyNotGive(describe(order.player, order.general)) != GiverRefusal::None)
        return AdmiralOptResult::NotAllowed;
    // Refused before anything moves, so that the giver doesn't lose his experience to one who
    // can't use it.
    if (hasAllExperience(*receiver))
        return AdmiralOptResult::AtTopLevel;
    // The gain is worked out from the giver's experience, so it has to precede the reset.
    gainExperience(*receiver, experiencePassedOn(rowOf(order.general), order.general.exp()));
    order.general.set_exp(0);
    order.general.set_level(1);
    return AdmiralOptResult::Done;
}

AdmiralOptResult useExperienceItem(const GeneralOrder& order) {
    const auto item = std::ranges::find(experienceItems, order.request.itemid(), &ExperienceItem::id);
    // Checked before the charge, so no item is spent on a general who can gain nothing.
    if (hasAllExperience(order.general))
        return AdmiralOptResult::AtTopLevel;
    // The lookup is tested first, since the charge reads the item found. An unknown item and one
    // the player doesn't have get the same answer.
    if (item == std::end(experienceItems) || charge(order.session, {.items = {{item->id, 1}}}) != Lack::Nothing)
        return AdmiralOptResult::NoSuchItem;
    gainExperience(order.general, item->exp);
    return AdmiralOptResult::Done;
}

AdmiralOptResult buyAbilityPoints(const GeneralOrder& order, BattleAbility ability) {
    const int points = order.request.addprop();
    // The price depends on the points already added as well as on those wanted. An empty result
    // differs from any price the client names, so it ends in NotAllowed.
    const auto price = admiralTables().getSoulCostByAdd(addedAbilities(order.general)[ability], points);
    // The client must name the very price worked out here, so a player is not charged a sum other
    // than the one he agreed to.
    if (points < 1 || points > rowOf(order.general).maxGet || price != order.request.costsoul())
        return AdmiralOptResult::NotAllowed;
    if (charge(order.session, {.soul = *price}, Tell::InAnswer) != Lack::Nothing)
        return AdmiralOptResult::TooLittleSoul;
    addPoints(order.general, ability, points);
    return AdmiralOptResult::Done;
}

AdmiralOptResult changeGeneral(const GeneralOrder& order) {
    const AdmiralOpt type{order.request.opttype()};
    // pointOperations and abilities run in parallel: the third operation buys the third ability. A
    // change to the order of one needs the same change in the other.
    if (const auto code = std::ranges::find(pointOperations, type); code != std::end(pointOperations))
        return buyAbilityPoints(order, AdmiralTypes::abilities[code - pointOperations]);
    switch (type) {
    case AdmiralOpt::Post:
        return postGeneral(order);
    case AdmiralOpt::TakeOff:
        return takeGeneralOff(order);
    case AdmiralOpt::Swap:
        return swapGenerals(order);
    case AdmiralOpt::Transfer:
        return transferExperience(order);
    case AdmiralOpt::AddExp:
        return useExperienceItem(order);
    default:
        return AdmiralOptResult::NotAllowed;
    }
}

/// All of them, or none.
AdmiralOptResult banishGenerals(Session& session, const std::set<int>& ids, wire::RseAdmiralOpt& answer) {
    Player& player = session.player();
    Goods refund;
    // This pass only checks and adds up the refund. If 3 may go but 5 is posted, the return here
    // leaves both in place. As the ids form a set, one named twice is refunded once.
    for (const int id : ids) {
        const wire::AdmiralData* general = findGeneral(player, id);
        if (!general)
            return AdmiralOptResult::NoSuchGeneral;
        if (isPosted(player, id))
            return AdmiralOptResult::IsPosted;
        refund.soul += soulOfBanishing(rowOf(*general), general);
    }
    auto& generals = *player.mutable_staff()->mutable_generals();
    const auto isBanished = [&](const wire::AdmiralData& general) { return ids.contains(general.admiralid()); };
    // remove_if moves those who stay to the front, and erase cuts off the rest. Pointers to
    // generals found earlier must not be used after this.
    generals.erase(std::remove_if(generals.begin(), generals.end(), isBanished), generals.end());
    grant(session, refund, Tell::InAnswer);
    answer.mutable_delid()->Add(ids.begin(), ids.end());
    return AdmiralOptResult::Done;
}

AdmiralOptResult operateOnGenerals(Session& session, const wire::RceAdmiralOpt& request, wire::RseAdmiralOpt& answer) {
    Player& player = session.player();
    const AdmiralOpt type{request.opttype()};
    // Banishing is handled apart from the other operations, because they end by describing the
    // general, who would no longer exist.
    if (type == AdmiralOpt::BanishSeveral)
        return banishGenerals(session, {request.reid().begin(), request.reid().end()}, answer);
    if (type == AdmiralOpt::Banish) {
        const bool mayBanish = player.staff().generals_size() > AdmiralTypes::smallestStaff;
        return mayBanish ? banishGenerals(session, {request.id()}, answer) : AdmiralOptResult::StaffTooSmall;
    }

    wire::AdmiralData* general = findGeneral(player, request.id());
    if (!general)
        return AdmiralOptResult::NoSuchGeneral;
    // The order lives only for this call, while the general it refers to stays in the player's
    // staff.
    if (const auto result = changeGeneral({session, player, request, *general}); result != AdmiralOptResult::Done)
        return result;
    *answer.add_admiral() = describe(player, *general);
    // A transfer changes both generals and a swap concerns two, so the second is described as well
    // if the request names one who serves the player.
    if (const wire::AdmiralData* other = findGeneral(player, request.otherid()))
        *answer.add_admiral() = describe(player, *other);
    return AdmiralOptResult::Done;
}

void answerGeneralsOpt(Session& session, const wire::RceAdmiralOpt& request) {
    wire::RseAdmiralOpt answer;
    answer.set_ret(static_cast<int>(operateOnGenerals(session, request, answer)));
    // Refusals take the same way, so the client gets its true line-up and soul after them too.
    sendWithLineUp(session, request.opttype(), std::move(answer));
}

// ---- Their share in the rest of the game ----

void describeLineUp(const Load& load, wire::RseLoad& answer) {
    // Only a player's load of his own base can bring the first general, and it has to happen
    // before the line-up is read, so that he is already in it.
    if (load.isOwnBase())
        sendFirstGeneral(load.viewer);
    *answer.mutable_admiralinuse() = lineUpOf(load.owner);
}

/// Each percent of damage is worth more to a commander of a higher level, whose enemies are stronger.
void rewardPostedGenerals(Server&, const Outcome& outcome, wire::RseAttack& answer) {
    constexpr int levelsForEachPoint = 10, forAFallenBase = 50;
    Player& attacker = outcome.attacker;
    // The level is divided in whole numbers: a level 25 attacker has the factor 1 + 2 = 3, so 100
    // destroyed and a fallen base bring (100 + 50) * 3 = 450. Each posted general gains the full
    // amount; it isn't shared out.
    const int exp =
        (outcome.destroyed + (outcome.hasFallen ? forAFallenBase : 0)) * (1 + attacker.level() / levelsForEachPoint);
    for (const int id : attacker.staff().posted()) {
        if (wire::AdmiralData* general = findGeneral(attacker, id))
            gainExperience(*general, exp);
    }
    *answer.mutable_admiralinuse() = lineUpOf(attacker);
}

/// Each player stands in the list of single generals once, with the best.
void rankGenerals(Server& server, const Player&, RankLists& lists) {
    for (const Player* player : server.players().everyone()) {
        // What the player's books add counts in both lists, for the line-up and for the single
        // general.
        const ByAbility books = addsOfBooks(weaponsAt(*player, WeaponKind::Book, WeaponPositions::POSITION_BOOKS));
        // Players with nobody posted are left out of this list but may still appear in the other
        // one.
        if (const int posted = player->staff().posted_size(); posted > 0)
            lists.staffs.push_back({.player = player, .score = scoreOfLineUp(*player, books), .generals = posted});

        // Kept in a local because best points into it until the entry is made.
        const std::vector<wire::AdmiralData> staff = describeStaff(*player);
        const auto score = [&](const wire::AdmiralData& general) {
            return scoreOf(admiralTables(), rowOf(general), &general, books);
        };
        // With no generals there is no best, and the player is skipped. Of several with equal
        // scores, the first is taken.
        if (const auto best = std::ranges::max_element(staff, {}, score); best != staff.end())
            lists.generals.push_back(
                {player, score(*best), best->admiralid(), best->level(), best->trainskill().level()});
    }
}

} // namespace

void addGeneralAnswers(Answers& answers) {
    answers.add(answerGeneralsOpen, answerGeneralsOpt, answerGeneralVisit, answerSkillOpt);
    // Beside answering requests, the generals take part in loads, finished attacks and the
    // building of rank lists.
    answers.hook({.load = describeLineUp, .attackEnded = rewardPostedGenerals, .rankLists = rankGenerals});
}

} // namespace server
