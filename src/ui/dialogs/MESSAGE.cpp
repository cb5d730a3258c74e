/*
 * Fills the shared message artwork as the options ask and opens it in a box on the wanted layer.
 * Both buttons and the close button end the box in the same way; the right one runs the caller's
 * action before that.
 */
#include "ui/dialogs/MESSAGE.h"

#include "platform/foundation/Log.h"
#include "platform/layout/Layouts.h"
#include "ui/PopupQueue.h"
#include "ui/dialogs/Box.h"
#include "ui/dialogs/MessageArtwork.h"

using namespace platform;

void MESSAGE::Show(const std::string& text, const MessageOptions& options) {
    const SpritePtr panel = Layouts::make(MessageArtwork::symbol);
    MessageArtwork artwork(*panel);
    // The adviser needs an empty left label and at least a button or a title: a title alone is
    // enough, a bare text goes into the plain field.
    const bool hasAdviser = options.leftButton.empty() && !(options.button.empty() && options.title.empty());
    if (hasAdviser)
        artwork.showTitle(options.title);
    TextField& message = hasAdviser ? artwork.showAdviser() : artwork.showPlainField();
    message.setFont(options.embedFont ? Font::Game : Font::Device);
    message.setHtmlText(text);
    artwork.showButtons(options.leftButton, options.button);
    artwork.showCloseButton();

    Box& box = Box::open(panel, options.layer, options.dim);
    const auto closesAfter = [&](std::string_view button, const Action& action) {
        // The action is captured by value, since the options may be gone by the time of the click.
        panel->get(button).addEventListener(MouseEvent::click, &box, [&box, action] {
            if (action)
                guarded(action);
            POPUPS::Next(); // first, since what waits for the end of all boxes may be a pop-up itself
            box.close();
        });
    };
    closesAfter("rightBtn", options.action);
    closesAfter("leftBtn", {});
    closesAfter("close_btn", {});
}
