/*
 * Shows what a player has earned against a world boss and sends the claim. The RseGetRewardInfo
 * that the window is opened with is turned by sectionsOf into up to four AwardSection values,
 * whose texts are final by then. showSections only lays them out as cards of equal height, stacked
 * from the top. The helpers above the class keep no state. The claim button sends a request for
 * the current boss and closes the window.
 */
#include "features/world/windows/Wnd_WorldBossAwardPanel.h"

#include "core/global/Formats.h"
#include "features/store/ItemNames.h"
#include "features/world/BossExchanges.h"
#include "features/world/WorldBoss.h"
#include "net/WireList.h"
#include "platform/foundation/Numbers.h"
#include "platform/layout/Controls.h"
#include "platform/layout/Layouts.h"
#include "world.pb.h"

#include <utility>

using namespace platform;

namespace {

struct AwardSection {
    const char* picture;
    std::string heading;
    std::string award;
    std::string damage, rank; ///< empty where the award is not for a place
};

// The number counts along with the four amounts, because it picks the text key. Light power 0,
// souls 5, metal 0 and oil 300 give wBossAwardInfos2 followed by wBossAwardInfos4.
std::string amountsOf(const wire::RankReward& reward) {
    std::string text;
    for (int number = 1;
         const int amount : {reward.lightpowerreaction(), reward.admiralsoul(), reward.metal(), reward.oil()}) {
        if (amount != 0)
            text += Locales::Get("wBossAwardInfos" + std::to_string(number), positional(amount));
        // This must run for zero amounts too, or a later amount would get the text of another
        // resource.
        ++number;
    }
    return text;
}

// The joiner comes first because the result is appended to the amounts. A card whose id has no
// name adds nothing, not even the joiner.
std::string cardOf(const wire::BossRewardItem& card) {
    const std::string name = GlobalFunction::getCardNameByID(card.itemid());
    return name.empty() ? "" : Locales::joint("、") + Locales::counted(name, card.itemcouont());
}

std::string knownItemsOf(const WireList<wire::BossRewardItem>& items) {
    // A copy, since the message is const and the unwanted entries are erased from it.
    std::vector shown(items.begin(), items.end());
    std::erase_if(shown, [](const wire::BossRewardItem& item) {
        return item.itemcouont() == 0 || GlobalFunction::getCardNameByID(item.itemid()).empty();
    });
    return WorldBoss::listOfItems(shown);
}

// The damage comes as text because one of the two callers has it so in the message, while the
// other converts its number. Text that does not parse counts as 0.
AwardSection sectionForPlace(const char* picture, std::string heading, std::string award, const std::string& damage,
                             int rank) {
    return {picture, std::move(heading), std::move(award),
            Locales::Get("wBossAwardDamAwardname", positional(GLOBAL::FormatNumber(parseNumber(damage).value_or(0)))),
            Locales::Get("wBossAwardrankAwardname", positional(rank))};
}

std::vector<AwardSection> sectionsOf(const wire::RseGetRewardInfo& info) {
    std::vector<AwardSection> sections;
    if (info.has_damagereward())
        sections.push_back(sectionForPlace("siege", Locales::Get("wBossAwardDamAward"),
                                           amountsOf(info.damagereward()) + cardOf(info.card()), info.damage(),
                                           info.rank()));
    if (info.has_centerreward())
        sections.push_back(sectionForPlace("commandCentre", Locales::Get("wBossAwardDamCenterAward"),
                                           amountsOf(info.centerreward()), std::to_string(info.centerdamage()),
                                           info.centerrank()));
    if (!info.firtkill().empty())
        sections.push_back({.picture = "tower",
                            .heading = Locales::Get("wBossAwardfirstAward"),
                            .award = knownItemsOf(info.firtkill())});
    // The heading depends on what was pushed before, so this has to stay the last section: alone
    // it gets one heading, after any other award the other.
    if (!info.otherreward().empty())
        sections.push_back({.picture = "medal",
                            .heading = sections.empty() ? Locales::Get("wBossAwardanweiAward")
                                                        : Locales::Get("wBossAwardlastAttAward"),
                            .award = knownItemsOf(info.otherreward())});
    return sections;
}

/// They share the height, whether there is one or four.
void showSections(Holder& place, const std::vector<AwardSection>& sections) {
    constexpr double gap = 8, tallest = 200;
    // Four sections in a height of 400 get 408 / 4 - 8 = 94 each, and 4 * 94 + 3 * 8 fills the 400
    // again. A single one would get 400 and is held to 200.
    const double height = std::min((place.size().height + gap) / double(sections.size()) - gap, tallest);
    for (int index = 0; const AwardSection& section : sections) {
        MovieClip& card = place.addChild(Layouts::make("worldBossAward", Size{place.size().width, height}));
        card.setY(index * (height + gap));
        // The index moves on only here, after setY has used it.
        card.setName("section" + std::to_string(index++));
        card.get<MovieClip>("picture").gotoAndStop(section.picture);
        card.get<TextField>("title").setText(section.heading);
        card.get<TextField>("award").setText(section.award);
        card.get<TextField>("damage").setText(section.damage);
        card.get<TextField>("rank").setText(section.rank);
    }
}

} // namespace

Wnd_WorldBossAwardPanel::Wnd_WorldBossAwardPanel() : Wnd_Base({.windowClassName = "worldBossAwardWindow"}) {}

void Wnd_WorldBossAwardPanel::excuteBeforeOpen() {
    const auto info = arguments<wire::RseGetRewardInfo>();
    // The title is chosen by the message's result code: 1 reads wBossAwardPanelTitle1.
    field("heading").setText(Locales::Get("wBossAwardPanelTitle" + std::to_string(info.ret())));
    showSections(part<Holder>("sections"), sectionsOf(info));
    onClick("claimBtn", &Wnd_WorldBossAwardPanel::claim);
}

void Wnd_WorldBossAwardPanel::claim() {
    CommunicateWatcher::requestReward(WorldBoss::current());
    closeWindow();
}
