/*
 * Shows chosen parts of one artwork, fills their texts and corrects positions and heights to
 * match. The parts are looked up by name each time and only a reference to the artwork is kept, so
 * the artwork has to outlive this object. Texts and buttons have to be in place before the fit or
 * the size is asked for, since both read the present heights.
 */
#include "ui/dialogs/MessageArtwork.h"

#include "platform/display/Sprite.h"

#include <algorithm>

using namespace platform;

void MessageArtwork::showTitle(const std::string& title) {
    if (title.empty())
        return;
    _artwork.get("crest").setVisible(false);
    showField("title").setText(title);
}

void MessageArtwork::showButtons(const std::string& left, const std::string& right) {
    if (left.empty() && right.empty())
        cutOffRowOfButtons();
    if (!left.empty())
        showButton("leftBtn", "leftBtnTf", left, right.empty());
    if (!right.empty())
        showButton("rightBtn", "rightBtnTf", right, left.empty());
}

void MessageArtwork::showShareButton(const std::string& label) {
    _artwork.get("sharebtn").setVisible(true);
    showField("shareTf").setText(label);
}

void MessageArtwork::showCloseButton() {
    _artwork.get("close_btn").setVisible(true);
}

double MessageArtwork::fitToText() {
    constexpr double leastRoom = 100, margin = 20;
    const TextField& text = _artwork.get<TextField>("simpleInfo");
    // With a ground of 300 and a text of 120 the need is 160, so 140 is spare; a text of 30 still
    // keeps the least room of 100, which leaves 200.
    const double spare = _artwork.get("ground").height() - std::max(leastRoom, text.textHeight() + 2 * margin);
    if (!text.visible() || spare <= 0)
        return 0;
    for (const char* part : {"bg", "ground", "simpleInfo"})
        _artwork.get(part).setHeight(_artwork.get(part).height() - spare);
    for (const char* part : {"leftBtn", "leftBtnTf", "rightBtn", "rightBtnTf"})
        _artwork.get(part).setY(_artwork.get(part).y() - spare);
    return spare;
}

Size MessageArtwork::size() const {
    const DisplayObject& plate = _artwork.get("bg");
    return {plate.width(), plate.height()};
}

TextField& MessageArtwork::showAdviser() {
    _artwork.get("npc").setVisible(true);
    return showField("info");
}

TextField& MessageArtwork::showPlainField() {
    return showField("simpleInfo");
}

void MessageArtwork::showButton(const std::string& button, const std::string& caption, const std::string& label,
                                bool isAlone) {
    // A lone button goes to the x of the share button, and its caption moves by the same distance
    // so that the two stay aligned: from 300 to 200 both shift by -100.
    const double shift = isAlone ? _artwork.get("sharebtn").x() - _artwork.get(button).x() : 0;
    for (DisplayObject* part : {&_artwork.get(button), &_artwork.get(caption)}) {
        part->setVisible(true);
        part->setX(part->x() + shift);
    }
    _artwork.get<TextField>(caption).setText(label);
}

void MessageArtwork::cutOffRowOfButtons() {
    const DisplayObject& ground = _artwork.get("ground");
    // Uses the ground's side margin as the bottom margin too: a ground at x 10, y 12 and 200 high
    // gives a plate of 222.
    _artwork.get("bg").setHeight(ground.y() + ground.height() + ground.x());
}

TextField& MessageArtwork::showField(std::string_view name) {
    TextField& field = _artwork.get<TextField>(name);
    field.setVisible(true);
    return field;
}
