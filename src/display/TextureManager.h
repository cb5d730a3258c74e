#pragma once

#include "platform/foundation/Lifetime.h"
#include "platform/scene/Texture.h"

#include <deque>
#include <functional>
#include <string>
#include <vector>

/// Textures and atlases that are fetched from the asset address, one after the other, and then kept by name.
/// A path has no extension; without a name, the path is the name. A failed load is not tried again by itself.
class TextureManager : public platform::Tracked {
public:
    using OnTexture = std::function<void(const platform::TexturePtr&)>;
    using OnAtlas = std::function<void(const platform::AtlasPtr&)>;
    using OnError = std::function<void()>;

    static TextureManager& self();

    /// What is there already is returned, and `onFinish` is called at once. Otherwise null is returned, and one of the
    /// two is called later, unless the owner is gone by then.
    platform::AtlasPtr loadTextureAtlas(std::string_view path, std::string_view name = {},
                                        platform::Owner = platform::Owner::none(), OnAtlas onFinish = {},
                                        OnError onError = {});
    platform::TexturePtr loadTexture(std::string_view path, std::string_view name = {},
                                     platform::Owner = platform::Owner::none(), OnTexture onFinish = {},
                                     OnError onError = {});

    /// A region of that atlas or, without one, a single texture. Null for what is not loaded.
    platform::TexturePtr getTexture(const std::string& name, std::string_view atlasName = {}) const;
    platform::AtlasPtr getTextureAtlas(std::string_view name) const;
    /// Without a name, all of the kind. False for a name that is not loaded.
    bool disposeAtlas(std::string_view name = {}) { return dispose(Kind::Atlas, name); }
    bool disposeTexture(std::string_view name = {}) { return dispose(Kind::Texture, name); }

    /// A level beam as long as the way between the two points, in place of whatever had this id.
    static platform::TexturePtr getPrisimTowerBullet(const std::string& id, platform::Point from, platform::Point to);

    /// Lets go of everything; it is fetched again once the textures are rebuilt.
    void handleContextLostBegin();

private:
    enum class Kind { Texture, Atlas };
    struct Resource {
        Kind kind;
        std::string path;
        std::string name;
    };
    struct Caller {
        platform::Owner owner;
        std::function<void()> onFinish;
        OnError onError;
    };
    struct LoadTask {
        Resource resource;
        std::vector<Caller> callers;
    };
    struct ResPack {
        Resource resource;
        std::string engineId;
    };

    TextureManager();
    void request(Resource resource, Caller caller);
    void fetchImage();
    void onImage(const platform::ImagePtr& image);
    void fetchDescription(const platform::ImagePtr& image);
    bool makeAtlas(const platform::ImagePtr& image, std::string_view description);
    std::string enterCurrent();
    std::string addressOfCurrent(std::string_view extension) const;
    void finish();
    void fail(std::string_view reason);
    void endTask(std::function<void()> Caller::*outcome);
    const ResPack* find(Kind kind, std::string_view name) const;
    bool dispose(Kind kind, std::string_view name);
    void handleContextLostEnd();

    const std::string _baseAddress;
    std::deque<LoadTask> _tasks; ///< the first is being loaded
    std::vector<ResPack> _loaded;
    std::vector<Resource> _lost;
    int _idCount = 0;
};
