#pragma once

#include "platform/graphics/Paint.h"
#include "platform/scene/SceneComponent.h"
#include "platform/scene/Texture.h"

#include <optional>

namespace platform {

/// Shows a texture: centred on its node, less the texture's pivot.
class SceneSprite : public SceneComponent, public Tracked {
public:
    using SceneComponent::SceneComponent;

    /// Without one, nothing shows.
    const TexturePtr& texture() const { return _texture; }
    void setTexture(TexturePtr texture) { _texture = std::move(texture); }

    /// What it covers, in its node's coordinates.
    Rect bounds() const;

    /// `Opaque` is for pictures without holes, such as the ground, and gives way while the node is faded.
    BlendMode blendMode() const { return _blendMode; }
    void setBlendMode(BlendMode mode) { _blendMode = mode; }

    /// For a picture that is always scaled: it is smoothed even where the scene is not.
    void setAlwaysSmooth() { _alwaysSmooth = true; }

    const std::optional<ColorMatrix>& colorMatrix() const { return _colorMatrix; }
    void setColorMatrix(const std::optional<ColorMatrix>& matrix) { _colorMatrix = matrix; }

    void draw(const SceneView& view) const override;

private:
    TexturePtr _texture;
    BlendMode _blendMode = BlendMode::Normal;
    bool _alwaysSmooth = false;
    std::optional<ColorMatrix> _colorMatrix;
};

} // namespace platform
