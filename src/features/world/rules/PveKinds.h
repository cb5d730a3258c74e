#pragma once

/// The fights of the PvE hub: `pveID` of a `PVEInfo`.
enum class PveActivity { None = 0, Defence = 1, Arena = 2, NpcGroup = 3, WorldBoss = 4, SecondBoss = 5, TrialCamp = 6 };

/// `GLOBAL::nowNPCType`, which is 0 in any other battle.
constexpr int campaignBattle = 1, npcGroupBattle = 2;
