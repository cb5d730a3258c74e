/*
 * Turns one server answer into the rows of daily rewards and lets the player collect them. Each
 * reward gets a fresh row, whose pictures are filled by the same helper that returns the items in
 * words. The row's state is worked out from the answer, and `offerIn` then sets the button and
 * ties the claim to it. The words travel with the claim and are shown as a tip when its callback
 * runs.
 */
#include "features/festivals/windows/LampRewards.h"

#include "core/text/Locales.h"
#include "features/festivals/FestivalExchanges.h"
#include "features/store/ItemNames.h"
#include "festivals.pb.h"
#include "net/WireList.h"
#include "platform/foundation/Strings.h"
#include "platform/layout/Controls.h"
#include "platform/layout/Layouts.h"
#include "ui/TextTipManager.h"
#include "ui/controls/RemotePicture.h"

#include <algorithm>

using namespace platform;

namespace {

// A reward that is not earned keeps the collect label, but its button is disabled like that of a
// taken one.
void showClaim(Sprite& place, LampReward::State state) {
    const bool isTaken = state == LampReward::State::Taken;
    place.get<TextField>("claimBtn.tf").setText(Locales::Get(isTaken ? "btn_getres_2" : "btn_getres"));
    place.get<Button>("claimBtn").setEnabled(state == LampReward::State::Waiting);
}

// The taken check has to come first, since a collected reward has its lightings too and would
// otherwise look collectable. With a need of 10, a count of 9 gives `NotEarned` and 10 gives
// `Waiting`.
LampReward::State stateOfDaily(int id, const wire::DailyReward& reward, const wire::RseLoadLampRank& answer) {
    if (std::ranges::count(answer.rewardid(), id) > 0)
        return LampReward::State::Taken;
    return answer.lightcount() >= reward.lightcnt() ? LampReward::State::Waiting : LampReward::State::NotEarned;
}

/// Gives the items in words. The row has room for the pictures of the first few.
std::string showLampItems(Sprite& row, const WireList<wire::ItemInfo>& items) {
    std::vector<std::string> texts;
    for (const wire::ItemInfo& item : items) {
        // The slot is read before the push, so it starts at 1: the third item goes to "item3" and
        // "tf3".
        const std::string slot = std::to_string(texts.size() + 1), count = std::to_string(item.itemcnt());
        texts.push_back(GlobalFunction::getCardNameByID(item.itemid()) + "<font color='#ffff00'>" +
                        Locales::joint(" x") + count + "</font>");
        // Items beyond the last cell get no picture but stay in the returned text.
        if (auto* cell = row.find<Sprite>("item" + slot)) {
            cell->setVisible(true);
            RemotePicture::show(cell->get<Holder>("pic"), GlobalFunction::getCardPathByID(item.itemid()));
            row.get<TextField>("tf" + slot).setText("x" + count);
        }
    }
    return join(texts, Locales::joint(","));
}

} // namespace

void LampReward::offerIn(Sprite& place) const {
    showClaim(place, state);
    // Id and text are captured by value because the reward may be a temporary, as it is in
    // `showDailyLampRewards`.
    place.get("claimBtn").addEventListener(MouseEvent::click, &place, [&place, id = id, items = items] {
        // Done at the click, before any answer, so a second click finds the button disabled.
        showClaim(place, State::Taken);
        CommunicateWatcher::rceDianliangJiangli(id, [items] { TextTipManager::getInstance().addTip(items); });
    });
}

void showDailyLampRewards(Sprite& page, const wire::RseLoadLampRank& answer) {
    constexpr double gap = 6;
    page.get<TextField>("lightings").setText(std::to_string(answer.lightcount()));
    // The id is the position in the list, from 1. It is looked up among the taken ids, picks the
    // gift's frame and is sent with the claim, so the order of the list matters.
    for (int id = 1; const wire::DailyReward& reward : answer.dailyreward()) {
        const std::shared_ptr<MovieClip> row = Layouts::make("JIANGLI_ITEM");
        row->setName("reward" + std::to_string(id));
        row->setY((id - 1) * (row->height() + gap));
        page.get<Sprite>("rows").addChild(row);

        row->get<MovieClip>("gift").gotoAndStop(id);
        row->get<TextField>("needed").setText(std::to_string(reward.lightcnt()) + Locales::Get("shengdan_ci"));
        const std::string items = showLampItems(*row, reward.iteminfo());
        LampReward{.id = id, .state = stateOfDaily(id, reward, answer), .items = items}.offerIn(*row);
        ++id;
    }
}
