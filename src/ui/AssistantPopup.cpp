/*
 * Shows the assistant's message as a box in the pop-up queue. The box fills itself from the
 * message artwork, and its button, its close button or its timer leads to an action, which is
 * POPUPS::Next where the caller gives none.
 */
#include "ui/AssistantPopup.h"

#include "core/text/Locales.h"
#include "platform/layout/Layouts.h"
#include "ui/Layers.h"
#include "ui/PopupQueue.h"
#include "ui/dialogs/MessageArtwork.h"

using namespace platform;

namespace {

class AssistantBox : public MovieClip {
public:
    // An action given without a button label is passed over for POPUPS::Next, because the button
    // then only says that it closes.
    AssistantBox(const std::string& title, const std::string& text, const AssistantOptions& options)
        : _action(options.action && !options.button.empty() ? options.action : POPUPS::Next),
          _closeAction(options.closeAction ? options.closeAction : POPUPS::Next) {
        Layouts::fill(*this, MessageArtwork::symbol);
        MessageArtwork artwork(*this);
        artwork.showTitle(title);
        // Follows showTitle so that the title ends up as markup.
        get<TextField>("title").setHtmlText(title);
        TextField& message = artwork.showAdviser();
        message.setFont(options.embedFont ? Font::Game : Font::Device);
        message.setHtmlText(text);
        artwork.showButtons({}, options.button.empty() ? Locales::Get("btn_close") : options.button);
        if (options.closeVisible)
            artwork.showCloseButton();

        get("rightBtn").addEventListener(MouseEvent::click, this, &AssistantBox::onButton);
        get("close_btn").addEventListener(MouseEvent::click, this, &AssistantBox::onClose);
        // Counted from its turn in the queue: any earlier, the press would close another pop-up.
        if (options.autoExit)
            addEventListener(addedToStage, this, [this] { _autoPress.once(2s, [this] { onButton(); }); });
    }

private:
    // Serves both the click and the automatic press; stopping the timer keeps the one from
    // following the other.
    void onButton() {
        _autoPress.stop();
        // The action is taken out before it runs, so a second press finds none, even one that
        // comes during the action.
        if (const Action action = std::exchange(_action, {}))
            action();
    }

    // Without the stop, the button's action could still follow after the box was dismissed.
    void onClose() {
        _autoPress.stop();
        _closeAction();
    }

    Action _action; ///< runs once at most
    Action _closeAction;
    Timer _autoPress;
};

} // namespace

void POPUPS::DisplayZerlbot(const std::string& title, const std::string& text, const AssistantOptions& options) {
    Push(std::make_shared<AssistantBox>(title, text, options),
         {.layer = options.onTop ? GLOBAL::_layerTop.get() : nullptr});
}
