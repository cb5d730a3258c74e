/*
 * Loads the installed pictures and atlases, and brings textures back after a lost GPU context. An
 * atlas is kept in a static member and registered with a function that loads it again.
 * resumeTextures disposes what is registered and collects those functions; resumeCall then runs
 * them and, after a pause, announces that new textures can be fetched. Missing or damaged art
 * throws instead of yielding null.
 */
#include "display/GAssetManager.h"

#include "core/ViewControl.h"
#include "display/BuildingOverlay.h"
#include "display/GMainDisplay.h"
#include "display/MAP.h"
#include "display/TextureManager.h"
#include "platform/foundation/Log.h"
#include "platform/scene/Scene.h"
#include "platform/scene/Textures.h"
#include "platform/storage/Folders.h"

#include <algorithm>
#include <optional>
#include <stdexcept>
#include <utility>

using namespace platform;

namespace {

constexpr Duration pauseBeforeAnnouncement = 2s;

// With an empty `rebuild` the texture is only disposed after a lost context, and whoever made it
// has to make it again.
struct Registration {
    std::string id;
    GAssetManager::Rebuild rebuild;
};
std::vector<Registration> textureIds;
std::optional<std::vector<GAssetManager::Rebuild>> pendingRebuilds; ///< none unless the context was lost

std::string installedFile(const std::string& name) {
    std::optional<std::string> content = Folders::readInstalled(name);
    if (!content)
        throw std::runtime_error(name + " is missing");
    return std::move(*content);
}

ImagePtr installedImage(const std::string& name) {
    ImagePtr image = Image::installed(name);
    if (!image)
        throw std::runtime_error(name + " is missing or damaged");
    return image;
}

// The lambda holds the atlas by reference and stays in the register for good, so pass only
// variables that live as long, such as the static members. It loads before it registers: if
// loading throws, nothing is registered and a later call tries again.
void buildOnce(AtlasPtr& atlas, const std::string& name) {
    if (atlas)
        return;
    const auto build = [&atlas, name] { atlas = GAssetManager::loadAtlas(name); };
    build();
    GAssetManager::addTexture(name, build);
}

void announceRebuild() {
    MAP::redrawEdge();
    MAP::redrawCanNotPutTroopsArea();
    ViewControl::getInstance().dispatchEvent(ViewControl::TEXTUREREBUILD);
}

} // namespace

// ---- The installed art ----

void GAssetManager::buildAsset() {
    buildOnce(_bottomAsset, "bottomAsset");
    buildOnce(_unitAsset, "unitAsset");
    buildOnce(_mapAsset, "mapAsset");
    buildOnce(_stateAsset, "stateAsset");
}

void GAssetManager::createMap(std::string_view kind) {
    if (kind == "snow")
        buildOnce(_snowAsset, "snowAsset");
}

// The old atlas of that id is disposed before the files are read, so it is gone even if this
// throws.
AtlasPtr GAssetManager::loadAtlas(const std::string& name) {
    const std::string path = "assets/atlases/" + name;
    disposeTextureById(name);
    AtlasPtr atlas = Textures::createAtlas(name, installedImage(path + ".png"), installedFile(path + ".xml"));
    if (!atlas)
        throw std::runtime_error(path + ".xml does not describe its picture");
    return atlas;
}

ImagePtr GAssetManager::loadImage(const std::string& name) {
    return installedImage("assets/images/" + name + ".png");
}

std::vector<std::string> GAssetManager::getFrames(std::string_view prefix, int count) {
    std::vector<std::string> names;
    for (int number = 1; number <= count; ++number)
        names.push_back(std::string(prefix) + " (" + std::to_string(number) + ")");
    return names;
}

// ---- The register ----

TexturePtr GAssetManager::createTexture(const std::string& id, ImagePtr image) {
    disposeTextureById(id);
    // Registers no rebuild function, but an id that was registered earlier with one keeps it.
    addTexture(id);
    return Textures::create(id, std::move(image));
}

void GAssetManager::addTexture(const std::string& id, Rebuild rebuild) {
    if (std::ranges::find(textureIds, id, &Registration::id) == textureIds.end())
        textureIds.push_back({id, std::move(rebuild)});
}

// The id stays registered.
void GAssetManager::disposeTextureById(const std::string& id) {
    Textures::dispose(id);
}

// ---- After a lost GPU context ----

void GAssetManager::resumeTextures() {
    // Starts an empty list even if one is still waiting, so two losses in a row do not run a
    // rebuild twice.
    pendingRebuilds.emplace();
    for (const auto& [id, rebuild] : textureIds) {
        disposeTextureById(id);
        if (rebuild)
            pendingRebuilds->push_back(rebuild);
    }
    TextureManager::self().handleContextLostBegin();
    BuildingOverlay::handleContextLostBegin();
    ViewControl::getInstance().dispatchEvent(ViewControl::RESUMETEXTURE);
}

void GAssetManager::resumeCall() {
    // Taking the list out first makes a second call without a new loss return at once.
    const auto rebuilds = std::exchange(pendingRebuilds, std::nullopt);
    if (!rebuilds)
        return;
    for (const Rebuild& rebuild : *rebuilds)
        guarded(rebuild);
    // The order marks are registered without a rebuild function, so they are loaded here; without
    // a ground, the next `GMainDisplay::init` does it.
    if (GMainDisplay::GROUND_)
        GMainDisplay::UI_Order_.loadPictures();
    Scene::getInstance().setAutoUpdate(true);
    Clock::after(pauseBeforeAnnouncement, Owner::none(), announceRebuild);
}
