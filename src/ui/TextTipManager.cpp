/*
 * Shows short texts one after another on a layer of their own. `addTip` creates each tip at once,
 * unseen, and books its start at least 750 ms after the one before. The tip then runs its own
 * tweens and removes itself, or goes earlier when `kill` sends its event.
 */
#include "ui/TextTipManager.h"

#include "core/global/Screen.h"
#include "platform/layout/Layouts.h"
#include "platform/text/TextField.h"
#include "platform/time/Tween.h"
#include "ui/ScaleManager.h"

using namespace platform;

namespace {

constexpr Duration spacing = 750ms;

/// It waits, unseen, on the tip layer, and so vanishes with it.
class TextTip : public MovieClip {
public:
    explicit TextTip(const std::string& text) {
        Layouts::fill(*this, "TextTipMaterial");
        TextField& line = get<TextField>("tipTxt");
        line.setHtmlText(text);

        DisplayObject& plate = get("tipBag");
        _fullWidth = plate.width();
        // The plate fits the text with the same margin on both sides: a text 100.4 wide at x 10
        // gives 101 + 20 = 121.
        plate.setWidth(std::ceil(line.textWidth()) + 2 * line.x());
        plate.setHeight(line.height() + 15);
        plate.setX((_fullWidth - plate.width()) / 2);

        setVisible(false);
        TextTipManager::getInstance().addEventListener(TextTipManager::KILLTEXTTIP, this, &TextTip::removeFromParent);
    }

    void startTipShow() {
        constexpr double faint = 0.3, start = 100;
        ScaleManager::getInstance().keepShape(*this);
        // The layer's origin is in the middle of the screen, so half the scaled width to the left
        // centres the tip.
        setPosition({-_fullWidth * scaleX() / 2, start});
        setAlpha(faint);
        setVisible(true);
        // Brightens for 0.5 s, then rises for 1 s; the tween below starts at 1.5 s and ends the
        // tip at 2 s.
        Tween::to(this, this, 0.5s).alpha(1).onComplete([this] { Tween::to(this, this, 1s).y(0); });
        Tween::to(this, this, 0.5s).delay(1.5s).alpha(faint).onComplete([this] { removeFromParent(); });
    }

private:
    double _fullWidth = 0;
};

} // namespace

TextTipManager& TextTipManager::getInstance() {
    static TextTipManager manager;
    return manager;
}

void TextTipManager::setLayer(SpritePtr layer) {
    _layer = std::move(layer);
    _layer->setMouseEnabled(false);
    _layer->setMouseChildren(false);
    _layer->setPosition({GLOBAL::_gameSize.width / 2, 75});
}

void TextTipManager::addTip(const std::string& text) {
    const Duration now = Clock::now();
    // A repeat is dropped only until the next start is due, and only if no other text came
    // between.
    if (text.empty() || (text == _lastText && now < _nextStart))
        return;
    const Duration delay = std::max(_nextStart - now, Duration::zero());
    // Three tips added together start at 0, 750 and 1500 ms.
    _nextStart = now + delay + spacing;
    _lastText = text;

    TextTip& tip = _layer->add<TextTip>(text);
    if (delay == Duration::zero())
        tip.startTipShow();
    else
        Clock::after(delay, &tip, [&tip] { tip.startTipShow(); });
}

// The booked start stays, so a tip added right afterwards may still have to wait.
void TextTipManager::kill() {
    dispatchEvent(KILLTEXTTIP);
}
