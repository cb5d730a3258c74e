/*
 * Fills the shared message artwork with a question from the window's arguments, fits it to the
 * text and wires the buttons. The cancel button gets a label only if there is a cancel function.
 * Both answers close the window and then run their function, while the close button goes through
 * closeByPlayer instead.
 */
#include "ui/dialogs/Wnd_Confirm.h"

#include "core/text/Locales.h"
#include "platform/foundation/Strings.h"
#include "ui/dialogs/MessageArtwork.h"

using namespace platform;

Wnd_Confirm::Wnd_Confirm() : Wnd_Base({.windowClassName = MessageArtwork::symbol, .isLogin = true}) {}

void Wnd_Confirm::excuteBeforeOpen() {
    const auto question = arguments<ConfirmArguments>();
    MessageArtwork artwork(material());
    artwork.showTitle(question.title);
    artwork.showButtons(question.cancelFn ? Locales::Get("btn_quxiao") : "", Locales::Get("btn_ok"));
    artwork.showCloseButton();

    TextField& body = artwork.showPlainField();
    body.setFont(Font::Device);
    if (contains(question.body, "<"))
        body.setHtmlText(question.body);
    else
        body.setText(question.body);
    // The fit needs the text and buttons in place. Moving down by half the lost height keeps the
    // middle of the window where it was: 60 less in height means 30 down.
    material().setY(material().y() + artwork.fitToText() / 2);

    // Each listener keeps its own copy of the question, since the local one ends with this method.
    onClick("rightBtn", [this, question] { answer(question.confirmFn); });
    onClick("leftBtn", [this, question] { answer(question.cancelFn); });
    onClick("close_btn", &Wnd_Confirm::closeByPlayer);
}

/// The window closes first, since the callback may have another question to ask.
void Wnd_Confirm::answer(const Action& callback) {
    closeWindow();
    if (callback)
        callback();
}
