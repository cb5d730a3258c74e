/*
 * Chooses the art for a building's type, level and state, and has its `BuildingDisplay` show it.
 * `addBuildingItem` compares the wanted state and level with those drawn last, and only on a
 * difference plays the sound, redraws and computes the depth anew. Drawing branches into rubble,
 * or a top with an optional animation. Apart from that, the hit mask, read once by
 * `createBuilding`, tells which atlas pixels take taps.
 */
#include "display/BuildingDisplayManager.h"

#include "buildings/BuildingBase.h"
#include "core/global/Modes.h"
#include "core/sound/SOUNDS.h"
#include "display/BuildingImageData.h"
#include "platform/scene/FrameAnimation.h"
#include "platform/scene/SceneNode.h"
#include "platform/storage/Folders.h"

#include <utility>

using namespace platform;

namespace {

constexpr int hitMaskSide = 2048;
/// One bit for each pixel of the unit atlas, row after row, in big-endian words of 32 that fill from their low end.
std::string hitMask;

/// The frames of this art belong so far below and right of the place that its data states.
constexpr std::string_view nudgedArt = "Gun Turret";
constexpr Point nudge{5, 5};

// Traps stay undrawn while a base is attacked or viewed, so that their places are not given away.
bool isHiddenTrap(const BuildingBase& building) {
    return building._class == BuildingKind::Trap && (GLOBAL::_mode == Mode::Attack || GLOBAL::_mode == Mode::View);
}

bool animatesByItself(const BuildingBase& building) {
    return building._class == BuildingKind::Resource || building._class == BuildingKind::Storage ||
           building._type == BuildingType::PrismTower;
}

/// A building that skips a stage, as one does that is loaded in ruins, makes no sound.
void playChange(const BuildingBase& building, std::optional<BuildingState> before, BuildingState now) {
    // On the first drawing `before` is empty and matches neither case.
    if (before == BuildingState::Normal && now == BuildingState::Damaged)
        SOUNDS::Play(SOUNDS::DamageSoundIDForLevel(building._lvl));
    else if (before == BuildingState::Damaged && now == BuildingState::Destroyed)
        SOUNDS::Play(building._type == BuildingType::CommandCentre ? "destroytownhall"
                                                                   : SOUNDS::DestroySoundIDForLevel(building._lvl));
}

/// The rubble of all but the airfield is one picture, scaled to the footprint.
void drawRubble(BuildingBase& building, const BuildingImageData& art) {
    // The footprint width at which the picture keeps its own size: a building 80 wide gets a scale
    // of 0.5.
    constexpr double footprintOfRubble = 160;
    BuildingDisplay& display = building._buildingDisplay;
    if (building._type == BuildingType::Airfield) {
        // `at` finds the entry, because `addBuildingItem` lets the destroyed state through only if
        // the art has a top for it.
        const BuildingImageData::Top& ruin = art.tops.at(BuildingState::Destroyed);
        const Size size = BuildingImageData::untrimmedSize(ruin.name);
        display.showDestroyedTexture(ruin.name,
                                     building.position() + ruin.offset + Point{size.width, size.height} * 0.5, 1);
    } else {
        display.showDestroyedTexture("building-top.destroyed",
                                     building.position() + Point{0, building.footprint().height / 2},
                                     building.footprint().width / footprintOfRubble);
    }
}

void drawTop(BuildingBase& building, const BuildingImageData::Top& top) {
    const std::string name = building.getPrefixAssetsName() + top.name;
    building._buildingDisplay.showTop(name, top.offset, BuildingImageData::untrimmedSize(name));
}

void drawAnimation(BuildingBase& building, const BuildingImageData::Animation& animation) {
    BuildingDisplay& display = building._buildingDisplay;
    FrameAnimation& movie =
        display.showAnimation(building.getPrefixAssetsName() + animation.name, animation.frameCount,
                              animation.area.center(), BuildingImageData::untrimmedFrameSize(building._type));
    if (!animatesByItself(building))
        movie.stop();
    if (building._class == BuildingKind::Tower || building._class == BuildingKind::Storage)
        movie.gotoFrame(display._animTick % animation.frameCount);
    if (building._buildingProps.assetname == nudgedArt)
        movie.node().setPosition(nudge);
}

void drawArt(BuildingBase& building, const BuildingImageData& art, BuildingState state) {
    building._buildingDisplay.clear();
    // A destroyed mine leaves no rubble; it goes on below to a top of its own.
    if (state == BuildingState::Destroyed && building._type != BuildingType::Mine)
        return drawRubble(building, art);

    if (state == BuildingState::Damaged && building._type != BuildingType::Mortar)
        state = BuildingState::Normal; // only the mortar shows its damage
    if (const auto top = art.tops.find(state); top != art.tops.end())
        drawTop(building, top->second);
    if (const auto animation = art.animations.find(state); animation != art.animations.end())
        drawAnimation(building, animation->second);
}

} // namespace

void BuildingDisplayManager::createBuilding() {
    // If the file cannot be read the mask stays empty: no pixel takes taps, and the next call
    // tries again.
    if (hitMask.empty())
        hitMask = Folders::readInstalled("assets/atlases/BuildingHit.bin").value_or("");
}

void BuildingDisplayManager::addBuildingItem(BuildingBase& building, BuildingState state) {
    const BuildingImageData* art = BuildingImageData::of(building._type, building._lvl);
    if (!art || isHiddenTrap(building))
        return;
    // Settled before the comparison below, so that a state without a top is remembered as normal
    // and does not cause a redraw at each call.
    if (!art->tops.contains(state))
        state = BuildingState::Normal;

    BuildingDisplay& display = building._buildingDisplay;
    if (display._renderState != state || display._renderLevel != building._lvl) {
        // Gets the state as asked, before `drawArt` turns damaged into normal, so the damage is
        // heard even where the picture does not change.
        playChange(building, std::exchange(display._renderState, state), state);
        display._renderLevel = building._lvl;
        drawArt(building, *art, state);
        building.computeDepth();
    }
    // Done at each call, even if nothing was redrawn.
    if (building._buildingProps.takesDrawings())
        building.changeColor();
}

bool BuildingDisplayManager::getEffectClickOnPoint(int x, int y) {
    if (x <= 0 || y <= 0 || x >= hitMaskSide || y >= hitMaskSide)
        return false;
    const std::size_t pixel = x + y * hitMaskSide;
    // The words are big-endian, so within each group of four the last byte holds the first eight
    // pixels. For x 40 and y 1 the pixel is 2088: word 65 starts at byte 260, and pixel 8 of that
    // word is bit 0 of byte 262.
    const std::size_t byte = pixel / 32 * 4 + 3 - pixel % 32 / 8;
    return byte < hitMask.size() && (hitMask[byte] >> pixel % 8 & 1);
}
