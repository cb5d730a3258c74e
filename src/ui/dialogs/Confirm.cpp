#include "ui/dialogs/Confirm.h"

#include "ui/dialogs/Box.h"
#include "ui/dialogs/MessageArtwork.h"

using namespace platform;

void Confirm::Show(const std::string& text, const ConfirmOptions& options) {
    Box& box = Box::open(options.layer, options.dim);
    MessageArtwork artwork(box.artwork());
    TextField& question = artwork.showPlainField();
    question.setFont(options.html ? Font::Game : Font::Device);
    question.setHtmlText(text);
    artwork.showButtons(options.cancel, options.ok);
    if (!options.cancel.empty())
        artwork.showCloseButton();

    const auto answersWith = [&box](std::string_view button, const Action& action) {
        box.artwork().get(button).addEventListener(MouseEvent::mouseDown, &box, [&box, action] {
            box.close();
            if (action)
                action();
        });
    };
    answersWith("rightBtn", options.action);
    answersWith("leftBtn", options.cancelAction);
    answersWith("close_btn", options.cancelAction);
}
