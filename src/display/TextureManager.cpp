/*
 * Loads images, with an XML description for atlases, through a queue that works on its front task
 * alone, and keeps a record of each result by kind and name. `request` answers at once for what is
 * loaded and otherwise queues; `fetchImage`, `onImage` and, for an atlas without a usable stored
 * description, `fetchDescription` carry the front task to `finish` or `fail`. Both end in
 * `endTask`, which starts the next task. The steps in between read `_tasks.front()`, so the task
 * must stay there until then. When the graphics context is lost, the records move to `_lost` and
 * are requested again after the rebuild.
 */
#include "display/TextureManager.h"

#include "core/GameSystemData.h"
#include "core/ViewControl.h"
#include "display/GAssetManager.h"
#include "launcher/GMainLoader.h"
#include "launcher/cache/StoredCopies.h"
#include "launcher/config/ConfigDecoder.h"
#include "platform/foundation/Log.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"
#include "platform/graphics/Canvas.h"
#include "platform/network/Http.h"
#include "platform/scene/Textures.h"
#include "platform/storage/Folders.h"

#include <algorithm>
#include <utility>

using namespace platform;

namespace {

/// Each version of the configuration has copies of its own.
std::string nameOfStoredDescription(const std::string& path) {
    const auto configuration = GLOBAL::_mainLoader ? GLOBAL::_mainLoader->cfg : nullptr;
    // The slashes are replaced so that the path becomes a single file name: "a/b" with version "7"
    // gives "a~b.xml7".
    return replaceAll(path + ".xml", "/", "~") + (configuration ? configuration->version : "");
}

} // namespace

TextureManager& TextureManager::self() {
    static TextureManager instance;
    return instance;
}

TextureManager::TextureManager() : _baseAddress(GameSystemData::assetURL) {
    ViewControl::getInstance().addEventListener(ViewControl::TEXTUREREBUILD, this,
                                                &TextureManager::handleContextLostEnd);
}

AtlasPtr TextureManager::loadTextureAtlas(std::string_view path, std::string_view name, Owner owner, OnAtlas onFinish,
                                          OnError onError) {
    const std::string key(name.empty() ? path : name);
    // The atlas is looked up when the function runs, not when it is made, because at this point it
    // may not be loaded yet.
    const auto deliver = [this, key, onFinish = std::move(onFinish)] {
        if (onFinish)
            onFinish(getTextureAtlas(key));
    };
    request({Kind::Atlas, std::string(path), key}, {owner, deliver, std::move(onError)});
    // This is null unless the atlas was there before, as a queued request has not been answered
    // yet.
    return getTextureAtlas(key);
}

TexturePtr TextureManager::loadTexture(std::string_view path, std::string_view name, Owner owner, OnTexture onFinish,
                                       OnError onError) {
    const std::string key(name.empty() ? path : name);
    const auto deliver = [this, key, onFinish = std::move(onFinish)] {
        if (onFinish)
            onFinish(getTexture(key));
    };
    request({Kind::Texture, std::string(path), key}, {owner, deliver, std::move(onError)});
    return getTexture(key);
}

TexturePtr TextureManager::getTexture(const std::string& name, std::string_view atlasName) const {
    if (!atlasName.empty()) {
        const AtlasPtr atlas = getTextureAtlas(atlasName);
        return atlas ? atlas->texture(name) : nullptr;
    }
    const ResPack* pack = find(Kind::Texture, name);
    return pack ? Textures::texture(pack->engineId) : nullptr;
}

AtlasPtr TextureManager::getTextureAtlas(std::string_view name) const {
    const ResPack* pack = find(Kind::Atlas, name);
    return pack ? Textures::atlas(pack->engineId) : nullptr;
}

TexturePtr TextureManager::getPrisimTowerBullet(const std::string& id, Point from, Point to) {
    constexpr int thickness = 3;
    const Point way = to - from;
    const int length = wholePartInt(std::hypot(wholePart(way.x), wholePart(way.y)));
    // Two points at the same place have length 0, which is raised to 1 so that the image is not
    // empty. From (0, 0) to (30, 40) the beam is 50 long.
    const auto beam = std::make_shared<Image>(std::clamp(length, 1, Image::longestSide), thickness, 0xffffff);
    Canvas(*beam).fill(beam->rect(), {}, Color(0x0099ff, 0.3));
    // The id is freed before it is given to the new texture.
    GAssetManager::disposeTextureById(id);
    return Textures::create(id, beam);
}

// ---- Loading ----

void TextureManager::request(Resource resource, Caller caller) {
    // An empty path is dropped, and neither of the caller's functions is called.
    if (resource.path.empty())
        return;
    if (find(resource.kind, resource.name))
        return caller.onFinish();

    const auto task = std::ranges::find(_tasks, resource.name, [](const LoadTask& each) { return each.resource.name; });
    if (task != _tasks.end())
        return task->callers.push_back(std::move(caller));
    _tasks.push_back({std::move(resource), {std::move(caller)}});
    // A size of 1 means that the queue was idle. Otherwise a load is under way, and `endTask`
    // starts this one in its turn.
    if (_tasks.size() == 1)
        fetchImage();
}

void TextureManager::fetchImage() {
    // A failed request and an image that cannot be decoded both arrive as null, so `onImage` has a
    // single failure to handle.
    Http::get(addressOfCurrent(".png"), this,
              [this](const Http::Result& result) { onImage(result.isOk() ? Image::decode(result.body) : nullptr); });
}

void TextureManager::onImage(const ImagePtr& image) {
    if (!image)
        return fail("load resource error:");
    const Resource& resource = _tasks.front().resource;
    if (resource.kind == Kind::Texture) {
        Textures::create(enterCurrent(), image);
        return finish();
    }

    const std::string copyName = nameOfStoredDescription(resource.path);
    if (const auto copy = GlobalFunction::getLocal(copyName)) {
        // A stored description spares the second request. One that makes no atlas is removed, and
        // the description is fetched anew with the image already at hand.
        if (makeAtlas(image, *copy))
            return finish();
        Folders::removeStored(copyName);
    }
    fetchDescription(image);
}

void TextureManager::fetchDescription(const ImagePtr& image) {
    Http::get(addressOfCurrent(".xml"), this, [this, image](const Http::Result& result) {
        if (!result.isOk())
            return fail("load xml error:");
        if (!makeAtlas(image, result.body))
            return fail("xml format error:");
        // Stored only after the atlas was made from it, and only where no copy with content
        // exists. It must come before `finish`, which takes the task off the queue.
        const std::string copyName = nameOfStoredDescription(_tasks.front().resource.path);
        if (Folders::readStored(copyName).value_or("").empty())
            Folders::writeBeside(copyName, result.body);
        finish();
    });
}

bool TextureManager::makeAtlas(const ImagePtr& image, std::string_view description) {
    // `enterCurrent` adds the record before the engine has made the atlas, since the engine needs
    // the id. On failure that last record is taken back, or `find` would report an atlas that does
    // not exist.
    if (Textures::createAtlas(enterCurrent(), image, description))
        return true;
    _loaded.pop_back();
    return false;
}

/// Returns the id under which the scene engine is to keep it.
std::string TextureManager::enterCurrent() {
    // The counter only goes up, even when the record is taken back, so ids run "-^-0", "-^-1" and
    // are not used twice.
    return _loaded.emplace_back(ResPack{_tasks.front().resource, "-^-" + std::to_string(_idCount++)}).engineId;
}

std::string TextureManager::addressOfCurrent(std::string_view extension) const {
    return GameSystemData::addressOf(_tasks.front().resource.path + std::string(extension), _baseAddress);
}

void TextureManager::finish() {
    endTask(&Caller::onFinish);
}

void TextureManager::fail(std::string_view reason) {
    // The address is read from the front task, so the warning has to come before `endTask`.
    warn(std::string(reason) + addressOfCurrent(".png"));
    endTask(&Caller::onError);
}

/// The queue moves on first, so that a caller may ask again from within its function.
void TextureManager::endTask(std::function<void()> Caller::*outcome) {
    // The callers are moved out first because `pop_front` destroys the task that holds them.
    const std::vector<Caller> callers = std::move(_tasks.front().callers);
    _tasks.pop_front();
    if (!_tasks.empty())
        fetchImage();
    // Owners are checked one by one just before each call, since an earlier caller's function may
    // have ended a later one's lifetime.
    for (const Caller& caller : callers)
        if (caller.owner.isAlive() && caller.*outcome)
            guarded(caller.*outcome);
}

// ---- What is loaded ----

const TextureManager::ResPack* TextureManager::find(Kind kind, std::string_view name) const {
    const auto pack = std::ranges::find_if(
        _loaded, [&](const ResPack& each) { return each.resource.kind == kind && each.resource.name == name; });
    return pack == _loaded.end() ? nullptr : &*pack;
}

bool TextureManager::dispose(Kind kind, std::string_view name) {
    // The test also disposes of the engine's texture, so that record and texture go together.
    // `std::erase_if` applies it once to each record.
    const auto disposeIfMeant = [&](const ResPack& pack) {
        const bool isMeant = pack.resource.kind == kind && (name.empty() || pack.resource.name == name);
        if (isMeant)
            Textures::dispose(pack.engineId);
        return isMeant;
    };
    return std::erase_if(_loaded, disposeIfMeant) > 0 || name.empty();
}

// The resources are noted before the two calls below, which empty `_loaded`.
void TextureManager::handleContextLostBegin() {
    for (const ResPack& pack : _loaded)
        _lost.push_back(pack.resource);
    disposeAtlas();
    disposeTexture();
}

void TextureManager::handleContextLostEnd() {
    // Textures come before atlases, as in the order of `Kind`, and within a kind the order of
    // loading is kept.
    std::ranges::stable_sort(_lost, {}, &Resource::kind);
    // `request` calls `onFinish` without testing it, so an empty function would throw there; the
    // lambda that does nothing avoids that. `onError` is tested in `endTask` and may be empty.
    for (Resource& resource : std::exchange(_lost, {}))
        request(std::move(resource), {Owner::none(), [] {}, {}});
}
