// The bags and line-ups of the weapon centre: components, signets and books differ in their messages alone.

#include "base.pb.h"
#include "server/Server.h"
#include "server/weapons/Arsenal.h"
#include "server/weapons/FightPoints.h"
#include "weapons.pb.h"

namespace server {
namespace {

using Place = WeaponPositions;

// ---- The wire's records ----

void describeCopy(const WeaponCopy& copy, auto& record) {
    // The fields that all three records share. The overloads of describeWeapon add those that
    // differ, and listWeapons gets the right one from the type of the record.
    record.set_id(copy.id);
    record.set_lock(copy.lock);
    record.set_exp(copy.exp);
}

void describeWeapon(const WeaponCopy& copy, wire::WeaponCom& record) {
    describeCopy(copy, record);
    record.set_comid(copy.rowId);
    record.set_level(copy.level);
}

// This record has no level: a signet's row changes with its level, so the row's id tells it.
void describeWeapon(const WeaponCopy& copy, wire::WeaponEmblem& record) {
    describeCopy(copy, record);
    record.set_emblemid(copy.rowId);
}

void describeWeapon(const WeaponCopy& copy, wire::WeaponBook& record) {
    describeCopy(copy, record);
    record.set_bookid(copy.rowId);
    record.set_level(copy.level);
}

// Keeps the order of the stored list, from which the client gets the order of the slots.
void listWeapons(const Player& player, WeaponKind kind, int position, auto* records) {
    for (const WeaponItemEntry& entry : weaponsAt(player, kind, position))
        describeWeapon(entry.info, *records->Add());
}

void describeLineUp(const Player& player, wire::WeaponComInUse& lineUp) {
    listWeapons(player, WeaponKind::Component, Place::POSITION_ARMY, lineUp.mutable_armycom());
    listWeapons(player, WeaponKind::Component, Place::POSITION_TANK, lineUp.mutable_tankcom());
    listWeapons(player, WeaponKind::Component, Place::POSITION_AIR, lineUp.mutable_planecom());
}

void describeLineUp(const Player& player, wire::WeaponEmblemInuse& lineUp) {
    listWeapons(player, WeaponKind::Signet, Place::POSITION_GUN, lineUp.mutable_earthtoweremblem());
    listWeapons(player, WeaponKind::Signet, Place::POSITION_MISSILE, lineUp.mutable_airtoweremblem());
    listWeapons(player, WeaponKind::Signet, Place::POSITION_OTHER, lineUp.mutable_otheremblem());
}

void describeLineUp(const Player& player, wire::WeaponBookInuse& lineUp) {
    listWeapons(player, WeaponKind::Book, Place::POSITION_BOOKS, lineUp.mutable_book());
}

// The type of each message picks the overload of describeLineUp that fills it.
void describeLineUps(const Load& load, wire::RseLoad& answer) {
    describeLineUp(load.owner, *answer.mutable_cominuse());
    describeLineUp(load.owner, *answer.mutable_embleminuse());
    describeLineUp(load.owner, *answer.mutable_bookinuse());
}

// ---- The tabs ----

int openSlots(const Player& player, WeaponKind kind) {
    const int level = weaponCentreLevel(player);
    // Without a finished weapon centre no slot is open, and the rules are not asked about level 0.
    return level > 0 ? WeaponRules::of(kind).slotsAt(level) : 0;
}

// Sends two messages, the tab with its line-up and then the bag. The request is unused and has a
// default, so that operateOnComponent can send the same after a change. Each of the three
// positions has the same number of open slots.
void sendComponents(Session& session, const wire::RceWPCComOpen& = {}) {
    const int slots = openSlots(session.player(), WeaponKind::Component);
    wire::RseWPCComOpen tab;
    tab.set_armyturnoncnt(slots);
    tab.set_tankturnoncnt(slots);
    tab.set_planeturnoncnt(slots);
    describeLineUp(session.player(), *tab.mutable_cominuse());
    session.send(tab);

    wire::RseWPCBagComLst bag;
    listWeapons(session.player(), WeaponKind::Component, Place::POSITION_BAG, bag.mutable_comlst());
    session.send(bag);
}

void sendSignets(Session& session, const wire::RceWPCEmblemOpen& = {}) {
    const int slots = openSlots(session.player(), WeaponKind::Signet);
    wire::RseWPCEmblemOpen tab;
    tab.set_earthturnoncnt(slots);
    tab.set_airturnoncnt(slots);
    tab.set_otherturnoncnt(slots);
    describeLineUp(session.player(), *tab.mutable_embleminuse());
    session.send(tab);

    wire::RseWPCEmblemLst bag;
    listWeapons(session.player(), WeaponKind::Signet, Place::POSITION_BAG, bag.mutable_emblem());
    session.send(bag);
}

// Books have a single position, so one number of slots is enough.
void sendBooks(Session& session, const wire::RceWPCBookOpen& = {}) {
    wire::RseWPCBookOpen tab;
    tab.set_canequipcnt(openSlots(session.player(), WeaponKind::Book));
    describeLineUp(session.player(), *tab.mutable_bookinuse());
    session.send(tab);

    wire::RseWPCBookLst bag;
    listWeapons(session.player(), WeaponKind::Book, Place::POSITION_BAG, bag.mutable_book());
    session.send(bag);
}

// ---- Operations ----

WeaponRefusal equip(Player& player, const WeaponItemEntry& weapon, int position) {
    const WeaponKind kind = weapon.dropItem->kind;
    // The position comes from the request. Testing it against the range of the kind keeps a weapon
    // from landing in the bag or in another kind's line-up, where no list would show it.
    if (position < WeaponRules::of(kind).firstPosition || position > WeaponRules::of(kind).lastPosition)
        return WeaponRefusal::PositionFull;
    // Only weapons of the same kind on the wanted position are compared with the new one.
    const WeaponRefusal refusal = whyNotEquip(weapon, weaponsAt(player, kind, position), weaponCentreLevel(player));
    if (refusal == WeaponRefusal::None)
        moveWeapon(player, weapon.info.id, position);
    return refusal;
}

/// What compose-all may use up: nothing that is better than the main part. The least valuable comes first.
std::vector<WeaponItemEntry> fodderFor(const WeaponItemEntry& main, std::vector<WeaponItemEntry> bag) {
    // Either measure alone rules a part out: beside a main part of quality 3 and level 5, one of
    // quality 2 and level 6 is kept.
    std::erase_if(bag, [&](const WeaponItemEntry& other) {
        return other.dropItem->quality > main.dropItem->quality || other.level() > main.level();
    });
    // The sort is stable, so parts of equal experience are used in the order of the bag.
    std::ranges::stable_sort(bag, {}, [](const WeaponItemEntry& other) { return other.info.exp; });
    return bag;
}

// Picks all parts first and changes the player only in the last loop, so a refusal leaves the
// arsenal as it was. The main part is a copy of the stored values, whose id stays right while the
// weapon itself grows and moves in memory.
WeaponRefusal compose(Player& player, const WeaponItemEntry& main, int secondId, WeaponOperation operation) {
    if (main.checkIsMaxLv())
        return WeaponRefusal::AtMaxLevel;
    std::vector<WeaponItemEntry> bag = weaponsAt(player, main.dropItem->kind, Place::POSITION_BAG);
    // The main part must not consume itself, and locked weapons are spared. A request that names a
    // locked one as its second part is therefore told that there is no such weapon.
    std::erase_if(bag, [&](const WeaponItemEntry& other) { return other.info.id == main.info.id || other.info.lock; });

    std::vector<WeaponItemEntry> parts;
    // An id of 0 means that no second part was named. One that is named goes first, even for
    // compose-all, and is judged by whyNotCompose instead of the limits of fodderFor.
    if (secondId != 0) {
        const auto second =
            std::ranges::find(bag, secondId, [](const WeaponItemEntry& other) { return other.info.id; });
        if (second == bag.end())
            return WeaponRefusal::NoSuchWeapon;
        if (const WeaponRefusal refusal = whyNotCompose(main, *second); refusal != WeaponRefusal::None)
            return refusal;
        parts.push_back(*second);
        // Otherwise compose-all would list the same part a second time below, and the loop would
        // try to remove a weapon that is gone.
        bag.erase(second);
    }
    if (operation == WeaponOperation::ComposeAll)
        std::ranges::copy(fodderFor(main, bag), std::back_inserter(parts));
    if (parts.empty())
        return WeaponRefusal::NothingToCompose;

    for (const WeaponItemEntry& part : parts) {
        // Must be looked up in each round, because removing a part ends the life of the pointer.
        Weapon& growing = *findWeapon(player, main.info.id);
        // Once the main part is at its highest level, the parts that are left stay in the bag: if
        // the second of five brings it there, three remain.
        if (entryOf(growing).checkIsMaxLv())
            break;
        gainExperience(growing, part.info.exp);
        removeWeapon(player, part.info.id);
    }
    return WeaponRefusal::None;
}

// Finds the weapon and tests what holds for each operation, then hands over to the one that was
// asked for. The id may be of any weapon of the player, so its row must also be in the table of
// the kind that the message is about.
WeaponRefusal operateOn(Player& player, WeaponKind kind, int id, const auto& request) {
    using enum WeaponOperation;
    if (weaponCentreLevel(player) == 0)
        return WeaponRefusal::NoWeaponCentre;
    const auto operation = WeaponRules::of(kind).operationOf(request.type());
    Weapon* weapon = findWeapon(player, id);
    // The request's basetype has two meanings. To equip, it is the position to go to, and the
    // weapon must lie in the bag; to take off or to lock, it is the position where the weapon lies
    // now. To compose, the weapon must be in the bag.
    const int liesAt = operation == Equip || operation == Compose || operation == ComposeAll ? Place::POSITION_BAG
                                                                                             : request.basetype();
    // An operation that the kind does not know is empty. It equals none of the values above and is
    // refused here.
    if (!operation || !weapon || !weaponTables().find(kind, weapon->row()) || weapon->position() != liesAt)
        return WeaponRefusal::NoSuchWeapon;

    if (operation == Equip)
        return equip(player, entryOf(*weapon), request.basetype());
    if (operation == Compose || operation == ComposeAll)
        return compose(player, entryOf(*weapon), request.fittingsid(), *operation);
    // Taking off needs no test for room: the weapon goes to the end of the bag.
    if (operation == TakeOff)
        moveWeapon(player, id, Place::POSITION_BAG);
    else
        weapon->set_locked(operation == Lock);
    return WeaponRefusal::None;
}

/// True if it was done.
template <class Answer, class Record>
bool answerWeaponOperation(Session& session, WeaponKind kind, int id, const auto& request,
                           Record* (Answer::*record)()) {
    const WeaponRefusal refusal = operateOn(session.player(), kind, id, request);
    Answer answer;
    answer.set_type(request.type());
    answer.set_basetype(request.basetype());
    answer.set_ret(static_cast<int>(refusal));
    // The weapon is looked up again, because the operation may have moved it. It still exists
    // after each of them, as composing uses up only the other parts.
    if (refusal == WeaponRefusal::None)
        describeWeapon(entryOf(*findWeapon(session.player(), id)).info, *(answer.*record)());
    session.send(answer);
    // Runs after a refusal too, where it sends something only if the total differs from the one
    // last told.
    tellFightPoints(session);
    return refusal == WeaponRefusal::None;
}

// A change may shift the order of both the line-up and the bag, so after a success the client gets
// both anew. After a refusal the answer is enough. The signets and books below work alike.
void operateOnComponent(Session& session, const wire::RceWPCComOpt& request) {
    if (answerWeaponOperation(session, WeaponKind::Component, request.comid(), request,
                              &wire::RseWPCComOpt::mutable_retcom))
        sendComponents(session);
}

void operateOnSignet(Session& session, const wire::RceWPCEmblemOpt& request) {
    if (answerWeaponOperation(session, WeaponKind::Signet, request.id(), request,
                              &wire::RseWPCEmblemOpt::mutable_emblem))
        sendSignets(session);
}

void operateOnBook(Session& session, const wire::RceWPCBookOpt& request) {
    if (answerWeaponOperation(session, WeaponKind::Book, request.id(), request, &wire::RseWPCBookOpt::mutable_book))
        sendBooks(session);
}

} // namespace

void addWeaponAnswers(Answers& answers) {
    answers.add(sendComponents, sendSignets, sendBooks, operateOnComponent, operateOnSignet, operateOnBook);
    // The line-ups are sent with the load as well; the bags only with their tabs.
    answers.hook({.load = describeLineUps});
}

} // namespace server
