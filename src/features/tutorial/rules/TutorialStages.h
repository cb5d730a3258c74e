#pragma once

#include <algorithm>
#include <initializer_list>

/// The steps of the tutorial that others than its script ask for; `game/tutorial/TutorialScript.cpp` plays them all.
/// The server keeps the one that it last heard of as the player's stage.
namespace TutorialStage {

constexpr int raid = 1;
constexpr int moveDefenders = 2; ///< into the target zone
constexpr int attackRaiders = 3;
constexpr int finishRaiders = 4;
constexpr int openMenuToBuild = 9;
constexpr int turnCatalogueToBarracks = 11;
constexpr int selectBarracks = 18;
constexpr int openBarracks = 19;
constexpr int queueRiflemen = 20;
constexpr int finishQueue = 21;
constexpr int beforeCampaign = 25;
constexpr int openCampaigns = 26;
constexpr int enterCampaign = 27;
constexpr int startBattle = 32;
constexpr int afterCampaign = 40;
constexpr int selectPowerPlant = 46;
constexpr int openMenuForRank = 55;
constexpr int openPromotion = 57;
constexpr int askForName = 111;
constexpr int farewell = 119;
constexpr int completed = 120;

/// Each sends the player to a mission whose reward is waiting.
constexpr std::initializer_list<int> openMissions = {5, 22, 40, 52};

/// So many riflemen are trained, and sent into the first campaign battle.
constexpr int riflemen = 5;

/// Where a tutorial goes on that was left at this stage: at the first step of its section.
constexpr int checkpointOf(int stage) {
    constexpr struct Section {
        int lastStage, checkpoint;
    } sections[] = {{4, raid},           {6, 5},   {13, 9},  {15, 14}, {21, 17}, {23, 22},  {35, beforeCampaign},
                    {41, afterCampaign}, {48, 45}, {50, 49}, {53, 52}, {58, 55}, {118, 111}};

    const Section* section = std::ranges::lower_bound(sections, stage, {}, &Section::lastStage);
    return section == std::end(sections) ? stage : section->checkpoint;
}

} // namespace TutorialStage
