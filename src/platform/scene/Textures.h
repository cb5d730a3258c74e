#pragma once

#include "platform/scene/Texture.h"

namespace platform {

/// The scene's textures and atlases, each under an id that no other has.
///
///     Textures::dispose("range");
///     sprite.setTexture(Textures::create("range", circle.snapshot().image));
class Textures {
public:
    // Each of these three gives null for a null image, and throws `std::invalid_argument` for an id that is taken.

    static TexturePtr create(const std::string& id, std::shared_ptr<const Image> image);
    /// An atlas whose regions are yet to be added.
    static AtlasPtr createAtlas(const std::string& id, std::shared_ptr<const Image> image);
    /// Null, and the id stays free, if the description is no good.
    static AtlasPtr createAtlas(const std::string& id, std::shared_ptr<const Image> image, std::string_view xml);

    /// Null if the id is free or belongs to the other kind.
    static TexturePtr texture(const std::string& id);
    static AtlasPtr atlas(const std::string& id);
    static int count();

    /// Frees the id, if it is taken. The pixels go when the last sprite lets go of them, so nothing blinks while a
    /// texture is being replaced.
    static void dispose(const std::string& id);
};

} // namespace platform
