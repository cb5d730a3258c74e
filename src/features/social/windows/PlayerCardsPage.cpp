/*
 * Lays out player cards on a strip of pages and leaves it to the derived page what a card says and
 * what a tap on it does. A derived page calls `showCards` for a new list and `refreshCards` when
 * just the marks on the cards have changed.
 */
#include "features/social/windows/PlayerCardsPage.h"

#include "core/text/Locales.h"
#include "launcher/edition/HeadPicture.h"
#include "platform/display/Button.h"
#include "social.pb.h"

using namespace platform;

PlayerCardsPage::PlayerCardsPage(std::string_view symbol)
    : BasePanel(symbol), _strip(PagedStrip::Init(part("cards"), {.turnsAfter = 30})) {
    _strip.showPageIn(field("pager.pageNum_txt"));
    _strip.turnWith(part<Button>("pager.prevBtn"), part<Button>("pager.nextBtn"));
}

void PlayerCardsPage::showCards(int count) {
    _strip.setCards({.symbol = "FRIEND_ITEM",
                     .count = count,
                     .fill = std::bind_front(&PlayerCardsPage::fillCard, this),
                     .connect = std::bind_front(&PlayerCardsPage::connectCard, this)});
    _strip.showPage(1);
    // One page or none needs no pager, so it shows from the second page on.
    part("pager").setVisible(_strip.totalPage() > 1);
    part("empty").setVisible(count == 0);
}

void PlayerCardsPage::showPlayer(MovieClip& card, const wire::GameFriend& player) {
    card.get<TextField>("name_tf").setText(player.name());
    // A player sent without a level leaves the level text untouched.
    if (player.has_level())
        card.get<TextField>("level_tf")
            .setText(Locales::Get("level_uppercase_label") + ' ' + std::to_string(player.level()));
    HeadPicture{player.id(), player.pic()}.showIn(card.get<Sprite>("icon"));
}
