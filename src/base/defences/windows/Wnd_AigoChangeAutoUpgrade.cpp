/*
 * Lets the player pick a target level and a currency, then hands both to AigoChangeManager and
 * closes. Opening clears any run in progress, so a new one begins only with the start button. The
 * choice lives in _targetLevel and _costType, and each click updates the marks to match.
 */
#include "base/defences/windows/Wnd_AigoChangeAutoUpgrade.h"

#include "base/defences/AigoChangeManager.h"
#include "buildings/kinds/Mortar.h"
#include "core/global/Formats.h"
#include "core/global/Switches.h"
#include "core/text/Locales.h"
#include "ui/controls/ScrollSet.h"

using namespace platform;

void Wnd_AigoChangeAutoUpgrade::excuteBeforeOpen() {
    AigoChangeManager::getInstance().clearAutoChange();
    _building = arguments<Weak<Building20>>();
    if (!_building)
        return closeWindow();

    offerCurrency("useExploit", remake::Currency::Exploit);
    offerCurrency("useCredit", remake::Currency::Credits);
    // Exploit is the first choice. Where the credits choice is hidden below, it also remains the
    // only one.
    chooseCurrency(remake::Currency::Exploit);
    // Some editions may not spend credits automatically.
    for (const char* partOfChoice : {"useCredit", "useExploit.check", "chooseCost_tf"})
        part(partOfChoice).setVisible(!GLOBAL::_drelkWenhuashu);
    updateLevelItems();
    onClick("start", &Wnd_AigoChangeAutoUpgrade::start);
}

void Wnd_AigoChangeAutoUpgrade::offerCurrency(const std::string& choice, remake::Currency currency) {
    const std::string balance = GLOBAL::FormatNumber(double(AigoChangeManager::balanceOf(currency)));
    field(choice + ".balance_tf").setText(Locales::Get("change_cur_num", positional(balance)));
    onClick(choice, [this, currency] { chooseCurrency(currency); });
}

void Wnd_AigoChangeAutoUpgrade::chooseCurrency(remake::Currency currency) {
    // Frame numbers of the check mark clips. Both clips are set at each call, so choosing one
    // currency unchecks the other.
    constexpr int unchecked = 1, checked = 2;
    _costType = currency;
    part<MovieClip>("useExploit.check").gotoAndStop(currency == remake::Currency::Exploit ? checked : unchecked);
    part<MovieClip>("useCredit.check").gotoAndStop(currency == remake::Currency::Credits ? checked : unchecked);
}

void Wnd_AigoChangeAutoUpgrade::updateLevelItems() {
    const auto rows = remake::getDatasUpLevel(AigoChangeManager::levels(), _building->changeLevel());
    // The first row is preselected; without rows the target is 0 and no tiles are made.
    _targetLevel = rows.empty() ? 0 : rows.front()->level;
    // The rows are captured by copy because the tiles are filled again after this method has
    // returned. _targetLevel is read through this, so each fill sees the current choice.
    const auto fill = [this, rows](MovieClip& tile, int index) {
        tile.get<TextField>("level_tf").setText(std::to_string(rows[index]->level));
        tile.get("chosen").setVisible(rows[index]->level == _targetLevel);
    };
    const auto connect = [this, rows](MovieClip& tile, int index) {
        addTargetEvent(tile, MouseEvent::click, [this, level = rows[index]->level] { setTargetLevel(level); });
    };
    _tiles = &ScrollSet::Init(part("levels"), Axis::Horizontal);
    _tiles->setCards(
        {.symbol = "AigoChangeItem", .count = int(rows.size()), .gap = {4, 0}, .fill = fill, .connect = connect});
}

void Wnd_AigoChangeAutoUpgrade::setTargetLevel(int level) {
    _targetLevel = level;
    // Fills the tiles again, which moves the "chosen" mark to the new level.
    _tiles->refresh();
}

void Wnd_AigoChangeAutoUpgrade::start() {
    // The tower may have gone while the window stood open; then nothing starts, but the window
    // still closes.
    if (_building)
        AigoChangeManager::getInstance().startAutoChange(*_building, _targetLevel, _costType);
    closeWindow();
}
