/*
 * Builds the panel for a selected building from a layout, fills in its identity and action buttons
 * once, and refreshes its status on demand. The constructor does the first filling; `takePlace`
 * follows when the panel has a parent, and `showStatus` may then be called repeatedly. Between
 * refreshes it remembers the kind of work shown and when that work ends, to keep the countdown
 * steady. A scrap heap uses a smaller layout with buttons only.
 */
#include "base/windows/BuildingInfoPopUp.h"

#include "base/defences/MineFactory.h"
#include "base/windows/BuildingOffers.h"
#include "buildings/Buildings.h"
#include "buildings/kinds/BuildingTrap.h"
#include "core/global/GameClock.h"
#include "core/global/Screen.h"
#include "core/text/Locales.h"
#include "display/MapCamera.h"
#include "platform/layout/Controls.h"
#include "platform/layout/Layouts.h"
#include "ui/ScaleManager.h"
#include "ui/controls/Countdown.h"

using namespace platform;

namespace {

constexpr double actionGap = 6;

std::string_view toneOf(BuildingAction::Look look) {
    // In the order of the enumerators of Look, whose value is the index: Plain is 1, hence
    // "steel".
    constexpr std::string_view tones[] = {"green", "steel", "red"};
    return tones[static_cast<int>(look)];
}

std::string titleOf(const BuildingBase& building) {
    const auto* mine = building.as<BuildingTrap>();
    if (!mine)
        return building.name();
    return mine->_fired ? Locales::Get("no_mine_set_tip") : MineFactory::nameOf(mine->_lvl);
}

void showIfAny(TextField& field, const std::string& markup) {
    field.setHtmlText(markup);
    field.setVisible(!markup.empty());
}

} // namespace

// The initialisers build on each other: `_mc` picks its layout by `isSimple`, and `_buttons` is
// looked up in `_mc`. Members are initialised in the order of their declaration, so that order in
// the class must stay.
BuildingInfoPopUp::BuildingInfoPopUp(const BuildingBase& building, const Handler& onAction)
    : isSimple(building._class == BuildingKind::Loot),
      _mc(addChild(Layouts::make(isSimple ? "lootPopup" : "buildingInfo"))), _buttons(_mc.get<Sprite>("buttons")) {
    addButtons(building, onAction);
    if (isSimple)
        return;
    showIdentity(building);
    showStatus(BuildingStatus::of(building));
}

void BuildingInfoPopUp::takePlace(const BuildingBase& building) {
    const ScaleManager& scale = ScaleManager::getInstance();
    scale.keepShape(*this);
    const Rect& screen = GLOBAL::_gameTargetSize;
    const Point foot =
        isSimple ? GMainDisplay::mapToStage(building.position()) : Point{screen.width / 2, screen.height};
    // From the panel's corner to a point just below the middle of the button row. Taking it,
    // scaled, from the foot centres the row above the foot.
    const Point cornerToFoot = _buttons.position() + Point{_buttons.width() / 2, _buttons.height() + actionGap};
    setPosition(parent()->globalToLocal(foot - cornerToFoot * scale.uniformScale()));
}

void BuildingInfoPopUp::showStatus(const BuildingStatus& status) {
    if (isSimple)
        return;
    // A harvester's time is reckoned from whole batches, and would climb between them while a boost runs out.
    const std::int64_t end = GLOBAL::Timestamp() + status.secondsLeft;
    const bool wasProducing = std::exchange(_shownWork, status.work) == BuildingStatus::Work::Producing;
    // While production goes on, the end can only move earlier: if 1000 was kept, a new reckoning
    // of 1030 changes nothing, but 990 replaces it.
    _endOfWork = wasProducing ? std::min(_endOfWork, end) : end;
    const std::int64_t left = _endOfWork - GLOBAL::Timestamp(); // 0 while the last batch takes longer than reckoned
    const bool countsDown = status.work != BuildingStatus::Work::None && left > 0;
    showIfAny(_mc.get<TextField>("infoTf"), status.info);
    showIfAny(_mc.get<TextField>("timeRemain"), countsDown ? Countdown::brief(left) : "");
    _mc.get("clock").setVisible(countsDown);
    showIfAny(_mc.get<TextField>("powerTf"), status.power);
    _mc.get("bolt").setVisible(!status.power.empty());

    auto& bar = _mc.get<Bar>("progressBar");
    bar.setVisible(status.fill.has_value());
    bar.setValue(status.fill.value_or(0));
    bar.get<TextField>("tf").setText(status.fillCaption);
    // The description is shown only while there is no status text.
    _mc.get("about").setVisible(status.info.empty());
}

void BuildingInfoPopUp::showIdentity(const BuildingBase& building) {
    _mc.get<TextField>("title").setText(titleOf(building));
    _mc.get<TextField>("about").setText(Buildings::descriptionOf(building._type));
    showBuildingPicture(_mc.get<Holder>("picture"), building._type, building._lvl);

    const int levels = building._buildingProps.topLevel();
    // No stars for a building still at level 0, or for one that has a single level.
    if (building._lvl < 1 || levels < 2)
        return;
    auto& place = _mc.get<Holder>("stars");
    const double side = place.size().height;
    auto& stars = place.add<Stars>(levels, Size{levels * side, side});
    // Aligned to the right: five stars of 16 in a place 100 wide start at 20.
    stars.setX(place.size().width - levels * side);
    const auto* mine = building.as<BuildingTrap>();
    // A mine that has gone off shows the full number, whatever its level.
    stars.setValue(mine && mine->_fired ? levels : building._lvl);
}

void BuildingInfoPopUp::addButtons(const BuildingBase& building, const Handler& onAction) {
    const std::vector<BuildingAction> actions = actionsOf(building);
    const double middle = _buttons.width() / 2;
    for (int slot = 0; const BuildingAction& action : actions) {
        MovieClip& tile = _buttons.addChild(Layouts::make("buildingAction"));
        // The name by which `button` finds the tile.
        tile.setName(std::string(action.key));
        // Centres the row whatever the number of tiles. With two tiles of 80 and a gap of 6, they
        // start at 83 left and 3 right of the middle, leaving 3 free on either side of it.
        // Dividing by 2.0 keeps the half steps that an odd number needs.
        tile.setX(std::round(middle + (slot++ - actions.size() / 2.0) * (tile.width() + actionGap) + actionGap / 2));
        tile.get("icon").setVisible(!action.icon.empty());
        if (!action.icon.empty())
            tile.get<Icon>("icon").setGlyph(action.icon);
        tile.get<TextField>("btnTf").setText(action.captionFor(building));

        auto& face = tile.get<PaintedButton>("btn");
        face.setTone(toneOf(action.look));
        face.carry(tile.get("icon"));
        face.carry(tile.get("btnTf"));
        // Both are captured by value, because the list of actions is gone once this function
        // returns, long before a click.
        face.addEventListener(MouseEvent::click, this, [onAction, action] { onAction(action); });
    }
}
