#pragma once

#include "platform/scene/Texture.h"

#include <string_view>
#include <vector>

/// The pictures of all shots and particles. Null until they have arrived; asking is what fetches them.
platform::AtlasPtr effectsAtlas();

/// A drop of blood, and what stands in for a picture that is missing.
const platform::TexturePtr& redDot();

/// A film in the effects atlas: the pictures "<prefix>.0", "<prefix>.1" and so on.
class Obj_particleSprite {
public:
    Obj_particleSprite(std::string_view prefix, int frameCount) : _prefix(prefix), _frameCount(frameCount) {}

    int frameCount() const { return _frameCount; }
    const platform::TexturePtr& GetSpriteFrame(int frame);

private:
    void CreateFrames();

    std::string_view _prefix;
    int _frameCount;
    std::vector<platform::TexturePtr> _frames; ///< empty until the atlas is there
};

namespace sheets {

inline Obj_particleSprite explosion{"explosion.large.v1", 49};
inline Obj_particleSprite mortarLanding{"mortar_land_small", 20};
inline Obj_particleSprite smallCase{"particle_shellcase.v2", 100};
inline Obj_particleSprite largeCase{"particle_shellcase.v1", 80};
inline Obj_particleSprite muzzleFlash{"muzzle_flash", 4};
inline Obj_particleSprite droneDebris{"debris_plane0", 48};
inline Obj_particleSprite fighterDebris{"debris_plane1", 48};
inline Obj_particleSprite otherDebris{"debris_plane2", 48};

} // namespace sheets
