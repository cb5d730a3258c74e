/*
 * Runs a draw in which the player taps a card first and the server then says what was won.
 * showDraws stores the counts and prices, lays the cards face down and decides whether taps count.
 * A tap sets _tapped, which marks the play as running until showResult takes it; reveal then puts
 * the prize under that card and turns all of them. The announcement leads back to showDraws with
 * the counts that came with the draw.
 */
#include "features/activities/windows/ResTurnCardPanel.h"

#include "core/functions/Enabling.h"
#include "core/functions/FieldTexts.h"
#include "core/global/Formats.h"
#include "core/sound/SOUNDS.h"
#include "features/activities/ActivityExchanges.h"
#include "features/activities/InnerActivitySystem.h"
#include "features/store/StorePurchases.h"
#include "ui/Dialogs.h"
#include "ui/controls/Price.h"

using namespace platform;

ResTurnCardPanel::ResTurnCardPanel() : ActivityPanel(ActivityType::ACTIVITY_TYPE_RES_CARD, "IAActivityResCardPanel") {}

void ResTurnCardPanel::initActivityOther() {
    for (int place = 0; place < ActivitySize::resourceCards; ++place)
        addTargetEvent(_cards[place].artwork(), MouseEvent::click, [this, place] { onClickCard(place); });
    // Empty counts leave 0 draws, so no tap is taken until the server has answered.
    showDraws({});
}

void ResTurnCardPanel::requestActivityInfo() {
    if (activityIsRunning())
        CommunicateWatcher::requestLuckyResourceGetInfo();
}

void ResTurnCardPanel::updatePanel(const wire::Message& answer) {
    if (const auto* draws = as<wire::RseLuckyResourceGetInfo>(answer))
        showDraws(*draws);
}

void ResTurnCardPanel::showDraws(wire::RseLuckyResourceGetInfo draws) {
    _draws = std::move(draws);
    field("havemetal_tf").setText(GLOBAL::FormatNumber(static_cast<double>(Price::metal())));
    field("haveoil_tf").setText(GLOBAL::FormatNumber(static_cast<double>(Price::oil())));
    Price::show(field("costmetal_tf"), _draws.drawneedmetal(), Price::metal);
    Price::show(field("costoil_tf"), _draws.drawneedoil(), Price::oil);
    // Widened before subtracting, and held at 0 if more was drawn than allowed: 3 - 5 gives 0.
    const auto left = std::max<std::int64_t>(std::int64_t{_draws.maxtimes()} - _draws.alreadydrawtimes(), 0);
    GlobalFunction::setTextByKey(&field("jihui_tf"), "qv_IA_activity_chance_desc4", _draws.alreadydrawtimes(), left);

    _takesTaps = activityIsRunning() && left > 0;
    for (const RewardCell& card : _cards) {
        layCard(card, CardSide::Back);
        GlobalFunction::addGreyFilter(&card.artwork(), _takesTaps);
    }
}

void ResTurnCardPanel::onClickCard(int place) {
    if (!_takesTaps || !activityIsRunning())
        return;
    if (Price::metal() < _draws.drawneedmetal() || Price::oil() < _draws.drawneedoil())
        return offerStore();
    _tapped = place;
    _takesTaps = false;
    CommunicateWatcher::requestLuckyResourceDraw();
}

void ResTurnCardPanel::offerStore() const {
    // The tab is fixed when the message is made; metal comes first if both are short.
    const auto gotoStore = [tab = Price::metal() < _draws.drawneedmetal() ? STORE::Tab::Metal : STORE::Tab::Oil] {
        InnerActivitySystem::closeWindow();
        STORE::ShowB(tab);
    };
    SOUNDS::Play("ui_error");
    GLOBAL::Message(Locales::Get("qv_more_resource_msg"), {.button = Locales::Get("btn_visit_the_store"),
                                                           .action = gotoStore,
                                                           .title = Locales::Get("need_resources_title")});
}

void ResTurnCardPanel::showResult(const wire::Message& answer) {
    const auto* draw = as<wire::RseLuckyResourceDraw>(answer);
    if (!draw || !_tapped)
        return;
    // Emptied before the cards turn, so a second answer is ignored and isPlaying is already false.
    const int tapped = *std::exchange(_tapped, std::nullopt);
    // reveal indexes the list by cardid, counted from 0, and by place, so its length must match
    // the table exactly.
    if (draw->succ() && draw->has_cardid() && draw->cards_size() == ActivitySize::resourceCards &&
        rewardAt(draw->cards(), draw->cardid()))
        return reveal(tapped, *draw);
    tellPlayFailed();
}

/// The prize lies under the tapped card; the other rewards keep their order.
void ResTurnCardPanel::reveal(int tapped, const wire::RseLuckyResourceDraw& draw) {
    const wire::LuckyReward& won = draw.cards(draw.cardid());
    std::vector rewards(draw.cards().begin(), draw.cards().end());
    // Rewards A B C D with cardid 2 and tapped 0 become A B D, then C A B D. won refers to the
    // answer, so erasing here does not disturb it.
    rewards.erase(rewards.begin() + draw.cardid());
    rewards.insert(rewards.begin() + tapped, won);
    for (int place = 0; place < ActivitySize::resourceCards; ++place)
        _cards[place].show(rewards[place]);

    turnCard(this, _cards[tapped], CardSide::Face, [this, tapped] {
        for (const RewardCell& other : _cards) {
            if (&other == &_cards[tapped])
                continue;
            turnCard(this, other, CardSide::Face);
            Clock::after(cardTurnTime / 2, this, [&other] { GlobalFunction::addGreyFilter(&other.artwork()); });
        }
    });
    // The delay spans both turns, first the tapped card and then the others. The counts are copied
    // into the callback, as the answer may be gone by then.
    announce({.text = InnerActivitySystem::getRewardTip(won),
              .delay = 2 * cardTurnTime,
              .then = [this, next = draw.info()] { showDraws(next); }});
}

void ResTurnCardPanel::abortPlay() {
    _tapped.reset();
    showDraws(_draws);
    // The draw may have reached the server, so the old counts are shown only until it answers.
    requestActivityInfo();
}
