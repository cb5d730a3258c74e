/*
 * Keeps a label, a progress bar and a health bar in step with the state of a building. Update
 * looks the overlay up by the building's node, has Setup build it if it is missing, and gives the
 * sprites the textures that fit, or null to show nothing. The textures are shared by id and made
 * on a miss, so they can be dropped after a lost GPU context and come back with a later Update.
 */
#include "display/BuildingOverlay.h"

#include "buildings/BuildingBase.h"
#include "core/global/Modes.h"
#include "core/text/Locales.h"
#include "display/GAssetManager.h"
#include "display/ImageText.h"
#include "display/ShownWork.h"
#include "platform/graphics/Canvas.h"
#include "platform/scene/SceneNode.h"
#include "platform/scene/SceneSprite.h"
#include "platform/scene/Textures.h"

#include <unordered_map>

using namespace platform;

namespace {

// ---- The pictures, which all buildings share; each is made when it is first needed ----

struct LabelText {
    const char* key;
    const char* textureId;
};
// Indexed by `ShownWork::Label`, so the rows must keep the order of that enum.
constexpr LabelText labelTexts[ShownWork::labelCount] = {
    {"bdg_state_repairing", "buildingOverlayer_r_bmd"}, {"bdg_state_building", "buildingOverlayer_b_bmd"},
    {"bdg_state_upgrading", "buildingOverlayer_u_bmd"}, {"bdg_state_producing", "buildingOverlayer_produce_bmd"},
    {"qv_accing", "buildingOverlayer_acc_produce_bmd"}, {"bdg_state_upTech", "buildingOverlayer_upTech_bmd"},
};
constexpr const char* barAtlasId = "_building_bar_atals";
constexpr int lastHealthStep = 19;

TexturePtr labelTexture(ShownWork::Label label) {
    const auto [key, id] = labelTexts[label];
    if (const TexturePtr known = Textures::texture(id))
        return known;
    const GlowFilter outline{.color = 0x000000, .blurX = 2, .blurY = 2, .strength = 4};
    return Textures::create(id, ImageText::Get(Locales::Get(key), {.size = 12, .filters = {outline}}));
}

/// "pbk" and "pbr" are the progress bar's background and fill; "h0" to "h19" are the health bars, the fullest first.
AtlasPtr makeBarAtlas() {
    constexpr Point healthStripCorner{52, 0};
    constexpr Rect fullestHealthBar{53, 0, 50, 6};
    const ImagePtr background = GAssetManager::loadImage("BldProBak");
    const ImagePtr fill = GAssetManager::loadImage("BldProBar");
    // The fill goes below the background with one row of pixels between them: under a background
    // 10 high it starts at y 11.
    const Rect fillArea = fill->rect().moved({0, background->height() + 1.0});

    const auto sheet = std::make_shared<Image>(128, 128, 0xffffff);
    {
        Canvas canvas(*sheet);
        const Paint copy{.blend = BlendMode::Opaque};
        canvas.draw(*GAssetManager::loadImage("bmp_healthbarlarge"), Matrix::translation(healthStripCorner), copy);
        canvas.draw(*background, {}, copy);
        canvas.draw(*fill, Matrix::translation(fillArea.topLeft()), copy);
    }

    const AtlasPtr atlas = Textures::createAtlas(barAtlasId, sheet);
    atlas->addRegion("pbk", background->rect());
    atlas->addRegion("pbr", fillArea, {-fillArea.width / 2, 0});
    // h0 starts at y 0 and h19 at 19 * 6 = 114, so the last bar ends at 120, within the sheet's
    // 128.
    for (int step = 0; step <= lastHealthStep; ++step)
        atlas->addRegion("h" + std::to_string(step), fullestHealthBar.moved({0, step * fullestHealthBar.height}));
    return atlas;
}

TexturePtr barTexture(const std::string& name) {
    const AtlasPtr known = Textures::atlas(barAtlasId);
    return (known ? known : makeBarAtlas())->texture(name);
}

// ---- One building's overlay ----

/// Its sprites belong to the building's node.
struct Overlay {
    Weak<SceneSprite> label, progressBack, progressBar, healthBar;
};
// The address is only a key and is not followed. An entry can outlast its node, and a new node may
// get the same address, so Update also checks that the label still exists.
std::unordered_map<const SceneNode*, Overlay> overlays; ///< by that node

SceneSprite* addOverlaySprite(SceneNode& parent, std::string name, Point position) {
    const NodePtr node = parent.addChild(SceneNode::create(std::move(name)));
    node->setPosition(position);
    return &node->addComponent<SceneSprite>();
}

void showWork(const Overlay& overlay, const std::optional<ShownWork>& work) {
    // Repairs show their word without a bar.
    const bool hasBar = work && work->label != ShownWork::Repairing;
    overlay.label->setTexture(work ? labelTexture(work->label) : nullptr);
    overlay.progressBack->setTexture(hasBar ? barTexture("pbk") : nullptr);
    overlay.progressBar->setTexture(hasBar ? barTexture("pbr") : nullptr);
    if (hasBar)
        overlay.progressBar->node().setScaleX(double(work->step) / ShownWork::lastStep);
}

// Null, and so no bar, at full health, without a positive maximum, and at zero health unless
// repairs are under way. Otherwise the division rounds down: 500 of 1000 gives 19 - 9, "h10"; 1 of
// 1000 gives "h19"; 999 of 1000 gives "h1".
TexturePtr healthTexture(const BuildingBase& building) {
    const bool isGone = building._hp <= 0 && !building._repairing;
    if (isGone || building._hp >= building._hpMax || building._hpMax <= 0)
        return nullptr;
    // In 64 bits, because 19 times the health would overflow an int above about 113 million.
    const std::int64_t health = std::max(building._hp, 0);
    return barTexture("h" + std::to_string(lastHealthStep - lastHealthStep * health / building._hpMax));
}

} // namespace

// Drops the old overlay first, so that a second call does not leave two labels on the node. Its
// call of Update finds the new label and so does not come back here.
void BuildingOverlay::Setup(BuildingBase& building) {
    remove(building);
    if (building._class == BuildingKind::Loot)
        return;
    Overlay& overlay = overlays[building._mc.get()];
    // The bars hang below the label's node: their positions count from it, and disposing the label
    // takes them along. The health bar at 22 thus lies at -36 + 22 = -14 from the building.
    overlay.label = addOverlaySprite(*building._mc, "label", {0, -36});
    overlay.progressBack = addOverlaySprite(overlay.label->node(), "progress", {0, 16});
    overlay.progressBar = addOverlaySprite(overlay.progressBack->node(), "fill", {-24, 0});
    const double healthY = building._type == BuildingType::PrismTower ? -26 : 22;
    overlay.healthBar = addOverlaySprite(overlay.label->node(), "health", {0, healthY});
    Update(building);
}

void BuildingOverlay::Update(BuildingBase& building) {
    const auto known = overlays.find(building._mc.get());
    if (known == overlays.end() || !known->second.label)
        return Setup(building);
    if (!GLOBAL::_render)
        return;
    const Overlay& overlay = known->second;
    showWork(overlay, ShownWork::of(building));
    overlay.healthBar->setTexture(healthTexture(building));
    // Most buildings have nothing to say, and then cost the frame nothing.
    overlay.label->node().setActive(overlay.label->texture() || overlay.healthBar->texture());
}

void BuildingOverlay::remove(BuildingBase& building) {
    const auto overlay = overlays.extract(building._mc.get());
    if (overlay && overlay.mapped().label)
        overlay.mapped().label->node().dispose();
}

void BuildingOverlay::Clear() {
    overlays.clear();
}

// These ids are not in GAssetManager's register, so they are disposed here; labelTexture and
// barTexture make them again when asked.
void BuildingOverlay::handleContextLostBegin() {
    for (const LabelText& text : labelTexts)
        Textures::dispose(text.textureId);
    Textures::dispose(barAtlasId);
}
