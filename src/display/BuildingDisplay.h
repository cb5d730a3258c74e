#pragma once

#include "platform/foundation/Geometry.h"
#include "platform/foundation/Lifetime.h"

#include <memory>
#include <optional>
#include <string>

namespace platform {
class FrameAnimation;
class SceneNode;
class SceneSprite;
} // namespace platform

enum class BuildingState { Normal, Damaged, Destroyed };

/// What one building shows: a still top and an animation over it, or its rubble. `BuildingDisplayManager` fills it.
class BuildingDisplay : public platform::Tracked {
public:
    BuildingDisplay();
    BuildingDisplay(const BuildingDisplay&) = delete;
    BuildingDisplay& operator=(const BuildingDisplay&) = delete;
    ~BuildingDisplay();

    /// Puts the two containers into the building's node.
    void attachTo(platform::SceneNode& node);

    // ---- Filling it. Places count from the building's position, sizes are untrimmed ----

    void showTop(const std::string& name, platform::Point corner, platform::Size size);
    /// It plays. It takes the taps if there is no top.
    platform::FrameAnimation& showAnimation(const std::string& name, int frameCount, platform::Point centre,
                                            platform::Size size);
    /// Rubble lies on the map, under all buildings, and does not go with the building's node.
    void showDestroyedTexture(const std::string& name, platform::Point mapPoint, double scale);
    void clearDestroyedTexture();
    /// Taps still find the place of the last picture.
    void clear();

    // ---- Asking it ----

    bool isDrawn() const { return _spriteBox.has_value(); }
    /// Whether the rectangle of the art, or one of its solid pixels, lies under a point of the stage.
    bool boxContains(platform::Point stagePoint) const;
    bool pixelIsSet(platform::Point stagePoint) const;
    /// The same, or the place up to its left at which a spent mine also takes taps.
    bool boxOrSpentMineContains(platform::Point stagePoint) const;
    /// The size of the art; nothing before it is drawn.
    platform::Size assetWH() const { return _spriteBox ? _spriteBox->size : platform::Size{}; }
    /// What the top and the animation cover, from the building's position.
    platform::Rect bounds() const;
    platform::SceneSprite& topSprite() const;

    const std::shared_ptr<platform::SceneNode> topContainer, animContainer;
    platform::Weak<platform::FrameAnimation> _movie; ///< null if the art has none
    std::optional<BuildingState> _renderState;       ///< none before the first drawing
    int _renderLevel = 0;                            ///< set it to -1 to force the next drawing
    int _animTick = 0; ///< the frame at which a new drawing begins: a tower keeps its facing

private:
    /// The picture that takes taps.
    struct SpriteBox {
        std::string name;
        platform::SceneNode* container;
        platform::Rect region; ///< in the unit atlas
        platform::Size size;   ///< untrimmed
    };

    platform::Point inSpriteBox(platform::Point stagePoint) const;
    void takeRebuiltTextures();

    std::optional<SpriteBox> _spriteBox;
    std::string _topName;
    platform::Weak<platform::SceneNode> _rubble;
};
