/*
 * Registers two samples, one for an error message and one for the game error panel.
 */
#include "ui/Notices.h"
#include "ui/dialogs/GameErrorPanel.h"
#include "ui/samples/Samples.h"

namespace {

const Samples samples{
    {"assistant", [] { GlobalFunction::showErrMsg(1); }},
    {.name = "gameError", .open = GameErrorPanel::Show, .isFinal = true},
};

} // namespace
