/*
 * Lists what a claim has brought, in two fields that are filled once before the window opens. The
 * first holds the stage rewards, the second the extra rewards with the rank that earned them. Each
 * entry is a heading with its items on the line below.
 */
#include "features/festivals/windows/Wnd_FestivalSnowAwardpanel.h"

#include "core/text/Locales.h"
#include "features/festivals/FestivalItems.h"
#include "festivals.pb.h"
#include "platform/foundation/Strings.h"

using namespace platform;

namespace {

// The stage number ends the key, so stage 2 reads "festival_exSnowMan_rewardInfostage2".
std::string snowmanStageName(int stage) {
    return Locales::Get("festival_exSnowMan_rewardInfostage" + std::to_string(stage));
}

} // namespace

void Wnd_FestivalSnowAwardpanel::excuteBeforeOpen() {
    constexpr int gapBeforePlace = 7;
    const auto claim = arguments<wire::RseCollSnowBallGetReward>();

    std::vector<std::string> stages;
    for (const wire::StageReward& reward : claim.reward())
        stages.push_back(snowmanStageName(reward.stage()) + "\n" + festivalItemsText(reward.items()));
    field("stageRewards").setHtmlText(join(stages, "\n"));

    std::vector<std::string> extras;
    for (const wire::InRankExReward& reward : claim.exreward()) {
        const std::string place = Locales::Get("festival_exSnowMan_rankname", positional(reward.rank()));
        // The parentheses matter: this makes seven spaces, while braces would make a string of two
        // characters.
        extras.push_back(snowmanStageName(reward.stage()) + std::string(gapBeforePlace, ' ') +
                         "<font color='#FF0000'>" + place + "</font>\n" + festivalItemsText(reward.items()));
    }
    field("extraRewards").setHtmlText(join(extras, "\n"));
}
