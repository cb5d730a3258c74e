/*
 * Fills the launcher's screen from the "loadingPanel" layout and writes into its named children:
 * the fields "saying" and "tip" and the bar "progress". Progress and plain tips share the one
 * field, so each new text replaces the last.
 */
#include "outer/LoadingPanel.h"

#include "outer/PlimskLoad.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Random.h"
#include "platform/foundation/Strings.h"
#include "platform/layout/Controls.h"
#include "platform/layout/Layouts.h"

using namespace platform;

namespace {

std::string inKilobytes(std::int64_t bytes) {
    // Whole division rounds down: 2047 bytes read "1K", and less than 1024 read "0K".
    return std::to_string(bytes / 1024) + "K";
}

} // namespace

LoadingPanel::LoadingPanel(Size screen) {
    Layouts::fill(*this, "loadingPanel");
    setName("loadingPanel");
    // Width and height are scaled apart, so the design covers a screen of another shape by
    // stretching.
    setScaleX(screen.width / Layouts::designSize.width);
    setScaleY(screen.height / Layouts::designSize.height);
}

void LoadingPanel::showSaying(const std::string& sayings) {
    const std::vector<std::string> choice = split(sayings, "[,]");
    get<TextField>("saying").setText(choice[Random::shared().below(static_cast<int>(choice.size()))]);
}

void LoadingPanel::showProgress(const std::string& words, const PlimskProgressEvent& progress) {
    const int percent = wholePartInt(progress.percentLoaded() * 100);
    // Set from the same whole percent as the text, so that bar and words agree: 25 puts the bar at
    // 0.25.
    get<Bar>("progress").setValue(percent / 100.0);
    showTip(words + "  " + inKilobytes(progress.bytesLoaded) + "  /  " + inKilobytes(progress.bytesTotal) + "     " +
            std::to_string(percent) + "%");
}

void LoadingPanel::showTip(const std::string& text) {
    get<TextField>("tip").setText(text);
}

void LoadingPanel::clearProgress() {
    get<Bar>("progress").setValue(0);
    showTip("");
}
