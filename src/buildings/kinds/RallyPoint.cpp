// Where the units of the barracks and the war factory gather, and the flag that marks the place.
#include "buildings/kinds/BuildingProducer.h"

#include "base/GRID.h"
#include "base/yard/Saving.h"
#include "battle/paths/GridPoints.h"
#include "battle/units/UnitsOrders.h"
#include "buildings/BuildingExchanges.h"
#include "buildings/Swing.h"
#include "core/global/Handling.h"
#include "core/global/Screen.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "display/GMainDisplay.h"
#include "display/MAP.h"
#include "display/MapCamera.h"
#include "platform/display/Stage.h"
#include "platform/scene/SceneSprite.h"
#include "ui/BackKey.h"
#include "ui/ImageCache.h"
#include "ui/TextTipManager.h"

using namespace platform;

namespace {

constexpr Point flagOffset{2, -16};
constexpr double flagSwell = 1.5;
constexpr Duration flagLingers = 2s;
/// A release further from its press ends a pan.
constexpr double rallyTapTolerance = 20;

// Shared by all producers, so only one flag stands at a time. The effects layer holds the node;
// this merely refers to it.
Weak<SceneNode> rallyFlag;

void removeRallyFlag() {
    if (rallyFlag)
        rallyFlag->dispose();
}

void plantRallyFlag(Point point) {
    removeRallyFlag();
    SceneNode* flag = GMainDisplay::EFFECTSLAYER_->addChild(SceneNode::create("rally flag")).get();
    flag->setPosition(point + flagOffset);
    startSwing(*flag, flagSwell);
    // The node is placed and swinging at once; its picture is added when the cache calls back.
    ImageCache::GetImageWithCallBack("ui/rallyFlag3.png", flag, [flag](const ImagePtr& picture) {
        flag->addComponent<SceneSprite>().setTexture(std::make_shared<Texture>(picture, picture->rect()));
    });
    rallyFlag = flag;
}

} // namespace

void BuildingProducer::ShowRallyPoint() {
    if (_rallyPoint)
        plantRallyFlag(*_rallyPoint);
}

// Does nothing while a choice is under way, because RallyChoice keeps _stopDrag true for as long
// as it exists. Whoever wants the flag gone must end the choice first.
void BuildingProducer::HideRallyPoint() {
    if (!GLOBAL::_stopDrag)
        removeRallyFlag();
}

bool BuildingProducer::IsValidRallyPoint(Point point) {
    // Tests a single cell, in which doodads count as obstacles.
    constexpr Rect spot[] = {{0, 0, 1, 1}};
    return !GRID::FootprintBlocked(spot, point, {.countDoodads = true, .skipBounds = true});
}

// ---- The player chooses it ----

BuildingProducer::RallyChoice::RallyChoice() {
    // Tied to the object's life, so the flag is lowered again however the choice ends.
    GLOBAL::_stopDrag = true;
}

BuildingProducer::RallyChoice::~RallyChoice() {
    GLOBAL::_stopDrag = false;
}

void BuildingProducer::SetRallyPoint() {
    if (!_rallyPoint)
        return;
    Units::Deselect();
    ShowRallyPoint();
    GLOBAL::_rallyPointSelectedBuilding = this;
    MAP::FocusTo(*_rallyPoint, {.time = 1s, .target = Glide::MapPointToCentre});

    // An earlier choice is destroyed before the new one is built, so _stopDrag ends up true. The
    // listeners below are registered under this object's address.
    RallyChoice& choice = _rallyChoice.emplace();
    closeWithBackKey(&choice, [this] { keepRallyPoint(); });
    GLOBAL::_stage->addEventListener(MouseEvent::mouseDown, &choice, [this](const MouseEvent& press) {
        if (&press.targetObject() != GLOBAL::_stage.get()) // the player has turned to the HUD
            return keepRallyPoint();
        _rallyChoice->press = press.position;
    });
    // The buildings must have heard the release, and passed it over, before the choice ends.
    GLOBAL::_stage->addEventListener(MouseEvent::mouseUp, &choice,
                                     [this](const MouseEvent& release) { chooseRallyPoint(release.position); },
                                     {.priority = -1});
}

void BuildingProducer::chooseRallyPoint(Point release) {
    // A release without a noted press is ignored. So is one that ends a pan, and the choice stays
    // open: a move of (12, 16) is exactly 20 long and still counts as a tap.
    if (!_rallyChoice->press || (release - *_rallyChoice->press).length() > rallyTapTolerance)
        return;
    // Ends the choice before the timer below is set, as HideRallyPoint would otherwise be held
    // back. This also destroys the noted press; the release was passed by value and stays usable.
    _rallyChoice.reset();

    const Point point = PATHING::cut(GMainDisplay::stageToMap(release));
    if (IsValidRallyPoint(point)) {
        sendRallyPoint(point);
        ShowRallyPoint();
        SOUNDS::Play("ui_click2");
        TextTipManager::getInstance().addTip(Locales::Get("jijie_success"));
    } else {
        // The old rally point stays, and so does its flag until the timer removes it.
        TextTipManager::getInstance().addTip(Locales::Get("jijie_fail"));
    }
    Clock::after(flagLingers, rallyFlag.get(), HideRallyPoint);
}

void BuildingProducer::keepRallyPoint() {
    // The order matters: with the choice still there, HideRallyPoint would leave the flag
    // standing.
    _rallyChoice.reset();
    HideRallyPoint();
}

void BuildingProducer::sendRallyPoint(Point point) {
    // Set here without waiting for an answer, so ShowRallyPoint plants the flag at the new place
    // straight away.
    _rallyPoint = point;
    CommunicateWatcher::requestBuildingModify(CommunicateTypeList::BUILDINGMODIFY_BUILD_RALLY, this, {.point = point});
    BASE::Save();
}
