/*
 * Draws the mine slots, the production total, the present kind of mine and the upgrade to the next
 * one from the state in MineFactory, and passes clicks on to its functions. The click handlers
 * change nothing on the screen themselves; update redraws the whole window from the factory's
 * state. The window's own state is only the level last pictured in each holder, which keeps
 * repeated updates from requesting the same pictures. Closing tells the factory through Hide.
 */
#include "base/defences/windows/Wnd_Mine.h"

#include "base/defences/MineFactory.h"
#include "base/defences/rules/Mines.h"
#include "base/defences/windows/DefenceParts.h"
#include "base/yard/Figures.h"
#include "buildings/kinds/BuildingTrap.h"
#include "core/global/Formats.h"
#include "core/text/Locales.h"
#include "features/store/StorePrices.h"
#include "platform/foundation/Strings.h"
#include "platform/layout/Controls.h"
#include "ui/TextManager.h"
#include "ui/controls/RemotePicture.h"

#include <utility>

using namespace platform;

namespace {

constexpr int mineSlotCount = 18;

// Unlike the level captions, slots count from 0 in the layout too, from "slot0" to "slot17".
std::string mineSlotName(int slot) {
    return "slot" + std::to_string(slot);
}

std::string briefTime(int seconds) {
    return GLOBAL::ToTime(seconds, {.brief = true});
}

/// Into a "mineCost".
void showMineCost(Sprite& row, MetalAndOil cost, int seconds) {
    TextManager::setResource(row.get<TextField>("metal"), TextManager::Kind::Metal, cost.r1);
    TextManager::setResource(row.get<TextField>("oil"), TextManager::Kind::Oil, cost.r2);
    row.get<TextField>("time").setText(GLOBAL::ToTime(seconds, {.brief = true, .seconds = false}));
}

} // namespace

void Wnd_Mine::excuteBeforeOpen() {
    field("title_tf").setText(Locales::getBuildingInfo("building5_name"));
    for (int level = 1; level <= mines::topLevel; ++level) {
        const std::string number = std::to_string(level);
        field("level" + number + "_tf").setText("Lv" + number + "\n" + Locales::Get("mine_factory_title"));
    }
    for (int slot = 0; slot < mineSlotCount; ++slot) {
        // Bound once for every slot, whatever it holds. Which of the two can be clicked later
        // depends on what showSlot makes visible.
        onClick(mineSlotName(slot) + ".spent", [slot] { MineFactory::ProduceMine(slot); });
        onClick(mineSlotName(slot) + ".remove", [slot] { MineFactory::ClearMine(slot); });
    }
    onClick("finishMines.buy", [] { MineFactory::FinishNow(); });
    onClick("upgrade.offer.start", [] { MineFactory::Upgrade(); });
    onClick("upgrade.instant.buy", [] { MineFactory::InstantUpgrade(); });
    update();
}

void Wnd_Mine::excuteBeforeClose() {
    MineFactory::Hide();
}

void Wnd_Mine::update() {
    for (int slot = 0; slot < mineSlotCount; ++slot)
        showSlot(slot);
    showOverall();
    showKind();
    UpdateUpgradeUI();
    showWealth();
}

void Wnd_Mine::showSlot(int slot) {
    const std::string name = mineSlotName(slot);
    const BuildingTrap* mine = MineFactory::mineIn(slot);
    // Without a mine both are false, so either being true also proves that the pointer may be
    // dereferenced below. A mine with no countdown that has fired is neither, and counts as spent.
    const bool isOrdered = mine && mine->_countdownRebuild > 0, isArmed = mine && !mine->_fired;
    // A spent mine shows only ".spent". An empty slot shows a flag or a lock: with a _flagLimit of
    // 6, slot 5 has the flag and slot 6 the lock.
    const std::pair<const char*, bool> parts[] = {
        {".icon", isOrdered || isArmed},
        {".remove", isOrdered || isArmed},
        {".progress", isOrdered},
        {".armed", isArmed},
        {".spent", mine && !isOrdered && !isArmed},
        {".flag", !mine && slot < MineFactory::_flagLimit},
        {".lock", !mine && slot >= MineFactory::_flagLimit},
    };
    for (const auto& [path, isShown] : parts)
        part(name + path).setVisible(isShown);

    if (isOrdered || isArmed)
        showMinePicture(name + ".icon", mine->_lvl);
    if (isOrdered) {
        field(name + ".progress.time").setText(briefTime(mine->_countdownRebuild));
        // The countdown falls while the bar rises, so the bar gets the time already passed:
        // nothing for a full PRODUCTIONTIME left, all of it near the end.
        showShare(part<Bar>(name + ".progress.bar"), mines::PRODUCTIONTIME - mine->_countdownRebuild,
                  mines::PRODUCTIONTIME);
    }
}

void Wnd_Mine::showOverall() {
    const int armed = MineFactory::_mineCount, placed = MineFactory::_flagCount;
    // With 3 mines armed out of 5 placed this begins "3/5", and the bar below takes the same two
    // numbers.
    field("overall_tf")
        .setText(std::to_string(armed) + "/" + std::to_string(placed) + Locales::Get("mine_produced_txt"));
    showShare(part<Bar>("overall"), armed, placed);
    // The button to finish at once makes sense only while some production time remains to be
    // bought off.
    part("finishMines").setVisible(MineFactory::_totalTime > 0);
    TextManager::setResource(field("finishMines.price"), TextManager::Kind::Number,
                             STORE::TimeToCredits(MineFactory::_totalTime));
}

void Wnd_Mine::showKind() {
    const int level = MineFactory::_mineLevel;
    showMinePicture("kind.icon", level);
    field("kind.name").setText(MineFactory::nameOf(level));
    part<Stars>("kind.stars").setValue(level);
    // The cost depends on the kind, but the production time is the same for all of them.
    showMineCost(part<Sprite>("kind.cost"), mines::kindAt(level).cost, mines::PRODUCTIONTIME);
}

void Wnd_Mine::UpdateUpgradeUI() {
    const int level = MineFactory::_mineLevel + 1;
    part("upgrade").setVisible(level <= mines::topLevel);
    // At the top level there is no next kind, so the method must leave before it asks kindAt for
    // one.
    if (level > mines::topLevel)
        return;

    const mines::Kind& next = mines::kindAt(level);
    const int secondsLeft = MineFactory::_countdownUpgrade;
    showMinePicture("upgrade.icon", level);
    field("upgrade.title").setText(Locales::Get("upgrade_to_txt", positional(toUpper(MineFactory::nameOf(level)))));
    field("upgrade.description").setText(MineFactory::descriptionOf(level));
    TextManager::setResource(field("upgrade.instant.price"), TextManager::Kind::Number, MineFactory::GetUpgradeCost());

    // The offer and the progress share the upgrade area by turns: no seconds left shows the offer,
    // a running countdown shows the progress. Both are filled either way, so whichever appears is
    // up to date.
    part("upgrade.offer").setVisible(secondsLeft == 0);
    showMineCost(part<Sprite>("upgrade.offer.cost"), next.upgradeCost, next.upgradeSeconds);
    part("upgrade.progress").setVisible(secondsLeft > 0);
    field("upgrade.progress.time").setText(Locales::Get("uprading_txt", positional(briefTime(secondsLeft))));
    // Time passed out of the whole: an upgrade of 600 seconds with 150 left gives 450 of 600.
    showShare(part<Bar>("upgrade.progress.bar"), next.upgradeSeconds - secondsLeft, next.upgradeSeconds);
}

void Wnd_Mine::showWealth() {
    BASE::showFigures(*this, {.metal = "wealth.metal",
                              .oil = "wealth.oil",
                              .power = "wealth.power",
                              .housing = "wealth.person",
                              .credits = "wealth.credits"});
}

void Wnd_Mine::showMinePicture(const std::string& holder, int level) {
    // A holder not yet in the map starts at 0, so its first call with a level of 1 or more differs
    // and loads the picture. Later calls load only when the level changes.
    if (std::exchange(_picturedLevels[holder], level) != level)
        RemotePicture::show(part<Holder>(holder), buildingPicture(numberOf(BuildingType::Mine), mines::within(level)));
}
