// What the player learns on coming home: who has attacked, and what is damaged.
#include "game/popups/RepairPopups.h"

#include "base/ShortagePopups.h"
#include "base/yard/CatchUp.h"
#include "base/yard/Damage.h"
#include "base/yard/Loading.h"
#include "battle/drills/WMATTACK.h"
#include "core/ABTest.h"
#include "core/global/Formats.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "features/defence/DefenceClass.h"
#include "features/store/StoreItemMd.h"
#include "features/store/StorePurchases.h"
#include "features/tutorial/ArrowTarget.h"
#include "launcher/edition/HeadPictures.h"
#include "launcher/operator/PictureAssetManager.h"
#include "platform/foundation/Strings.h"
#include "platform/layout/Layouts.h"
#include "platform/network/Url.h"
#include "ui/PopupQueue.h"
#include "ui/TextManager.h"

#include <algorithm>

using namespace platform;

namespace {

/// The figures are those from before the repairs began.
RepairFigures startRepairs() {
    const RepairFigures damage = BASE::CostToRepair();
    // Changes the state of the base, so every pop-up that calls this function has the repairs
    // running before the player taps anything.
    BASE::StartRepairs();
    return damage;
}

void ClickDialog() {
    SOUNDS::Play("ui_click");
    POPUPS::Next();
}

void ClickRepairAll() {
    // Set before the request goes out, so that code run by it already sees that the repairs were
    // bought.
    POPUPS::_repairedInstantly = true;
    // During the tutorial the repair goes through the store as a purchase. Its price is worked out
    // anew at the tap, when the repairs have been running for a while, and not taken from the
    // figure on the box.
    if (TUTORIAL::_completed)
        POPUPS::sendRepairAll();
    else
        STORE::Purchase(StoreItemMd::CreateRepairAll(BASE::CostToRepair().cost));
    ClickDialog();
}

// Fills the parts that both windows share, so each symbol needs `mcInstant` and `bAction`. The
// second button only closes the box; the repairs already under way go on.
SpritePtr repairOffer(std::string_view symbol, const RepairFigures& damage) {
    const SpritePtr box = Layouts::make(symbol);
    TextManager::setResource(box->get<TextField>("mcInstant.cash"), TextManager::Kind::Number, damage.cost);
    box->get("mcInstant.btn").addEventListener(MouseEvent::click, ClickRepairAll);
    box->get("bAction").addEventListener(MouseEvent::click, ClickDialog);
    return box;
}

void offerOnlyToClose(Sprite& box) {
    box.get("mcInstant").setVisible(false);
    box.get<TextField>("actionTf").setText(Locales::Get("btn_close"));
    // With the instant offer gone, the button and its caption move to the middle. In a box 600
    // wide, a part 120 wide goes to 240.
    for (DisplayObject* part : {&box.get("bAction"), &box.get("actionTf")})
        part->setX((box.width() - part->width()) / 2);
}

void showPortrait(Holder& frame, const Attacker& attacker) {
    const int side = static_cast<int>(frame.size().width);
    // The picture for the user's id goes in first. A web picture is added on top of it, and the
    // first remains if the address is not one.
    frame.addChild(PlatformManager::getHeadpicById(attacker.userid, side));
    if (Url::isWeb(attacker.pic))
        frame.addChild(PictureAssetManager::getInstance().getPicture(attacker.pic, side, side));
}

std::string storyOf(const std::vector<Attacker>& attackers) {
    const PlayerName name{attackers.front().name};
    const std::string ago = GLOBAL::ToTime(BASE::_currentTime - attackers.front().lastTime, {.brief = true});
    // The story names only the first attacker. Three attackers give the first text with "2" for
    // the others; two give the second and one the third, neither of which takes a number. The list
    // must not be empty.
    if (attackers.size() > 2)
        return Locales::Get("attack_alert_des1", positional(name, attackers.size() - 1, ago));
    return Locales::Get(attackers.size() == 2 ? "attack_alert_des2" : "attack_alert_des3", positional(name, ago));
}

} // namespace

void POPUPS::welcomeHome() {
    // Only one of the two appears, since each starts the repairs itself.
    if (BASE::_attackerArray.empty())
        ShowRepairPopup();
    else
        ShowAttackPopup();
    SOUNDS::Play("ui_voice_welcomeback");
}

void POPUPS::ShowRepairPopup(BASE::Urgency saving) {
    // Leaves before `startRepairs`, so away from home or in the middle of a drill or defence
    // nothing is repaired, saved or shown.
    if (!isHome() || WMATTACK::_inProgress || DefenceClass::isInDenfece)
        return;
    const RepairFigures damage = startRepairs();
    // Saves before the check for damage, so a caller who asks for it gets the save even if there
    // is nothing to show.
    if (saving == BASE::Urgency::AtOnce)
        BASE::Save(saving);
    if (damage.buildingsDamaged == 0)
        return;

    const SpritePtr box = repairOffer("repairWindow", damage);
    box->get<TextField>("tA").setHtmlText(Locales::Get(
        "damaged_buildings_des", positional(damage.buildingsDamaged, trim(GLOBAL::ToTime(damage.timeSaving)))));
    // The arrow points at the button that closes the box, not at the one that spends.
    if (!TUTORIAL::_completed)
        GLOBAL::tutorialArrowTarget = &box->get("bAction");
    Push(box);
}

void POPUPS::ShowAttackPopup() {
    const std::vector<Attacker>& attackers = BASE::_attackerArray;
    if (attackers.empty())
        return;
    const RepairFigures damage = startRepairs();
    const SpritePtr box = repairOffer("byAttackWindow", damage);
    // An attack may leave nothing to repair. The player still learns of it, but the box offers
    // only to close.
    if (damage.percentHealth >= 100)
        offerOnlyToClose(*box);
    showPortrait(box->get<Holder>("mcPic"), attackers.front());
    const auto showLoss = [&](const char* name, std::int64_t loot) {
        // The multiplier is applied to the figure shown; the stored loot stays as it is.
        box->get<TextField>(name).setText(GLOBAL::FormatNumber(double(loot) * ABTest::LootMultiplier()));
    };
    showLoss("r1", attackers.front().loot.r1);
    showLoss("r2", attackers.front().loot.r2);
    box->get<TextField>("tA").setHtmlText(storyOf(attackers));
    // Looks at all the attackers, while the name, picture and losses come from the first alone.
    box->get("stormAttackMc").setVisible(std::ranges::any_of(attackers, &Attacker::isStrike));
    Push(box);
}
