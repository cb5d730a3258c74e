/*
 * Draws one unit as up to three nodes, picture, ring and health bar, which lie in different layers
 * and so are moved and disposed of one by one. Render() is called step by step: it chooses a row
 * from the pose, then a frame from row and heading, and then brings health bar and place up to
 * date. The _old fields let it skip what has not changed, and _oldRow is also the state from which
 * the next row follows. Unit and sheet are held by reference and must outlive the figure.
 */
#include "battle/units/looks/UnitFigure.h"

#include "battle/units/Units.h"
#include "display/GAssetManager.h"
#include "display/GMainDisplay.h"
#include "display/MapDrawingOrder.h"

using namespace platform;

namespace {

std::optional<ColorMatrix> filterOf(UnitTint tint) {
    // Each tint starts from a grey picture, so that units of different colours end up in the same
    // shade.
    const ColorMatrix bare = ColorMatrix::grey().then(ColorMatrix::contrast(1.15));
    switch (tint) {
    case UnitTint::Red:
        return bare.then(ColorMatrix::multiplying(1.7, 0.6, 0.5));
    case UnitTint::Blue:
        return bare.then(ColorMatrix::multiplying(0.55, 0.78, 1.15));
    case UnitTint::Black:
        return bare.then(ColorMatrix::multiplying(0.42, 0.42, 0.46));
    default:
        return std::nullopt;
    }
}

void show(SceneNode& node, const AtlasPtr& atlas, const std::string& texture) {
    node.addComponent<SceneSprite>().setTexture(atlas ? atlas->texture(texture) : nullptr);
}

} // namespace

UnitFigure::UnitFigure(const Unit& unit, const Obj_unitSprite& sheet) : _unit(unit), _sheet(sheet) {
    (unit.flies() ? GMainDisplay::AIRUNITS_ : GMainDisplay::BUILDINGTOPS_)->addChild(_sprite);
    // Shifts the middle of the frame so that the pixel _center falls on the unit's feet, raised by
    // its height. A rifleman of 96 by 66 with its centre at 43, 44 gets (48 - 43, 33 - 44) = (5,
    // -11) on the ground.
    _spriteGraphic->setPosition(Point{sheet._frame.width / 2, sheet._frame.height / 2 - unit._height} - sheet._center);
    _picture.setColorMatrix(filterOf(unit._unitData.colorFlag));

    if (!Units::isWing(unit)) {
        constexpr double ringScale = 1.3;
        _spriteSelected = GMainDisplay::GUARDPRINTS_->addChild(SceneNode::create("ring"));
        show(*_spriteSelected, GAssetManager::_unitAsset, "selected_" + std::to_string(unit._unitData.selectIndex + 1));
        _spriteSelected->setScale(ringScale, ringScale);
        _spriteSelected->setVisible(false);
    }
    // Comes last, so that the ring exists and is placed too.
    place();
}

UnitFigure::~UnitFigure() {
    for (const NodePtr& node : {_sprite, _spriteSelected, _unitHp})
        if (node)
            node->dispose();
}

void UnitFigure::Render(Pose pose, int step) {
    if (_unit._unitData.air == AirKind::Hovering) {
        constexpr double bob = 5, stepsPerRadian = 20;
        // Swings 5 up and down around the resting height; a full swing takes 2 * pi * 20, about
        // 126 steps.
        _spriteGraphic->setY(-_sheet._center.y - _unit._height + bob * std::sin(step / stepsPerRadian));
    }

    const int row = nextRow(pose, step);
    // _oldAngle is empty at first and so differs from any heading, which makes the first call set
    // a texture.
    if (_oldAngle != _unit._angle || _oldRow != row) {
        _oldAngle = _unit._angle;
        _oldRow = row;
        _picture.setTexture(_sheet.texture(_sheet.getFrame(_unit._angle, row)));
    }
    // The exchange notes the new health in any case. At full health showHealth() runs every time,
    // which also removes a bar when the maximum has come down to an unchanged health.
    if (std::exchange(_oldHealth, _unit._health) != _unit._health || _unit._health == _unit._maxHealth)
        showHealth();
    if (_sprite->position() != _unit.figurePosition())
        place();
}

void UnitFigure::showRing(bool shown) {
    if (_spriteSelected)
        _spriteSelected->setVisible(shown);
}

bool UnitFigure::isHit(Point tap) const {
    constexpr double leeway = 1.2;
    const Point fromMiddle = tap - _sprite->position() - _spriteGraphic->position();
    // The picture is hit within its click size plus a fifth, centred on the frame. A rifleman's 19
    // by 36 becomes 22 by 43, so a tap counts less than 11 to the side and less than 21.5 up or
    // down.
    return !Units::isWing(_unit) && std::abs(fromMiddle.x) < std::trunc(leeway * _sheet._clickSize.width) / 2 &&
           std::abs(fromMiddle.y) < std::trunc(leeway * _sheet._clickSize.height) / 2;
}

// Rows run standing, walking, firing. With 1 standing and 4 walking rows, a moving unit goes 2, 3,
// 4, 5 and back to 2, one row at every _animSkip steps. A sheet without walking rows repeats its
// standing rows instead, and one without firing rows ignores the firing pose.
int UnitFigure::nextRow(Pose pose, int step) {
    const auto [idle, move, fire] = _sheet._rows;
    if (pose == Pose::Firing && fire > 0)
        return nextFiringRow();

    const bool advances = step % _sheet._animSkip == 0;
    const int row = _oldRow + advances;
    if (pose == Pose::Moving && !advances)
        return row;
    if (pose == Pose::Moving && move > 0)
        return row > idle + move ? idle + 1 : row;
    // A unit that stops falls back to row 1 at once, without waiting for the next advance.
    return row > idle ? 1 : row;
}

/// Only heroes have more than one firing row, and they hold each for a while.
int UnitFigure::nextFiringRow() {
    constexpr int hold = 24;
    const int first = _sheet._rows.idle + _sheet._rows.move + 1, last = first + _sheet._rows.fire - 1;
    if (first == last)
        return first;
    if (fireActTime > 0) {
        --fireActTime;
        return _oldRow;
    }
    // The new row shows now and for the next 24 calls, so it changes at every 25th. A hero with
    // rows 1, 4 and 2 alternates between 6 and 7.
    fireActTime = hold;
    return _oldRow >= first && _oldRow < last ? _oldRow + 1 : first;
}

void UnitFigure::showHealth() {
    constexpr int grades = 11;
    if (_unit._health >= _unit._maxHealth) {
        if (const NodePtr bar = std::exchange(_unitHp, nullptr))
            bar->dispose();
        return;
    }
    if (!_unitHp) {
        _unitHp = GMainDisplay::STATE_LAYER_->addChild(SceneNode::create("unit health"));
        _unitHp->addComponent<SceneSprite>().setBlendMode(BlendMode::Opaque);
        // Render() places a figure only when the unit has moved, so a new bar on a resting unit
        // needs its place here.
        place();
    }
    // The fraction is cut off, so any loss shows: 99 of 100 gives 10 grades left and "hpbar2", 50
    // gives 5 and "hpbar7", and 1 gives none and "hpbar12".
    const int lost = grades - int(double(grades) / _unit._maxHealth * _unit._health);
    show(*_unitHp, GAssetManager::_stateAsset, "hpbar" + std::to_string(lost + 1));
}

void UnitFigure::place() {
    const Point feet = _unit.figurePosition();
    _sprite->setPosition(feet);
    GMainDisplay::setDepth(*_sprite, feet);
    if (_spriteSelected)
        _spriteSelected->setPosition(feet);
    if (_unitHp)
        _unitHp->setPosition(feet - Point{0, _unit._height + _sheet._center.y});
}
