/*
 * Reads and writes numbers under text keys in two shared JSON values, `_otherStats` and `_flags`.
 * A missing key reads as 0, so `StatGet` alone does not tell it from a stored 0.
 */
#include "core/global/Settings.h"

#include "core/ViewControl.h"
#include "core/rules/Values.h"

using namespace platform;

bool GLOBAL::StatExists(const std::string& key) {
    return _otherStats.contains(key);
}

int GLOBAL::StatGet(const std::string& key) {
    return StatExists(key) ? toInt32(numberIn(_otherStats[key])) : 0;
}

bool GLOBAL::StatGetBoolean(const std::string& key) {
    return StatExists(key) && numberIn(_otherStats[key]) != 0;
}

void GLOBAL::StatSet(const std::string& key, int value, Save save) {
    if (!_otherStats.is_object())
        return;
    const int stored = StatGet(key);
    // 5 over a stored 5 ends here and asks for no save; 0 over 5 erases the key, which then reads
    // as 0 again.
    if (stored != 0 && stored == value)
        return;
    if (stored != 0 && value == 0)
        _otherStats.erase(key);
    else
        _otherStats[key] = value;
    if (save == Save::Yes)
        ViewControl::tell(ViewControl::SAVEDUE);
}

void GLOBAL::SetFlags(Json flags) {
    _flags = std::move(flags);
}

int GLOBAL::FlagGet(const std::string& key) {
    return _flags.is_object() ? _flags.value(key, 0) : 0;
}
