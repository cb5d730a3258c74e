/*
 * Compares the current rank with the next and lets the player pay for the promotion with exploit
 * or credits. Both rows come in as arguments, each filling one side. A click on a price goes to
 * promote, which checks the player's means and either shows a tip or sends the request and closes
 * the window.
 */
#include "features/ranks/windows/Wnd_MilitaryRankLevelUp.h"

#include "core/global/Formats.h"
#include "core/global/TutorialProgress.h"
#include "core/text/Locales.h"
#include "features/ranks/MilitaryRankData.h"
#include "features/ranks/RankExchanges.h"
#include "features/ranks/RankRecords.h"
#include "features/ranks/windows/RankParts.h"
#include "features/tutorial/ArrowTarget.h"
#include "platform/layout/Controls.h"
#include "ui/TextTipManager.h"
#include "ui/controls/RemotePicture.h"
#include "ui/controls/TextFieldScroll.h"

using namespace platform;

namespace {

// Pairs a text key with the field of the row that holds its amount, so a further privilege takes
// just a new entry. The order here is the order of the text.
constexpr struct RankPrivilege {
    const char* key;
    int RankRow::*amount;
} rankPrivileges[] = {
    {"military_rank_desc_count2", &RankRow::count2},         {"military_rank_desc_count1", &RankRow::count1},
    {"military_rank_desc_capacity_0", &RankRow::capacity_0}, {"military_rank_desc_capacity_1", &RankRow::capacity_1},
    {"military_rank_desc_capacity_2", &RankRow::capacity_2},
};

std::string detailsOf(const RankRow& rank) {
    std::string text = Locales::Get("military_rank_desc_skill", positional(rank.skillCount));
    for (const auto& [key, amount] : rankPrivileges) {
        // Privileges with an amount of zero get no text, unlike the number of skills above, which
        // is given even if it is zero.
        if (rank.*amount > 0)
            text += Locales::Get(key, positional(rank.*amount));
    }
    return text;
}

void showRankSide(Sprite& side, const MilitaryRankData& rank) {
    side.get<TextField>("rankName").setText(rank.name);
    RemotePicture::show(side.get<Holder>("badge"), rank.picture());
    TextFieldScroll::InitPage(side.get<TextField>("details")).setHtmlText(detailsOf(rank));
}

const char* textKeyOf(PromotionRefusal refusal) {
    // Whatever is neither reputation nor exploit gets the text about credits, so None must be
    // ruled out before the call, as promote does.
    return refusal == PromotionRefusal::Reputation ? "reputation_not_enough"
           : refusal == PromotionRefusal::Exploit  ? "exploit_not_enough"
                                                   : "credits_not_enough";
}

} // namespace

void Wnd_MilitaryRankLevelUp::excuteBeforeOpen() {
    const PromotionArguments ranks = arguments<PromotionArguments>();
    if (!ranks.current || !ranks.next)
        return closeWindow();
    // Refers to the row itself, not to the local arguments, so the click handlers can still use it
    // after this method returns. The row has to live as long as they do.
    const MilitaryRankData& next = *ranks.next;

    showRankSide(part<Sprite>("side0"), *ranks.current);
    showRankSide(part<Sprite>("side1"), next);
    // The two sides mean different things here: the left shows what the player has, the right what
    // the next rank needs.
    field("side0.reputation").setText(GLOBAL::FormatNumber(MilitaryRankManager::reputation));
    field("side1.reputation").setText(GLOBAL::FormatNumber(next.reputation));

    field("byExploit.price").setText(Locales::Get("military_rank_txt18", positional(next.exploit)));
    field("byCredits.price").setText(Locales::Get("military_rank_txt20", positional(next.credit)));
    // A credit price of zero means that this way of paying is not offered, rather than that it is
    // free.
    part("byCredits").setVisible(next.credit > 0);
    onClick("byExploit.btn", [this, &next] { promote(next, PromotionPayment::Exploit); });
    onClick("byCredits.btn", [this, &next] {
        // Until the tutorial is completed a click on credits does nothing, and the arrow below
        // points to paying with exploit.
        if (TUTORIAL::_completed)
            promote(next, PromotionPayment::Credits);
    });
    if (!TUTORIAL::_completed)
        GLOBAL::tutorialArrowTarget = &part("byExploit.btn");
}

// The means are read at the click, so changes since the window opened count. A refusal leaves the
// window open for the other way of paying; after a request it closes without waiting for the
// answer.
void Wnd_MilitaryRankLevelUp::promote(const MilitaryRankData& next, PromotionPayment payment) {
    if (const PromotionRefusal refusal = whyNotPromote(next, payment, ownPromotionMeans());
        refusal != PromotionRefusal::None)
        return TextTipManager::getInstance().addTip(Locales::Get(textKeyOf(refusal)));
    CommunicateWatcher::requestRankUp(payment);
    closeWindow();
}
