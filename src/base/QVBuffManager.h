#pragma once

#include "net/WireList.h"

#include <cstdint>
#include <map>

namespace wire {
class AvailableBuff;
}

/// A raise of production for a time, granted by the server.
struct QVBuff {
    /// A buff of any other type has no effect.
    static constexpr int TYPE_ACC_METAL = 1, TYPE_ACC_OIL = 2;

    int type = 0;
    int addPercent = 0;                      ///< in hundredths of a percent
    std::int64_t startTime = 0, endTime = 0; ///< in server seconds
};

/// The production buffs of the base on the map, at most one of each type.
class QVBuffManager {
public:
    static QVBuffManager& self();

    /// These take the place of all that ran.
    void setBuffs(const WireList<wire::AvailableBuff>& buffs);
    /// These join those that run, unless one of their type does.
    void addBuffs(const WireList<wire::AvailableBuff>& buffs);
    /// False if one of its type still runs.
    bool AddBuff(const QVBuff& buff);
    /// Each says whether there was a buff of that type.
    bool RemoveBuff(const QVBuff& buff) { return RemoveBuffByType(buff.type); }
    bool RemoveBuffByType(int type);
    void ClearBuff();
    /// Removes those that have run out.
    void Tick();

private:
    void applyToProduction();

    std::map<int, QVBuff> _buffs; ///< by type
};
