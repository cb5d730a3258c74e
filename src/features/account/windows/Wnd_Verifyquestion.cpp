/*
 * Shows the server's question with up to four unit portraits in random order and sends the tapped
 * unit back. The options are copied and drawn without repetition. A tap or the end of the
 * countdown closes the window, and the countdown sends no answer.
 */
#include "features/account/windows/Wnd_Verifyquestion.h"

#include "battle/units/UnitIcon.h"
#include "core/text/Locales.h"
#include "features/account/AccountExchanges.h"
#include "platform/foundation/Random.h"
#include "platform/layout/Controls.h"
#include "session.pb.h"
#include "ui/controls/Countdown.h"

using namespace platform;

namespace {

constexpr int answerSlots = 4;

} // namespace

void Wnd_Verifyquestion::excuteBeforeOpen() {
    const auto question = arguments<wire::RseVerificationQuestion>();
    if (question.has_questionid())
        field("questiondec_tf").setText(Locales::Get("verifyquestion_id" + std::to_string(question.questionid())));

    std::vector options(question.options().begin(), question.options().end());
    for (int place = 0; place < answerSlots; ++place) {
        Sprite& slot = part<Sprite>("container" + std::to_string(place));
        // With three options the fourth slot is hidden and gets no tap handler.
        slot.setVisible(!options.empty());
        if (options.empty())
            continue;
        const auto drawn = options.begin() + Random::shared().below(static_cast<int>(options.size()));
        // offer comes before erase, which invalidates the iterator drawn.
        offer(slot, question.questionid(), drawn->armyid());
        options.erase(drawn);
    }

    const auto plainSeconds = [](std::int64_t seconds) { return std::to_string(seconds); };
    // The minutes are widened before the multiplication; 2 of them run as 120 seconds.
    Countdown::run(field("lefttime_tf"), std::int64_t{GLOBAL::_questionTime} * 60, plainSeconds, this,
                   [this] { closeWindow(); });
}

void Wnd_Verifyquestion::offer(Sprite& slot, int question, int unitType) {
    Holder& frame = slot.get<Holder>("portrait");
    frame.add<UnitIcon>(frame.size()).Setup(unitType, UnitIcon::Portrait::Plain);
    addTargetEvent(slot, MouseEvent::click, [=, this] {
        CommunicateWatcher::rceVerificationQuestion_hd(question, unitType);
        closeWindow();
    });
}
