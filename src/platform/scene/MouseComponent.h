#pragma once

#include "platform/display/InputEvents.h"
#include "platform/events/EventDispatcher.h"
#include "platform/scene/SceneComponent.h"

namespace platform {

/// Hears of every press, move and release on the bare stage, wherever it is: a listener decides by the event's position
/// whether it is meant. The node must be mouse-enabled.
///
///     ground->addComponent<MouseComponent>().addEventListener(MouseEvent::mouseUp, &onMouseUp);
///
/// Each component gets an event of its own, so `stopImmediatePropagation` silences only the later listeners here.
/// Its target is still the stage.
class MouseComponent : public SceneComponent, public EventDispatcher {
public:
    using EventDispatcher::relayEvent;
    using SceneComponent::SceneComponent;
};

} // namespace platform
