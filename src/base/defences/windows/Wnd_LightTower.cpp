/*
 * Shows the light power a prism tower holds, its use per minute and the time left, and asks the
 * server for a feed. The stock is handed in, at opening and later through setStock, while the
 * reserve is read from the tower itself. A feed request changes nothing on the screen; new figures
 * appear with the next tick or the next setStock.
 */
#include "base/defences/windows/Wnd_LightTower.h"

#include "base/defences/MineAndTowerExchanges.h"
#include "base/defences/windows/DefenceParts.h"
#include "buildings/kinds/PrismTower.h"
#include "core/global/Formats.h"
#include "core/global/GameClock.h"
#include "core/text/Locales.h"
#include "platform/layout/Controls.h"
#include "ui/Notices.h"
#include "ui/controls/RemotePicture.h"

using namespace platform;

void Wnd_LightTower::excuteBeforeOpen() {
    const auto opened = arguments<LightTowerArguments>();
    _tower = opened.tower;
    if (!_tower)
        return closeWindow();

    RemotePicture::show(part<Holder>("picture"), buildingPicture(numberOf(_tower->_type), 1));
    setStock(opened.stock);
    addTargetEvent(GLOBAL::TimeTick, GLOBAL::TIME_EVENT_SECOND, [this] { showReserve(); });
    onClick("feed", &Wnd_LightTower::feed);
    onClick("help", [] {
        GlobalFunction::openLongTextInfoWindow(Locales::Get("lightTowerHelpInfoTitle"),
                                               Locales::Get("lightTowerHelpInfoContent"),
                                               LongTextArguments::Kind::Html);
    });
}

void Wnd_LightTower::setStock(int stock) {
    field("stock_tf").setText(GLOBAL::FormatNumber(stock));
    showReserve();
}

void Wnd_LightTower::showReserve() {
    // The tick can come after the tower has gone.
    if (!_tower)
        return;
    const int reserve = _tower->lightPowerNum(), limit = _tower->lightPowerLimit();
    const int perMinute = _tower->lightPowerPerMinute();
    // Whole minutes, with the remainder dropped: a reserve of 1000 at 8 per minute gives 125,
    // shown as 2 hours and 5 minutes. A tower that uses nothing gets 0, which avoids a division by
    // zero.
    const int minutes = perMinute > 0 ? reserve / perMinute : 0;
    field("reserve_tf").setText(GLOBAL::FormatShare(reserve, limit));
    showShare(part<Bar>("reserve"), reserve, limit);
    field("consumption_tf").setText(Locales::Get("LightBulletComsumeNums", positional(perMinute)));
    field("timeLeft_tf").setText(Locales::Get("LightBulletComsumeTime", positional(minutes / 60, minutes % 60)));
}

void Wnd_LightTower::feed() {
    if (_tower)
        CommunicateWatcher::requestLightPower(*_tower, LightPowerOp::Feed);
}
