#include "ui/dialogs/MESSAGE.h"

#include "platform/foundation/Log.h"
#include "ui/POPUPS.h"
#include "ui/dialogs/Box.h"
#include "ui/dialogs/MessageArtwork.h"

using namespace platform;

void MESSAGE::Show(const std::string& text, const MessageOptions& options) {
    Box& box = Box::open(options.layer, options.dim);
    MessageArtwork artwork(box.artwork());
    const bool hasAdviser = options.leftButton.empty() && !(options.button.empty() && options.title.empty());
    if (hasAdviser)
        artwork.showTitle(options.title);
    TextField& message = hasAdviser ? artwork.showAdviser() : artwork.showPlainField();
    message.setFont(options.html ? Font::Game : Font::Device);
    message.setHtmlText(text);
    artwork.showButtons(options.leftButton, options.button);
    artwork.showCloseButton();

    const auto closesAfter = [&box](std::string_view button, const Action& action) {
        box.artwork().get(button).addEventListener(MouseEvent::click, &box, [&box, action] {
            if (action)
                guarded(action);
            box.close();
            POPUPS::Next();
        });
    };
    closesAfter("rightBtn", options.action);
    closesAfter("leftBtn", {});
    closesAfter("close_btn", {});
}
