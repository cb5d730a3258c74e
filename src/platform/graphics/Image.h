#pragma once

#include "platform/foundation/Color.h"
#include "platform/foundation/Geometry.h"

#include <array>
#include <cstdint>
#include <filesystem>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace platform {

class GpuTexture;
class Image;
using ImagePtr = std::shared_ptr<Image>;

/// 0xAARRGGBB, the colour already multiplied by the alpha: what Cairo calls ARGB32.
using Pixel = std::uint32_t;

Pixel toPixel(Color color);
Color toColor(Pixel pixel);

/// A rectangle of pixels in memory. Its copy on the GPU is made when it is drawn, and made again after a change or a
/// lost context: nobody else needs to think of it.
class Image {
public:
    static constexpr int longestSide = 16384;

    /// Transparent, unless a colour is given. A negative side counts as 0; one that is too long throws.
    Image(int width, int height, Color fill = {0, 0});

    /// PNG or JPEG. Null for what is neither, is damaged or has more pixels than 8192 × 8192.
    static ImagePtr load(const std::filesystem::path& file);
    static ImagePtr decode(std::string_view bytes);
    /// A picture that ships with the program, named as in `Folders::readInstalled`. Null if there is none. Most are not
    /// seen at once, so only their size is read here, and their pixels when somebody first needs them.
    static ImagePtr installed(std::string_view name);

    /// Empty for an image without pixels. JPEG has no transparency: black shows through.
    std::string encodePng() const;
    std::string encodeJpeg(int quality = 85) const;

    int width() const { return _width; }
    int height() const { return _height; }
    Size size() const { return rect().size(); }
    Rect rect() const { return {0, 0, double(_width), double(_height)}; }

    /// Outside the image everything is transparent, and nothing can be set.
    Pixel pixel(int x, int y) const;
    Color color(int x, int y) const { return toColor(pixel(x, y)); }
    void setColor(int x, int y, Color color);

    /// Row after row, without gaps. Ask for `editPixels` anew for each change.
    std::span<const Pixel> pixels() const { return allPixels(); }
    std::span<Pixel> editPixels();

    ImagePtr copy() const { return std::make_shared<Image>(*this); }
    /// `area` may reach beyond the image, which gives it a transparent margin.
    ImagePtr cropped(const Rect& area) const;
    ImagePtr scaled(int width, int height) const;

    bool operator==(const Image& other) const { return size() == other.size() && allPixels() == other.allPixels(); }

private:
    friend class GpuBackend;
    std::vector<Pixel>& allPixels() const;
    bool contains(int x, int y) const { return x >= 0 && x < _width && y >= 0 && y < _height; }

    int _width;
    int _height;
    mutable std::vector<Pixel> _pixels;
    mutable std::string _file; ///< an installed one whose pixels nobody has needed yet
    mutable std::array<std::shared_ptr<GpuTexture>, 2> _gpuCopies; ///< for sharp and for smooth drawing
};

} // namespace platform
