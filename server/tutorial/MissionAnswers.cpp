// Missions. The client judges them, and keeps the counters of the own base; the server counts what happens in attacks,
// and sees that each mission pays once.

#include "base.pb.h"
#include "base/rules/Mission.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"
#include "server/Server.h"
#include "server/Tables.h"
#include "server/answers/Operations.h"
#include "server/attacks/Attack.h"
#include "server/base/Buildings.h"
#include "server/tutorial/Targets.h"

using namespace platform;

namespace server {
namespace {

// The values go to the client as the error field of RseQuest, so they must keep their numbers.
enum MissionError { RewardGranted = 0, CollectedAlready = 1, NoSuchMission = 2 };

/// Null unless the key names a mission that is in play.
const Mission* missionOf(const std::string& key) {
    // Builds each mission's key and compares it with the text, so a malformed or unknown key
    // simply matches nothing. Missions that are not enabled are passed over, and can therefore
    // neither be completed by a save nor pay a reward.
    for (const Mission& mission : table<Mission>().rows()) {
        if (mission.enable > 0 && missionKey(mission.id) == key)
            return &mission;
    }
    return nullptr;
}

bool isCollected(const Player& player, int mission) {
    return std::ranges::count(player.missions().collected(), mission) > 0;
}

// The key and the state's number, joined by a colon. keepMissions splits the same form, so the two
// must change together.
std::string stateText(int mission, MissionState state) {
    return missionKey(mission) + ":" + std::to_string(static_cast<int>(state));
}

void describeMissions(const Load& load, wire::RseLoad& answer) {
    // Missions belong to the player's own base; a visit to another leaves the field unset.
    if (!load.isOwnBase())
        return;
    const Player& player = load.owner;
    wire::Quest& quests = *answer.mutable_quests();
    *quests.mutable_g() = player.missions().counters();
    for (const int mission : player.missions().completed()) {
        // grantMissionReward adds to the collected list without removing the mission from the
        // completed one, so until the next save it may stand in both. It is then reported once, as
        // collected.
        if (!isCollected(player, mission))
            quests.add_c(stateText(mission, MissionState::Completed));
    }
    for (const int mission : player.missions().collected())
        quests.add_c(stateText(mission, MissionState::Collected));
}

/// One that the client calls collected is only completed, until its reward has been granted here.
void keepMissions(Player& player, const wire::RceSave& save) {
    // A save that says nothing of missions leaves the counters and the completed list as they
    // were.
    if (!save.has_quests())
        return;
    auto& missions = *player.mutable_missions();
    // Starts from the client's counters and puts the server's kills and loot back in before
    // storing them. Were the client's copy stored as it is, what countBattleForMissions added
    // would be overwritten.
    wire::QuestRule counters = save.quests().g();
    counters.set_kills(missions.counters().kills());
    counters.set_resloot(missions.counters().resloot());
    *missions.mutable_counters() = counters;
    // The list is rebuilt from each save, so a mission that the client no longer names drops out.
    // The collected list is not touched here.
    missions.clear_completed();
    for (const std::string& text : save.quests().c()) {
        const std::vector<std::string> keyAndState = split(text, ":");
        // Text that does not split into exactly two parts is skipped, as is a key that names no
        // mission in play.
        const Mission* mission = keyAndState.size() == 2 ? missionOf(keyAndState[0]) : nullptr;
        // A state that cannot be read counts as 0 and is ignored like one not yet fulfilled.
        if (mission && parseInteger(keyAndState[1]).value_or(0) > 0 && !isCollected(player, mission->id))
            missions.add_completed(mission->id);
    }
}

/// What the client counts away from home is in no save.
void countBattleForMissions(Server&, const Outcome& outcome, wire::RseAttack&) {
    wire::QuestRule& counters = *outcome.attacker.mutable_missions()->mutable_counters();
    counters.set_kills(counters.kills() + outcome.kills);
    // The sum is capped before it is narrowed to int.
    counters.set_resloot(static_cast<int>(std::min(counters.resloot() + outcome.loot, greatestBalance)));
}

Goods rewardOf(const Mission& mission) {
    // Amounts are told apart by position alone. A position beyond the end of the list, or a
    // negative amount, gives 0: a list of 500, -1, 20 becomes 500 metal, no oil, 20 credits, and
    // neither exploit nor prestige.
    const auto amountAt = [&](std::size_t position) {
        return position < mission.rewardRes.size() ? std::max<std::int64_t>(mission.rewardRes[position], 0) : 0;
    };
    return {.metal = amountAt(0),
            .oil = amountAt(1),
            .credits = amountAt(2),
            .exploit = amountAt(3),
            .prestige = amountAt(4)};
}

MissionError grantMissionReward(Session& session, const std::string& key) {
    Player& player = session.player();
    const Mission* mission = missionOf(key);
    if (!mission)
        return NoSuchMission;
    // This is what makes a mission pay once; the entry added below is what it finds on a repeated
    // request.
    if (isCollected(player, mission->id))
        return CollectedAlready;
    player.mutable_missions()->add_collected(mission->id);
    grant(session, rewardOf(*mission));
    score(player, pointsFor(*mission));
    // A collected mission also moves the present day's targets of that type forward.
    countForTargets(player, TargetType::Missions);
    return RewardGranted;
}

void answerMission(Session& session, const wire::RceQuest& request) {
    wire::RseQuest answer;
    answer.set_type(request.type());
    answer.set_error(grantMissionReward(session, request.type()));
    // The balances are read after the grant, so they include the reward. A refused request gets
    // the unchanged ones.
    answer.set_r1(std::to_string(session.player().metal()));
    answer.set_r2(std::to_string(session.player().oil()));
    setStanding(answer, session.player());
    session.send(answer);
}

} // namespace

/// All of the early missions are collected; of the later ones the client finds some fulfilled.
void giveVeteranMissions(Player& player) {
    constexpr int missionsCollected = 43;
    // Only the entries are written: no reward, score or target count comes with them.
    for (int mission = 1; mission <= missionsCollected; ++mission)
        player.mutable_missions()->add_collected(mission);
}

void addMissionAnswers(Answers& answers) {
    answers.add(answerMission);
    // Loading sends the lists out, saving takes the client's view back in, and the end of an
    // attack adds what the server alone counts.
    answers.hook({.load = describeMissions, .save = keepMissions, .attackEnded = countBattleForMissions});
}

} // namespace server
