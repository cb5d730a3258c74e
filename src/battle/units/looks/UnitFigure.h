#pragma once

#include "battle/units/looks/Obj_unitSprite.h"
#include "platform/scene/SceneNode.h"
#include "platform/scene/SceneSprite.h"

#include <optional>

class Unit;

/// What shows of a unit on the map: its picture, the ring around its feet and, while it is hurt, a health bar.
class UnitFigure {
public:
    enum class Pose { Standing, Moving, Firing };

    UnitFigure(const Unit& unit, const Obj_unitSprite& sheet);
    UnitFigure(const UnitFigure&) = delete;
    ~UnitFigure();

    /// Brings it up to date; `step` is the unit's own count, by which it is animated.
    void Render(Pose pose, int step);
    void setOpacity(double opacity) { _sprite->setAlpha(opacity); }
    platform::SceneSprite& picture() const { return _picture; }
    void showRing(bool shown);
    /// Whether a tap at this point of the map means the unit.
    bool isHit(platform::Point tap) const;

private:
    int nextRow(Pose pose, int step);
    int nextFiringRow();
    void showHealth();
    void place();

    const Unit& _unit;
    const Obj_unitSprite& _sheet;

    const platform::NodePtr _sprite = platform::SceneNode::create("unit"); ///< at its feet
    const platform::NodePtr _spriteGraphic = _sprite->addChild(platform::SceneNode::create("picture"));
    platform::SceneSprite& _picture = _spriteGraphic->addComponent<platform::SceneSprite>();
    platform::NodePtr _spriteSelected; ///< null for a fly-by aircraft
    platform::NodePtr _unitHp;         ///< null at full health

    int fireActTime = 0; ///< steps for which a hero holds the present firing row
    // As it was last drawn.
    int _oldRow = 0;
    int _oldHealth = 0;
    std::optional<double> _oldAngle;
};
