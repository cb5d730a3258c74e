/*
 * Fills a question panel, opens it in a box and gives each of its three buttons an answer. The
 * close button gives the same answer as the left one.
 */
#include "ui/dialogs/Confirm.h"

#include "platform/layout/Layouts.h"
#include "ui/dialogs/Box.h"
#include "ui/dialogs/MessageArtwork.h"

using namespace platform;

Sprite& Confirm::Show(const std::string& text, const ConfirmOptions& options) {
    const SpritePtr panel = Layouts::make(MessageArtwork::symbol);
    MessageArtwork artwork(*panel);
    TextField& question = artwork.showPlainField();
    question.setFont(options.embedFont ? Font::Game : Font::Device);
    question.setHtmlText(text);
    artwork.showButtons(options.cancel, options.ok);
    if (!options.cancel.empty())
        artwork.showCloseButton();

    Box& box = Box::open(panel, options.layer, options.dim);
    const auto answersWith = [&](std::string_view button, const Action& action) {
        // The action is copied, because `options` may be gone by the time of the press. The box
        // can be held by reference, since the listener is registered in its name.
        panel->get(button).addEventListener(MouseEvent::mouseDown, &box, [&box, action] {
            box.close();
            if (action)
                action();
        });
    };
    answersWith("rightBtn", options.action);
    answersWith("leftBtn", options.cancelAction);
    answersWith("close_btn", options.cancelAction);
    return box;
}
