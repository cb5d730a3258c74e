/*
 * Small helpers that put texts, skills and prices on the screen and gather the player's own means
 * for a promotion.
 */
#include "features/ranks/windows/RankParts.h"

#include "core/global/Wealth.h"
#include "core/text/Locales.h"
#include "features/ranks/RankRecords.h"
#include "platform/layout/Controls.h"
#include "ui/AssistantPopup.h"
#include "ui/PopupQueue.h"
#include "ui/controls/RemotePicture.h"

using namespace platform;

void tellInBox(std::string_view titleKey, const std::string& text) {
    POPUPS::DisplayZerlbot(Locales::Get(titleKey), text, {.button = Locales::Get("btn_ok"), .action = POPUPS::Next});
}

void offerHelp(Sprite& layout, const char* titleKey, const char* textKey) {
    // The lambda copies the two pointers, not the characters, so the keys must outlive the
    // listener, as string literals do. The text is looked up at each click.
    layout.get("helpBtn").addEventListener(MouseEvent::click, [=] { tellInBox(titleKey, Locales::Get(textKey)); });
}

void showSkill(Sprite& cell, const std::optional<SkillCard>& skill) {
    // Without a skill a default card is used, so the same lines that fill the cell also overwrite
    // what it showed before.
    const SkillCard card = skill.value_or(SkillCard());
    RemotePicture::show(cell.get<Holder>("picture"), card.picture);
    cell.get<TextField>("quality").setHtmlText(card.quality);
    cell.get<TextField>("name").setHtmlText(card.nameWithColor);
    // The description is optional: a layout without this field is simply passed over.
    if (auto* description = cell.find<TextField>("description"))
        description->setHtmlText(card.description);
}

PromotionMeans ownPromotionMeans() {
    // The values are matched by position, so they must keep the order of PromotionMeans:
    // reputation, exploit, credits.
    return {MilitaryRankManager::reputation, MilitaryRankManager::exploit, BASE::_credits};
}

std::string priceText(RankPrice price) {
    return Locales::Get(price.currency == RankCurrency::Exploit ? "military_rank_txt4" : "military_rank_txt5",
                        positional(price.amount));
}
