#pragma once

#include <algorithm>

/// The steps of the tutorial that both client and server know. The server keeps the last one as the player's stage.
namespace TutorialStage {

constexpr int raid = 1;
constexpr int beforeCampaign = 25;
constexpr int afterCampaign = 40;
constexpr int completed = 120;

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
