// The levels of the techs, and the fight points to which they and all else add up.

#include "base.pb.h"
#include "server/Server.h"
#include "server/army/Research.h"
#include "server/players/UserData.h"
#include "server/ranks/Career.h"
#include "server/weapons/Arsenal.h"
#include "server/weapons/FightPoints.h"
#include "server/world/Standing.h"
#include "weapons.pb.h"

namespace server {
namespace {

// Goes through every reason to refuse before it charges, and stores the new level only after the
// charge has succeeded. A refusal thus leaves the tech as it was.
TechRefusal raiseTech(Session& session, const wire::RceObjLevelUp& request) {
    Player& player = session.player();
    const TechRow* tech = request.type() == raisesTech ? findTech(request.subtype()) : nullptr;
    if (!tech)
        return TechRefusal::NoSuchTech;
    // A tech rises by one level at a time, counted from the level stored here; the request has no
    // say in it.
    const int level = techLevel(player, tech->ID) + 1;
    if (level > tech->maxLevel)
        return TechRefusal::AtMaxLevel;
    const int rank = rankOf(player);
    const auto obstacles = tech->obstaclesTo(level, rank, [&](int unit) { return researchLevel(player, unit); });
    // If both rank and research are lacking, the rank is named.
    if (obstacles.any())
        return obstacles.rank ? TechRefusal::RankTooLow : TechRefusal::ResearchMissing;

    // A credit of 0 chooses to pay in metal and oil. Any other number chooses credits, and must
    // equal the price of the level to be reached.
    const bool paysCredits = request.credit() != 0;
    if (paysCredits && request.credit() != tech->creditsFor(level))
        return TechRefusal::OtherPrice;
    const Goods price = paysCredits ? Goods{.credits = request.credit()}
                                    : Goods{.metal = tech->getCostMedal(level), .oil = tech->getCostOil(level)};
    if (charge(session, price) != Lack::Nothing)
        return paysCredits ? TechRefusal::TooFewCredits : TechRefusal::TooFewResources;
    (*player.mutable_arsenal()->mutable_tech_levels())[tech->ID] = level;
    return TechRefusal::None;
}

void answerLevelUp(Session& session, const wire::RceObjLevelUp& request) {
    wire::RseObjLevelUp answer;
    answer.set_type(request.type());
    answer.set_subtype(request.subtype());
    answer.set_err(static_cast<int>(raiseTech(session, request)));
    session.send(answer);
    // Comes after the answer, so the client learns the result before any new total.
    tellFightPoints(session);
}

void describeTechAndStrength(const Load& load, wire::RseLoad& answer) {
    for (const auto& [id, level] : load.owner.arsenal().tech_levels()) {
        wire::TechInfo& tech = *answer.mutable_tech()->add_techinfo();
        tech.set_type(id);
        tech.set_lv(level);
    }
    // Worked out from the owner's present state, like the number that a standing gets below.
    answer.set_combatpowervalue(fightPointsOf(load.owner));
}

void enterFightPoints(const Player& player, Standing& standing) {
    standing.combatPower = fightPointsOf(player);
}

// Runs as time passes and so catches changes from any feature. A player without a session has
// nobody to tell.
void watchFightPoints(Server& server, Player& player, std::int64_t /*seconds*/) {
    if (Session* session = server.sessionOf(player.id()))
        tellFightPoints(*session);
}

} // namespace

void addTechAnswers(Answers& answers) {
    answers.add(answerLevelUp);
    answers.hook({.login = pushUserData,
                  .load = describeTechAndStrength,
                  .standing = enterFightPoints,
                  .passTime = watchFightPoints});
}

} // namespace server
