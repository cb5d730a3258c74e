/*
 * Stands at the root of the display list: registers itself as the current stage, and draws each
 * frame as colour, then backdrop, then children.
 */
#include "platform/display/Stage.h"

#include "platform/device/Device.h"

#include <stdexcept>

namespace platform {
namespace {

Stage* theStage = nullptr;

} // namespace

Stage& Stage::current() {
    if (!theStage)
        throw std::logic_error("there is no stage without a runtime");
    return *theStage;
}

Stage::Stage(Size size) : _size(size) {
    setName("stage");
    // The root has no parent to tell it so; children added later take their state from this.
    _onStage = true;
    theStage = this;
}

Stage::~Stage() {
    theStage = nullptr;
}

void Stage::close() {
    if (dispatchEvent(closing))
        Device::exit();
}

DisplayObject& Stage::targetAt(Point position) {
    DisplayObject* hit = pick(position);
    return hit ? *hit : *this;
}

void Stage::render(const Pen& pen) {
    Renderer& renderer = Renderer::current();
    renderer.clear(_color);
    if (_backdrop)
        _backdrop(renderer);
    draw(pen);
}

} // namespace platform
