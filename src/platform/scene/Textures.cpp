#include "platform/scene/Textures.h"

#include <stdexcept>

namespace platform {
namespace {

/// One of the two is set.
struct Entry {
    TexturePtr texture;
    AtlasPtr atlas;
};

std::unordered_map<std::string, Entry> entries;

const Entry& enter(const std::string& id, Entry entry) {
    const auto [place, isNew] = entries.try_emplace(id, std::move(entry));
    if (!isNew)
        throw std::invalid_argument("there already is a texture with the id \"" + id + '"');
    return place->second;
}

Entry find(const std::string& id) {
    const auto found = entries.find(id);
    return found != entries.end() ? found->second : Entry{};
}

} // namespace

TexturePtr Textures::create(const std::string& id, std::shared_ptr<const Image> image) {
    return image ? enter(id, {.texture = std::make_shared<Texture>(image, image->rect())}).texture : nullptr;
}

AtlasPtr Textures::createAtlas(const std::string& id, std::shared_ptr<const Image> image) {
    return image ? enter(id, {.atlas = std::make_shared<TextureAtlas>(image)}).atlas : nullptr;
}

AtlasPtr Textures::createAtlas(const std::string& id, std::shared_ptr<const Image> image, std::string_view xml) {
    const AtlasPtr atlas = createAtlas(id, std::move(image));
    if (!atlas || atlas->addRegions(xml))
        return atlas;
    dispose(id);
    return nullptr;
}

TexturePtr Textures::texture(const std::string& id) {
    return find(id).texture;
}

AtlasPtr Textures::atlas(const std::string& id) {
    return find(id).atlas;
}

int Textures::count() {
    return int(entries.size());
}

void Textures::dispose(const std::string& id) {
    entries.erase(id);
}

} // namespace platform
