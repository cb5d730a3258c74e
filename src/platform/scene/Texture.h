#pragma once

#include "platform/graphics/ColorMatrix.h"
#include "platform/graphics/Image.h"

#include <string>
#include <unordered_map>

namespace platform {

/// What a sprite shows: an image, or a region of one. The image is not to be changed afterwards.
class Texture {
public:
    Texture(std::shared_ptr<const Image> image, const Rect& region, Point pivot = {});

    const Image& image() const { return *_image; }
    const Rect& region() const { return _region; }
    double width() const { return _region.width; }
    double height() const { return _region.height; }

    /// The point that lands on the node, counted from the middle of the region.
    Point pivot() const { return _pivot; }
    void setPivot(Point pivot) { _pivot = pivot; }

    /// The region alone, in other colours. The last few are kept, so that all sprites of one colour share the work.
    const Image& recolored(const ColorMatrix& matrix) const;

private:
    struct Recolored {
        ColorMatrix matrix;
        ImagePtr image;
    };

    std::shared_ptr<const Image> _image;
    Rect _region;
    Point _pivot;
    mutable std::vector<Recolored> _recolored;
};

using TexturePtr = std::shared_ptr<Texture>;

/// Named regions of one image. Sprites that follow each other and share an atlas are drawn in one go.
class TextureAtlas {
public:
    explicit TextureAtlas(std::shared_ptr<const Image> image) : _image(std::move(image)) {}

    /// Null if there is no such region.
    TexturePtr texture(const std::string& name) const;

    /// False, and nothing is added, for a region that does not lie within the image.
    bool addRegion(const std::string& name, const Rect& region, Point pivot = {});
    /// Adds the `SubTexture` elements of a description. The middle of a frame as it was before it was trimmed lands on
    /// the node. False if the text is no XML or one of the regions is refused.
    bool addRegions(std::string_view xml);

private:
    std::shared_ptr<const Image> _image;
    std::unordered_map<std::string, TexturePtr> _textures;
};

using AtlasPtr = std::shared_ptr<TextureAtlas>;

} // namespace platform
