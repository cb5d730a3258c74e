#pragma once

#include "core/NotBuiltYet.h"
#include "core/Records.h"
#include "platform/foundation/Json.h"

#include <cstdint>
#include <memory>
#include <string>

class BuildingBase;

/// The one base that is on the map: the player's own, or the one that is viewed or attacked.
class BASE {
public:
    /// By building id. A building enters the maps itself when it is placed.
    using BuildingMap = std::map<int, std::shared_ptr<BuildingBase>>;
    enum class Urgency { WhenDue, AtOnce };

    /// Resets what belongs to the base that is being left.
    static void Setup() { notBuiltYet("BASE::Setup"); }
    /// Asks the server for a base in the present mode; "0" is the player's own.
    static void Load(const std::string& /*url*/ = {}, const std::string& /*userId*/ = "0",
                     const std::string& /*baseId*/ = "0") {
        notBuiltYet("BASE::Load");
    }
    /// Counts a request; the second tick decides when to send. `over` is 1 for the last save of an attack.
    static void Save(int /*over*/ = 0, Urgency = Urgency::WhenDue) {
        notBuiltYet("BASE::Save");
        ++_saveCounterA;
    }
    static void Tick() { notBuiltYet("BASE::Tick"); }
    static void BuildingDeselect() { notBuiltYet("BASE::BuildingDeselect"); }
    static void ShakeB() { notBuiltYet("BASE::ShakeB"); }
    static int GetAttackCapacity() {
        notBuiltYet("BASE::GetAttackCapacity");
        return 0;
    }
    static int GetTotalUnitsStorage() {
        notBuiltYet("BASE::GetTotalUnitsStorage");
        return 0;
    }

    // Who plays

    static inline std::string _userID;    ///< logs in; each load replaces it with its base's owner
    static inline std::string _userOriID; ///< as logged in, from the first load on
    static inline std::string _loginID;
    static inline std::string _myOnlyUid;
    static inline std::string _secret;
    static inline std::string _mobile;

    // The base

    static inline std::string _baseID = "0";
    static inline bool _loading = false;
    static inline bool _isOutpost = false;
    static inline int _baseLevel = 0;
    static inline std::int64_t _baseValue = 0, _basePoints = 0;
    /// As the server last reported them.
    static inline int _tmpLevel = 0;
    static inline std::int64_t _tmpBaseValue = 0, _tmpBasePoint = 0;
    static inline Resources _resources;
    static inline std::int64_t _credits = 0;
    static inline std::int64_t _isProtected = 0; ///< until when, by the game clock
    static inline BuildingMap _buildingsAll;
    static inline BuildingMap _buildingsTowers;
    static inline BuildingMap _buildingsFast; ///< those that move in every frame

    // Saving: a save is due while the two counters differ

    static inline int _saveCounterA = 0;
    static inline int _saveCounterB = 0;
    static inline bool _saving = false; ///< sent and not yet answered
    static inline bool _blockSave = false;

    // Gifts

    static inline int friendGiftNum = 0, friendRequestNum = 0;
    static inline int _selfgiftcount = 0, _giftwincount = 0;
    static inline std::string levelGiftflag = "0"; ///< which level gifts were claimed
    static inline platform::Json dailyGiftData;    ///< null until the server has told of the login gift
};
