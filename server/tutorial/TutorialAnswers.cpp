// The tutorial: the client plays it, the server keeps its stage and sees that it can always go on.
#include "server/tutorial/Tutorial.h"

#include "battle/rules/UnitTypes.h"
#include "features/tutorial/rules/TutorialStages.h"
#include "player.pb.h"
#include "server/answers/Answers.h"
#include "server/army/Army.h"
#include "server/line/Session.h"
#include "session.pb.h"

namespace server {
namespace {

/// Time is free during the tutorial, so there is no way back into it.
void keepTutorialStage(Session& session, const wire::RceTutorialStage& report) {
    if (session.player().tutorial_stage() != TutorialStage::completed)
        session.player().set_tutorial_stage(report.stage());
}

int riflemenAndRecruits(const Player& player) {
    std::int64_t count = std::ranges::count(player.army().units(), int{UnitTypes::UNIT_FOOT_RIFLE}, &Soldier::type);
    for (const Building& building : player.base().buildings())
        count += building.production().queue_size();
    return static_cast<int>(count);
}

/// A first campaign battle that was lost or broken off is fought again, with fresh riflemen for those who fell.
/// One that was won is over, even if the client had no time to say so.
void prepareFirstBattle(Session& session) {
    constexpr platform::Point paradeGround{187, 193};
    Player& player = session.player();
    if (TutorialStage::checkpointOf(player.tutorial_stage()) != TutorialStage::beforeCampaign)
        return;
    if (player.conquests().stages_cleared() > 0)
        return player.set_tutorial_stage(TutorialStage::afterCampaign);

    for (int count = riflemenAndRecruits(player); count < TutorialStage::riflemen; ++count)
        enlistAround(player, UnitTypes::UNIT_FOOT_RIFLE, paradeGround);
}

} // namespace

/// None of them is a rifleman: the player is to train the first five.
void beginTutorial(Player& player) {
    constexpr int facingTheBase = -45;
    constexpr std::pair<UnitTypes::Type, platform::Point> homeGuard[] = {
        {UnitTypes::UNIT_VEHICLE_TANK1, {-480, 470}}, {UnitTypes::UNIT_VEHICLE_TANK1, {-400, 505}},
        {UnitTypes::UNIT_FOOT_SAW, {-535, 495}},      {UnitTypes::UNIT_FOOT_SAW, {-505, 512}},
        {UnitTypes::UNIT_FOOT_SAW, {-475, 529}},      {UnitTypes::UNIT_FOOT_SAW, {-445, 546}},
    };

    player.set_tutorial_stage(0);
    for (const auto& [type, place] : homeGuard)
        enlist(player, type, place).set_angle(facingTheBase);
}

void addTutorialAnswers(Answers& answers) {
    answers.add(keepTutorialStage);
    answers.hook({.login = prepareFirstBattle, .leave = prepareFirstBattle});
}

} // namespace server
