/*
 * Runs the waiting broadcasts through a strip, one at a time. A change of BroadcastData calls
 * showNext, which takes the front message from the shared list and starts the timer; scroll then
 * moves the text until it is through and calls showNext again. An empty list hides the strip.
 */
#include "features/social/ticker/BroadcastView.h"

#include "features/social/ticker/BroadcastData.h"
#include "platform/text/TextField.h"
#include "ui/controls/HudSheet.h"

using namespace platform;

namespace {

constexpr Duration UpdateTimer = 30ms;
constexpr double MoveSpeed = 3;
/// A text is done when its end has come so near to the strip's left edge.
constexpr double DerWidth = 22;

constexpr std::string_view openingPath = "strip.broadcast_mask", linePath = "strip.broadcast_mask.tf";

} // namespace

BroadcastView& BroadcastView::getInstance() {
    static BroadcastView view;
    return view;
}

BroadcastView::BroadcastView() : _sheet(std::make_shared<HudSheet>("UI_BROADCAST")) {
    BroadcastData::getInstance().addEventListener(BroadcastData::BroadcastDataChange, this, &BroadcastView::showNext);
    showNext();
}

void BroadcastView::showNext() {
    // News that arrive during a run just stay in the list; scroll fetches them later.
    if (_timer.isRunning())
        return;
    auto& waiting = BroadcastData::getInstance().messageList;
    _sheet->setVisible(!waiting.empty());
    if (waiting.empty())
        return;

    const DisplayObject& opening = _sheet->get(openingPath);
    TextField& line = _sheet->get<TextField>(linePath);
    line.setHtmlText(broadcastContentDeal(waiting.front()));
    // The text's x counts from the mask, so the mask's own x is taken off to start at the strip's
    // right edge.
    line.setPosition({_sheet->get("strip").width() - opening.x(), std::floor((opening.height() - line.height()) / 2)});
    waiting.pop_front();
    _timer.every(UpdateTimer, [this] { scroll(); });
}

void BroadcastView::scroll() {
    TextField& line = _sheet->get<TextField>(linePath);
    line.setX(line.x() - MoveSpeed);
    if (_sheet->get(openingPath).x() + line.x() + line.textWidth() > DerWidth)
        return;
    // Must come before showNext, which returns at once while the timer runs.
    _timer.stop();
    showNext();
}
