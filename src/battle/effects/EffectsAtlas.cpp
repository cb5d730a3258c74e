/*
 * Fetches the effects atlas at the first request and cuts the films' frames from it. Until it
 * arrives, films answer with the red dot.
 */
#include "battle/effects/EffectsAtlas.h"

#include "core/GlobalConsts.h"
#include "display/TextureManager.h"
#include "platform/time/Backoff.h"

#include <utility>

namespace {

platform::AtlasPtr loadedEffects;
bool areEffectsAskedFor = false;

void fetchEffects() {
    static platform::Backoff pauses;
    // A failed load calls this function again by way of pauses, which is static so that it
    // outlasts each attempt.
    TextureManager::self().loadTextureAtlas(
        GlobalConsts::EFFECTS_PATH, GlobalConsts::EFFECTS_NAME, platform::Owner::none(),
        [](const platform::AtlasPtr& atlas) { loadedEffects = atlas; }, [] { pauses.retry(fetchEffects); });
}

} // namespace

platform::AtlasPtr effectsAtlas() {
    // The flag is set before the fetch, so later calls start no second load and return what is
    // there, perhaps null.
    if (!std::exchange(areEffectsAskedFor, true))
        fetchEffects();
    return loadedEffects;
}

const platform::TexturePtr& redDot() {
    static const auto image = std::make_shared<platform::Image>(2, 2, 0xff0000);
    static const auto texture = std::make_shared<platform::Texture>(image, image->rect());
    return texture;
}

const platform::TexturePtr& Obj_particleSprite::GetSpriteFrame(int frame) {
    if (_frames.empty())
        CreateFrames();
    // A film of 4 frames has 0 to 3; frame 4, a negative one or a missing picture gives the dot.
    const bool exists = frame >= 0 && frame < std::ssize(_frames) && _frames[frame];
    return exists ? _frames[frame] : redDot();
}

void Obj_particleSprite::CreateFrames() {
    // Without the atlas the list stays empty, which makes the next GetSpriteFrame try again.
    if (const platform::AtlasPtr atlas = effectsAtlas())
        for (int frame = 0; frame < _frameCount; ++frame)
            _frames.push_back(atlas->texture(std::string(_prefix) + "." + std::to_string(frame)));
}
