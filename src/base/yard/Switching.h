#pragma once

#include "core/Mode.h"
#include "core/global/Player.h"

#include <optional>
#include <string>
#include <vector>

struct BaseObject;

/// From one base to another. One is on the map: the player's own, or the one that is viewed or attacked.
namespace BASE {

/// Saves the own base if that is on the map, then loads the other. Does nothing while a load runs.
void LoadBase(const std::string& baseId = home, Mode mode = Mode::Build);
/// Runs the load that waited for a save.
void LoadBaseB();
/// Resets what belongs to the base that is being left; `GLOBAL::Setup` ends with it.
void Setup();
/// Empties the map at once and asks the server for a base in the present mode.
void Load(const std::string& baseId = home);
void Cleanup();
/// Goes to look at a base that the server has found.
void friendVisitedSucc(const BaseObject& base);
/// Sets out on the first of `_helpVisits`. One that meets a move or a drill is dropped.
void CheckBaseHelp();

enum class StormCard { No, Yes };
/// Asks the server to let the attack on the viewed base begin.
void BeginAttack(Mode mode, StormCard card = StormCard::No);
/// The server has allowed it.
void attackProcess();

struct ParkedLoad {
    std::string baseId;
    Mode mode;
};
inline std::optional<ParkedLoad> _loadBase;  ///< waits for the answer to a save
inline bool _loading = false;                ///< from the request until the base stands
inline std::string _baseID = home;           ///< as asked for
inline std::vector<std::string> _helpVisits; ///< friends who are to be helped; `home` leads back

} // namespace BASE

namespace GLOBAL {

inline int _loadCount = 0;     ///< base loads begun in this run
inline bool reloading = false; ///< a drill's end asks for the own base again

} // namespace GLOBAL
