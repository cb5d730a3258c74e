/*
 * Shows log lines in a panel that can be dragged, cleared and closed. The single `DEBUGMESSAGE`
 * opens the panel on the stage and holds it only weakly, so closing it needs no word back.
 */
#include "launcher/edition/DEBUGMESSAGE.h"

#include "launcher/PlatformManager.h"
#include "platform/display/Stage.h"
#include "platform/layout/Layouts.h"
#include "ui/ScaleManager.h"
#include "ui/controls/TextFieldScroll.h"

using namespace platform;

class DEBUGMESSAGE::Panel : public MovieClip {
public:
    Panel() {
        // The name picks the layout, and the layout brings the children fetched below, so this
        // order matters.
        setName("DEBUGMESSAGEWINDOW");
        Layouts::fill(*this, name());
        _view = &TextFieldScroll::Init(get<TextField>("content_tf"), TextFieldScroll::Rest::Top);
        addEventListener(MouseEvent::mouseDown, this, [this](MouseEvent& press) {
            // Only a press on the panel itself drags it, not one on a button or the text.
            if (press.target() == this)
                startDrag();
        });
        // Heard on the stage, so that a release outside the panel ends the drag too.
        Stage::current().addEventListener(MouseEvent::mouseUp, this, &Panel::stopDrag);
        get("clearBtn").addEventListener(MouseEvent::click, this, [this] { _view->setText({}); });
        get("exit_bt").addEventListener(MouseEvent::click, this, &Panel::removeFromParent);
    }

    void append(const std::string& line) { _view->appendLine(line); }

private:
    TextFieldScroll* _view = nullptr;
};

DEBUGMESSAGE& DEBUGMESSAGE::getInstance() {
    static DEBUGMESSAGE log;
    return log;
}

void DEBUGMESSAGE::showPanel() {
    // A panel that is already open is kept, with its lines.
    if (_panel || !PlatformManager::platformObj().isForTesting())
        return;
    _panel = &Stage::current().add<Panel>();
    ScaleManager::getInstance().centre(*_panel, _panel->bounds().size());
}

void DEBUGMESSAGE::show(const std::string& text) {
    if (_panel)
        _panel->append(text);
}
