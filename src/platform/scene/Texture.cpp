#include "platform/scene/Texture.h"

#include <pugixml.hpp>

namespace platform {
namespace {

constexpr std::size_t mostRecolorings = 8;

double pivotAlong(double length, pugi::xml_attribute frameOffset, pugi::xml_attribute frameLength) {
    if (!frameOffset && !frameLength)
        return 0;
    return (frameLength.as_int() - length) / 2 + frameOffset.as_int();
}

} // namespace

Texture::Texture(std::shared_ptr<const Image> image, const Rect& region, Point pivot)
    : _image(std::move(image)), _region(region), _pivot(pivot) {}

const Image& Texture::recolored(const ColorMatrix& matrix) const {
    for (const Recolored& known : _recolored)
        if (known.matrix == matrix)
            return *known.image;

    if (_recolored.size() == mostRecolorings)
        _recolored.erase(_recolored.begin());
    const ImagePtr image = _image->cropped(_region);
    matrix.applyTo(*image);
    _recolored.push_back({matrix, image});
    return *image;
}

TexturePtr TextureAtlas::texture(const std::string& name) const {
    const auto found = _textures.find(name);
    return found != _textures.end() ? found->second : nullptr;
}

bool TextureAtlas::addRegion(const std::string& name, const Rect& region, Point pivot) {
    const bool isWithin = region.x >= 0 && region.y >= 0 && region.width >= 0 && region.height >= 0 &&
                          region.right() <= _image->width() && region.bottom() <= _image->height();
    if (isWithin)
        _textures[name] = std::make_shared<Texture>(_image, region, pivot);
    return isWithin;
}

bool TextureAtlas::addRegions(std::string_view xml) {
    pugi::xml_document description;
    if (!description.load_buffer(xml.data(), xml.size()))
        return false;

    for (const pugi::xml_node entry : description.document_element().children("SubTexture")) {
        const auto number = [&](const char* name) { return double(entry.attribute(name).as_int()); };
        const Rect region{number("x"), number("y"), number("width"), number("height")};
        const Point pivot{pivotAlong(region.width, entry.attribute("frameX"), entry.attribute("frameWidth")),
                          pivotAlong(region.height, entry.attribute("frameY"), entry.attribute("frameHeight"))};
        if (!addRegion(entry.attribute("name").value(), region, pivot))
            return false;
    }
    return true;
}

} // namespace platform
