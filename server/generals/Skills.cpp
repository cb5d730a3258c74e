/*
 * Teaches skills to generals, raises their level and deletes them, in exchange for books, soul or
 * credits. answerSkillOpt finds the general and hands him to operateOnSkill, which chooses the
 * work by the request's type. Conditions are checked before payment is taken, so a refusal costs
 * nothing, but an attempt at raising a skill is paid for even when it fails. Changes are made
 * directly in the player's record, and the answer describes the general only on success.
 */
#include "server/generals/Skills.h"

#include "platform/foundation/Random.h"
#include "server/Server.h"
#include "server/generals/Staff.h"
#include "server/players/Goods.h"

namespace server {
namespace {

/// Null unless that record of the bag holds a skill book.
const SkillBookInfoData* bookInRecord(const Player& player, int recordId) {
    const auto& records = player.bag().items();
    // The number is that of the bag record, not of the item in it; the item's number then finds
    // the book.
    const auto record = std::ranges::find(records, recordId, &wire::BagItem::id);
    return record == records.end() ? nullptr : admiralTables().getSkillBookDataById(record->itemid());
}

[[nodiscard]] bool spendBook(Session& session, const SkillBookInfoData& book) {
    return charge(session, {.items = {{book.id, 1}}}, Tell::InAnswer) == Lack::Nothing;
}

SkillOptResult learnSkill(Session& session, wire::AdmiralData& general, int bookRecord) {
    const AdmiralTables& tables = admiralTables();
    // Both the number of skill slots and the finest book he can use depend on this quality, which
    // counts his training in.
    const int quality = shownQuality(rowOf(general).quality, general.trainskill().level());
    const SkillBookInfoData* book = bookInRecord(session.player(), bookRecord);
    if (!book)
        return SkillOptResult::NoSuchBook;
    if (general.skill_size() >= tables.getSkillNumByQuality(quality))
        return SkillOptResult::NoFreeSlot;
    if (book->quality > quality)
        return SkillOptResult::BookTooFine;
    if (std::ranges::count(general.skill(), book->skillID, &wire::AdmiralSkill::skillid) > 0)
        return SkillOptResult::KnownAlready;
    if (general.level() < tables.getGeneralLevelNeed(book->skillLevel))
        return SkillOptResult::GeneralTooLow;
    // Payment is the last condition, so the refusals above leave the book in the bag.
    if (!spendBook(session, *book))
        return SkillOptResult::NoSuchBook;
    teach(session.player(), general, book->skillID, book->skillLevel);
    return SkillOptResult::Done;
}

SkillOptResult raiseSkill(Session& session, const wire::RceAdmiralSkillOp& request, int generalLevel,
                          const SkillInfoData& row, wire::AdmiralSkill& skill) {
    if (row.checkIsMaxLv(skill.level()))
        return SkillOptResult::AtTopLevel;
    // The general must be fit for the level to be reached: raising a skill from 3 to 4 asks what
    // level 4 needs.
    if (generalLevel < admiralTables().getGeneralLevelNeed(skill.level() + 1))
        return SkillOptResult::GeneralTooLow;

    double chance = 0;
    // Without a book the attempt is paid in soul. Otherwise the first book named is spent, and it
    // sets the chance.
    if (request.expendskill().empty()) {
        const SkillAttempt attempt =
            attemptWithSoul(row, skill.level(), request.bnewversion() ? Gamble::No : Gamble::Yes);
        if (charge(session, {.soul = attempt.soul}, Tell::InAnswer) != Lack::Nothing)
            return SkillOptResult::TooLittleSoul;
        chance = attempt.chance;
    } else {
        const SkillBookInfoData* book = bookInRecord(session.player(), request.expendskill(0));
        if (!book || !spendBook(session, *book))
            return SkillOptResult::NoSuchBook;
        chance = chanceWithBook(*book, row, skill.level());
    }
    // The attempt is paid for by now, so a failure costs the soul or the book. The draw must lie
    // under the chance: with a chance of 30, a draw of 29 succeeds and one of 30 fails.
    if (platform::Random::shared().below(certainChance) >= chance)
        return SkillOptResult::AttemptFailed;
    skill.set_level(skill.level() + 1);
    return SkillOptResult::Done;
}

/// All of deleting a skill but taking it from the general.
SkillOptResult refundSkill(Session& session, SkillOpt type, const SkillInfoData& row, const wire::AdmiralSkill& skill) {
    // A skill marked as initial can't be deleted, whichever way is asked for.
    if (skill.initskill())
        return SkillOptResult::OwnSkill;
    Goods refund{.soul = row.getSoulCountByLevel(skill.level())};
    // Both ways give back soul by the skill's level. The paid one also returns a book, the first
    // in the table that teaches this skill.
    if (type == SkillOpt::PaidDelete) {
        const auto& books = admiralTables().books();
        const auto book = std::ranges::find(books, row.id, &SkillBookInfoData::skillID);
        // Looked up before the charge, so no credits are taken when there is no book to give back.
        if (book == books.end())
            return SkillOptResult::NoSuchBook;
        if (charge(session, {.credits = creditsForPaidDelete}) != Lack::Nothing)
            return SkillOptResult::TooFewCredits;
        refund.items.push_back({book->id, 1});
    }
    grant(session, refund, Tell::InAnswer);
    return SkillOptResult::Done;
}

SkillOptResult operateOnSkill(Session& session, const wire::RceAdmiralSkillOp& request, wire::AdmiralData& general) {
    const SkillOpt type{request.type()};
    // Learning comes first, since the other operations need a skill the general already has.
    if (type == SkillOpt::Learn)
        return learnSkill(session, general, request.learnskill());

    auto& skills = *general.mutable_skill();
    // Searched by the id of the general's own entry; its skillid then leads to the table row.
    const auto skill = std::ranges::find(skills, request.skillid(), &wire::AdmiralSkill::id);
    // Null if the general lacks the skill or the table lacks its row, and both end in NoSuchSkill.
    const SkillInfoData* row = skill == skills.end() ? nullptr : admiralTables().getSkillDataById(skill->skillid());
    if (row && type == SkillOpt::LevelUp)
        return raiseSkill(session, request, general.level(), *row, *skill);
    if (!row || (type != SkillOpt::Delete && type != SkillOpt::PaidDelete))
        return SkillOptResult::NoSuchSkill;

    const SkillOptResult result = refundSkill(session, type, *row, *skill);
    // Erased only after the refund, which still reads the skill's level, and kept if the refund
    // was refused.
    if (result == SkillOptResult::Done)
        skills.erase(skill);
    return result;
}

} // namespace

void answerSkillOpt(Session& session, const wire::RceAdmiralSkillOp& request) {
    Player& player = session.player();
    wire::AdmiralData* general = findGeneral(player, request.admiralid());
    const SkillOptResult result = general ? operateOnSkill(session, request, *general) : SkillOptResult::NoSuchSkill;

    wire::RseAdmiralSkillOp answer;
    answer.set_type(request.type());
    answer.set_err(static_cast<int>(result));
    // Read after the operation, so it shows what was spent or refunded.
    answer.set_admiralsoul(soulOf(player));
    // Done is reached only with a general found, so the pointer is not null here.
    if (result == SkillOptResult::Done)
        *answer.add_data() = describe(player, *general);
    session.send(answer);
}

} // namespace server
