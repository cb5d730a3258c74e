#pragma once

/// The campaign's stages count from 1, and a stage's number is the id of its base.
constexpr int campaignStages = 98;

/// `GLOBAL::nowNPCType`, which is 0 in any other battle.
constexpr int campaignBattle = 1, npcGroupBattle = 2;

/// `pveID` of a `PVEInfo`.
enum class PveActivity { None = 0, Defence = 1, Arena = 2, NpcGroup = 3, WorldBoss = 4, SecondBoss = 5, TrialCamp = 6 };
