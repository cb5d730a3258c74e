#pragma once

#include "platform/scene/Texture.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

/// The atlases that come with the game, and the register of all textures that are made anew after a lost GPU context.
/// A texture that a sprite holds stays drawable through all of this.
class GAssetManager {
public:
    using Rebuild = std::function<void()>;

    /// Makes the atlases below that are missing, all but the snow.
    static void buildAsset();
    /// "snow" makes the snow atlas, if it is missing.
    static void createMap(std::string_view kind);
    /// Makes the atlas of assets/atlases/NAME.png and .xml, under its name as its id. Throws if it is no good.
    static platform::AtlasPtr loadAtlas(const std::string& name);
    /// The picture assets/images/NAME.png. Throws if it is no good.
    static platform::ImagePtr loadImage(const std::string& name);
    /// "Sniper (1)", "Sniper (2)", ...
    static std::vector<std::string> getFrames(std::string_view prefix, int count);

    /// Makes a texture in place of whatever had this id, and registers the id.
    static platform::TexturePtr createTexture(const std::string& id, platform::ImagePtr image);
    /// The first registration of an id counts.
    static void addTexture(const std::string& id, Rebuild rebuild = {});
    static void disposeTextureById(const std::string& id);

    /// The GPU context was lost: disposes all that is registered, and announces `ViewControl::RESUMETEXTURE`.
    static void resumeTextures();
    /// Rebuilds in the order of registration; `ViewControl::TEXTUREREBUILD` follows two seconds later.
    static void resumeCall();

    static inline platform::AtlasPtr _bottomAsset; ///< grass, footprints, rubble
    static inline platform::AtlasPtr _unitAsset;   ///< units, buildings, icons, arrows
    static inline platform::AtlasPtr& _mainAsset = _unitAsset;
    static inline platform::AtlasPtr _mapAsset;   ///< the desert
    static inline platform::AtlasPtr _stateAsset; ///< the units' health bars
    static inline platform::AtlasPtr _snowAsset;
};
