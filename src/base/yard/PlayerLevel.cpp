/*
 * Derives the level from points and the base's value, and acts when it rises. One function only
 * calculates; the one built on it also lifts the stored value and, at home, stores, announces and
 * saves a new level.
 */
#include "base/yard/PlayerLevel.h"

#include "base/yard/Buildings.h"
#include "base/yard/Saving.h"
#include "base/yard/Switching.h"
#include "core/ViewControl.h"
#include "core/global/LoggedIn.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "launcher/operator/TalkingDataManager.h"

// Returns today's value, not the stored peak: with 500 stored and 450 standing it returns 450 and
// keeps 500.
std::int64_t BASE::CalcBaseValue() {
    const std::int64_t value = baseValueOf(yard());
    _baseValue = std::max(_baseValue, value);
    return value;
}

LevelRecord BASE::levelNow() {
    if (isComputerBase(GLOBAL::_mode))
        return {.level = _baseLevel, .points = _basePoints + _baseValue};
    LevelRecord record = levelOf(_basePoints + std::max(_baseValue, baseValueOf(yard())));
    if (TUTORIAL::isBefore(TutorialStage::farewell)) // whatever has been built
        record.level = 1;
    return record;
}

void BASE::takeLevel(int level) {
    _baseLevel = level;
}

void BASE::settleLevel() {
    _baseLevel = BaseLevel().level;
}

LevelRecord BASE::BaseLevel() {
    LevelRecord record = levelNow();
    if (!isHome())
        return record;
    CalcBaseValue();

    // Level 1 is never news: from a stored 0, only level 2 or higher counts. Storing it at once
    // keeps the next call from announcing it again.
    if (GLOBAL::_render && !_loading && record.level > std::max(_baseLevel, 1)) {
        _baseLevel = record.level;
        record.leveled = TUTORIAL::_completed;
    }
    if (record.leveled) {
        levelupFlag = true;
        ViewControl::tell(ViewControl::NEWLEVEL);
        Save();
    }
    if (record.level != LOGIN::_loginLevel)
        TalkingDataManager::getInstance().setAccount(TalkingDataConst::account_level, std::to_string(record.level));
    LOGIN::_loginLevel = record.level;
    return record;
}
