#include "game/popups/LevelUpPopup.h"

#include "battle/units/UnitsArmy.h"
#include "core/global/Player.h"
#include "core/global/TutorialProgress.h"
#include "core/rules/Values.h"
#include "core/text/Locales.h"
#include "core/util/PersistentObj.h"
#include "features/defence/DefenceEntry.h"
#include "features/generals/AdmiralActions.h"
#include "features/generals/rules/AdmiralTypes.h"
#include "features/guild/GuildCfg.h"
#include "features/social/DailyGifts.h"
#include "features/social/Notify.h"
#include "features/social/SharePopup.h"
#include "features/world/ArenaSystem.h"
#include "features/world/WorldBoss.h"
#include "ui/GiftWindow.h"
#include "ui/PopupQueue.h"

using namespace platform;

namespace {

/// By the player's id. A level can come while he is away, and a large building can lift the base by several. It is kept
/// on the device, since the settings that the server keeps have no field for it.
constexpr const char* levelsTold = "levelsTold";

/// Of which the player was told last. 0 if he has not played on this device.
int levelTold() {
    return toInt32(numberIn(PersistentObj(levelsTold).getValueByKey(BASE::_loginID)));
}

void noteLevelTold(int level) {
    PersistentObj(levelsTold).setVaule(BASE::_loginID, level);
}

/// What a commander may do at that level, and has not been told of.
std::string openingsSince(int lastTold, int level) {
    const struct {
        int level;
        const char* key;
    } openings[] = {{GlobalReference::defenceNeedMinLv, "level_up_opens_defence"},
                    {AdmiralTypes::LEVEL_LIMIT, "level_up_opens_generals"},
                    {guildCfg().createLimit().needLv, "level_up_opens_guilds"},
                    {ArenaSystem::getInstance().needLevel, "level_up_opens_arena"},
                    {GLOBAL::worldBossNeedLevel, "level_up_opens_boss"}};
    std::string text;
    for (const auto& opening : openings)
        if (opening.level > lastTold && opening.level <= level)
            text += "\n" + Locales::Get(opening.key);
    return text;
}

void shareLevelUp() {
    Notify::share(Locales::getTranslation("stream_title", "feed", Locales::LEVEL_FEED, positional(BASE::_myPlayerName)),
                  Locales::getBattleFeed("stream_body"));
}

/// A general who asks to serve comes first: his window lies over the gifts.
void finishLevelUp(int level, bool hasOpenedGenerals) {
    constexpr int levelGiftsTab = 2;
    Notify::StreamPost(Notify::LEVEL, {.lvl = level});
    POPUPS::Next();
    if (BASE::levelGiftCount() > 0)
        POPUPS::showGiftWindow(levelGiftsTab);
    if (hasOpenedGenerals)
        AdmiralSystem::opeAdmiralWindow();
}

} // namespace

void POPUPS::DisplayLevelUp(int level) {
    constexpr int firstLevelWorthTelling = 3;
    if (!TUTORIAL::_completed || level < firstLevelWorthTelling)
        return;
    Units::HealArmy();
    const int lastTold = levelTold();
    noteLevelTold(level);
    const bool opensGenerals = AdmiralTypes::LEVEL_LIMIT > lastTold && AdmiralTypes::LEVEL_LIMIT <= level;
    DisplayShareWindow(Locales::Get("level_up_title"),
                       Locales::Get("level_up_des", positional(level)) + openingsSince(lastTold, level),
                       {.button = Locales::Get(Notify::hasFeed() ? "btn_inform_your_followers" : "btn_ok"),
                        .action = [=] { finishLevelUp(level, opensGenerals); },
                        .shareAction =
                            [=] {
                                shareLevelUp();
                                finishLevelUp(level, opensGenerals);
                            }});
}

void POPUPS::DisplayLevelReachedAway(int level) {
    const int lastTold = levelTold();
    if (lastTold > 0 && level > lastTold)
        DisplayLevelUp(level);
    else if (level != lastTold)
        noteLevelTold(level);
}
