/*
 * Gives display objects a press effect by tweening a brightness filter and the scale side by side.
 * The strength of the light is read back from the object's last filter and not stored apart, so a
 * new tween can start from what shows now. A press leads to a bright, smaller look; the release,
 * or the pointer leaving, leads back to light 1 and scale 1.
 */
#include "ui/effects/ButtonEffect.h"

#include "platform/display/InputEvents.h"
#include "platform/display/MovieClip.h"
#include "platform/time/Tween.h"

using namespace platform;

namespace {

constexpr double lit = 1.3;

/// The light is the object's last filter, whose first factor is its strength.
double lightOf(const DisplayObject& object) {
    const auto* light = object.filters().empty() ? nullptr : std::get_if<ColorMatrix>(&object.filters().back());
    return light && light->values[0] > 1 ? light->values[0] : 1;
}

void setLight(DisplayObject& object, double amount) {
    Filters filters = object.filters();
    // Takes off the light of the step before, so that the steps of a tween replace one another and
    // do not pile up. The filters beneath it stay as they are.
    if (lightOf(object) > 1)
        filters.pop_back();
    // At 1 no filter is added, so an object that is back to normal carries no light at all.
    if (amount > 1)
        filters.emplace_back(ColorMatrix::brightness(amount).then(ColorMatrix::contrast(amount)));
    object.setFilters(std::move(filters));
}

struct Look {
    double light = 1;
    double scale = 1;
    Ease growth = Ease::out(Ease::Quadratic);
};

void turnTo(DisplayObject& object, const Look& look, Tween::Seconds time) {
    Tween::to(&object, &object, time)
        .value(
            "light", [&object] { return lightOf(object); }, [&object](double amount) { setLight(object, amount); },
            look.light);
    Tween::to(&object, &object, time).scale(look.scale).ease(look.growth);
}

void showMouseDownEffect(MouseEvent& press) {
    turnTo(static_cast<DisplayObject&>(*press.currentTarget()), {lit, 0.9, Ease::out(Ease::Back)}, 0.2s);
}

void showMouseUpEffect(MouseEvent& release) {
    turnTo(static_cast<DisplayObject&>(*release.currentTarget()), {}, 0.2s);
}

} // namespace

void ButtonEffect::registEffect(DisplayObject& button) {
    // With its children out of play, the clip takes the mouse as a whole.
    if (auto* clip = dynamic_cast<MovieClip*>(&button))
        clip->setMouseChildren(false);
    button.addEventListener(MouseEvent::mouseDown, showMouseDownEffect);
    button.addEventListener(MouseEvent::mouseUp, showMouseUpEffect);
    button.addEventListener(MouseEvent::rollOut, showMouseUpEffect);
}

void ButtonEffect::removeEffect(DisplayObject& button) {
    button.removeEventListener(MouseEvent::mouseDown, showMouseDownEffect);
    button.removeEventListener(MouseEvent::mouseUp, showMouseUpEffect);
    button.removeEventListener(MouseEvent::rollOut, showMouseUpEffect);
}

void ButtonEffect::playBigSmallEffect(DisplayObject& object) {
    turnTo(object, {lit, 1.3, Ease::out(Ease::Back)}, 0.1s);
    // Waits as long as the growth takes, 0.1 seconds, so that the way back begins from about the
    // full scale of 1.3.
    Clock::after(100ms, &object, [&object] { turnTo(object, {}, 0.1s); });
}

void ButtonEffect::flash(DisplayObject& glow) {
    glow.setAlpha(1);
    // The quadratic ease keeps the glow strong at first and lets it fall faster towards the end.
    Tween::to(&glow, &glow, 0.7s).alpha(0).ease(Ease::in(Ease::Quadratic));
}
