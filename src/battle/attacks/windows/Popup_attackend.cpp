/*
 * Shows the result of an attack and leads the player back to the own base. The constructor fills
 * the window from the outcome, sets up the buttons and then waits until no save is due; until that
 * moment a tap on the way home has no effect. Server data may come later: updateGeneralExpPanel
 * and showRewards can be called on the open window and overwrite what stands there. goHome runs
 * its course once and ends with the load of the base.
 */
#include "battle/attacks/windows/Popup_attackend.h"

#include "base/yard/Saving.h"
#include "base/yard/Switching.h"
#include "battle.pb.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/attacks/AttackKind.h"
#include "battle/attacks/windows/VictoryPosts.h"
#include "core/functions/FieldTexts.h"
#include "core/global/LoggedIn.h"
#include "core/global/Modes.h"
#include "core/global/Outposts.h"
#include "core/global/TutorialProgress.h"
#include "core/sound/SOUNDS.h"
#include "features/generals/AdmiralLineUps.h"
#include "features/guild/GuildAttack.h"
#include "features/store/ItemNames.h"
#include "features/tutorial/ArrowTarget.h"
#include "launcher/Trading.h"
#include "launcher/operator/FacebookExtrPlat.h"
#include "platform/foundation/Random.h"
#include "platform/layout/Layouts.h"
#include "platform/text/TextField.h"
#include "ui/Dialogs.h"
#include "ui/PopupQueue.h"
#include "ui/controls/ItemIcon.h"
#include "ui/controls/OnTap.h"

#include <algorithm>
#include <utility>

using namespace platform;

namespace {

constexpr int resultSlots = 5; ///< for generals, and for prizes

std::string withSign(int amount) {
    return (amount >= 0 ? "+" : "") + std::to_string(amount);
}

/// Null until the server has told how the general came out of the battle.
const wire::AdmiralData* afterBattle(const AdmiralOptData& general) {
    // A general missing from the server's list also gives null. The pointer leads into
    // ATTACK::generalData, so it must not be kept beyond the use of that message.
    if (!ATTACK::generalData)
        return nullptr;
    const auto& records = ATTACK::generalData->admiral();
    const auto record = std::ranges::find(records, general.id(), &wire::AdmiralData::admiralid);
    return record == records.end() ? nullptr : &*record;
}

void showGeneral(Sprite& slot, const AdmiralOptData& general) {
    const wire::AdmiralData* after = afterBattle(general);
    ItemIcon{.picture = general.dataBase->portrait(), .quality = general.shownQuality()}.showIn(
        slot.get<Sprite>("item"));
    // The gain is the difference between the server's figure and the one held here: 1500 after
    // 1200 shows 300. Without a record it is 0.
    GlobalFunction::setTextByKey(&slot.get<TextField>("exptxt"), "general_exptxt",
                                 after ? after->exp() - general.exp() : 0);
    slot.get("levelUp").setVisible(after && after->level() > general.level());
}

void showFind(Sprite& find, int count) {
    find.setVisible(count > 0);
    find.get<TextField>("num").setText("x" + std::to_string(count));
}

} // namespace

Popup_attackend::Popup_attackend(const AttackOutcome& outcome) : _isWon(outcome.isWon) {
    setName("attackResultWindow");
    Layouts::fill(*this, "attackResultWindow");
    showVerdict(outcome);

    const bool isGuildWar = outcome.kind == ATTACK::Kind::GuildWar;
    get("gains.resourceMc").setVisible(!isGuildWar);
    get("gains.ctl_fightresult").setVisible(isGuildWar);
    // The counters are created here and not in processJewelPveResult, which dereferences both
    // without a check.
    _metal.emplace(get<TextField>("gains.resourceMc.metal")).countTo(outcome.gains.r1);
    _oil.emplace(get<TextField>("gains.resourceMc.oil")).countTo(outcome.gains.r2);
    // Without the generals' panel the gains move to the middle: in a window 800 wide, a block of
    // 300 goes to x = 250.
    if (LOGIN::_loginLevel < AdmiralTypes::LEVEL_LIMIT) {
        get("generalMC").setVisible(false);
        get("gains").setX((width() - get("gains").width()) / 2);
    }
    updateGeneralExpPanel();
    setUpButtons();
    waitForSave();
}

void Popup_attackend::updateGeneralExpPanel() {
    const std::vector<AdmiralOptData> posted = AdmiralSystem::getPosAdmiralList();
    get("generalMC.txt_2").setVisible(posted.empty());
    // With two generals posted, slots 0 and 1 are filled and the other three hidden. The
    // visibility test also keeps posted[i] within the list, and generals beyond the fifth are not
    // shown.
    for (int i = 0; i < resultSlots; ++i) {
        auto& slot = get<Sprite>("generalMC.slot" + std::to_string(i));
        slot.setVisible(i < std::ssize(posted));
        if (slot.visible())
            showGeneral(slot, posted[i]);
    }
    showGuildGains();
}

void Popup_attackend::detailAwardGrid() {
    for (int slot = 0; slot < resultSlots; ++slot)
        get("awardGrid_" + std::to_string(slot)).setVisible(false);
    get("awardJewelTxt").setVisible(false);
}

void Popup_attackend::showRewards(const wire::RseAttack& answer) {
    // The slots are emptied first, so that a second answer with fewer prizes leaves none of the
    // earlier ones standing.
    detailAwardGrid();
    setFestivalFont(answer);
    if (answer.battletype() == gemTrialResult)
        processJewelPveResult(answer);
}

// ---- What it shows ----

void Popup_attackend::showVerdict(const AttackOutcome& outcome) {
    get<MovieClip>("mcImage").gotoAndStop(_isWon ? "victory" : "defeat");
    get("winEffect").setVisible(_isWon);
    get<TextField>("destory_tf").setText(std::to_string(outcome.damage) + "%");
    get<TextField>("zhanyitf").setText(outcome.headline);
    get<TextField>("info").setHtmlText(outcome.verdict);
    // The sum picks one of the sounds numbered 1 to 3.
    if (_isWon)
        SOUNDS::Play("ui_voice_praise" + std::to_string(1 + Random::shared().below(3)));
}

void Popup_attackend::showGuildGains() {
    const auto& held = GlobalReference::guildFightResult;
    // Until a guild result is held, the default message stands in, and its zeros show as "+0".
    const wire::GuildCombatResInfo& gains = held ? *held : wire::GuildCombatResInfo::default_instance();
    auto& block = get<Sprite>("gains.ctl_fightresult");
    const auto show = [&](std::string_view field, std::string_view key, int amount) {
        GlobalFunction::setTextByKey(&block.get<TextField>(field), key, withSign(amount));
    };
    show("txt_gethonorl", "qv_guild_honor_get", gains.honor());
    show("txt_contriget", "qv_guild_contri_get", gains.contr());
    show("txt_guildhonorget", "qv_guild_guildhonor_get", gains.guildhonor());
    show("txt_guildcontriget", "qv_guild_guildcontri_get", gains.guildcontr());
}

/// Of the four words only the first that was found shows.
void Popup_attackend::setFestivalFont(const wire::RseAttack& answer) {
    // The order of the table decides which word wins: with two of the second and five of the
    // fourth, the second shows as "x2". If none was found, the word's sprite is left as it was.
    const std::pair<std::string_view, int> words[] = {{"festival_CollectEx_gong", answer.word1num()},
                                                      {"festival_CollectEx_xi", answer.word2num()},
                                                      {"festival_CollectEx_fa", answer.word3num()},
                                                      {"festival_CollectEx_cai", answer.word4num()}};
    if (const auto word = std::ranges::find_if(words, [](const auto& each) { return each.second > 0; });
        word != std::end(words)) {
        get<TextField>("fontItem.btn_txt").setText(Locales::Get(word->first));
        showFind(get<Sprite>("fontItem"), word->second);
    }
    showFind(get<Sprite>("snowMc"), answer.snowball());
}

void Popup_attackend::processJewelPveResult(const wire::RseAttack& answer) {
    get<TextField>("gains.resourceMc.tf").setHtmlText(Locales::Get("qv_guild_fight_get"));
    // The same counters are sent on to the new totals, replacing the gains that the constructor
    // gave them.
    _metal->countTo(answer.metal());
    _oil->countTo(answer.oil());

    int shown = 0;
    for (const wire::ItemInfo& item : answer.items()) {
        const std::string picture = GlobalFunction::getCardPathByID(item.itemid());
        // An item without a picture takes up no slot, so the row has no gaps. Of seven items whose
        // second has no picture, the first and the third to sixth fill the five slots, and the
        // seventh is dropped.
        if (picture.empty() || shown == resultSlots)
            continue;
        auto& slot = get<Sprite>("awardGrid_" + std::to_string(shown++));
        slot.setVisible(true);
        ItemIcon{.picture = picture, .count = item.itemcnt()}.showIn(slot);
    }
    get("awardJewelTxt").setVisible(shown > 0);
}

// ---- The way home ----

void Popup_attackend::setUpButtons() {
    // At most one way of sharing is offered, and the network comes before the platform. During the
    // tutorial neither is, so "btn" is visible when the arrow is pointed at it below.
    const bool mayBoast = _isWon && TUTORIAL::_completed;
    const bool onNetwork = mayBoast && GLOBAL::_mode == Mode::Attack && FacebookExtrPlat::suportFacebook;
    const bool onPlatform = mayBoast && !onNetwork && PlatformManager::suportShare();
    get("btn").setVisible(!onNetwork && !onPlatform);
    get("btn1").setVisible(onNetwork || onPlatform);
    get("sharebtn").setVisible(onPlatform);
    get("social").setVisible(onNetwork);
    if (GLOBAL::_advancedMap != 0)
        get<TextField>("btn.btnTf").setText(Locales::Get("btn_open_map"));
    if (!TUTORIAL::_completed)
        GLOBAL::tutorialArrowTarget = &get("btn");

    // Both buttons lead home, as only one of them is visible at a time.
    for (const char* button : {"btn", "btn1"})
        onTap(get(button), [this] { goHome(); });
    onTap(get("sharebtn"), VictoryPosts::share);
    onTap(get("social.fb_btn"), [this] {
        get("social").setVisible(false);
        VictoryPosts::shareOnNetwork();
    });
}

/// The load of the own base would drop a save that has not left yet.
void Popup_attackend::waitForSave() {
    if (!BASE::isSaveDue())
        return openWayHome();
    GLOBAL::WaitShow();
    // Looks every 100 ms whether the save is still due. The wait display is taken down only on the
    // path that also opens the way home, so the two stay paired.
    _saveWatch.every(100ms, [this] {
        if (BASE::isSaveDue())
            return;
        GLOBAL::WaitHide();
        openWayHome();
    });
}

void Popup_attackend::openWayHome() {
    // From here on goHome reacts. The timer is stopped as well, which ends the polling after a
    // wait.
    _isWayHomeOpen = true;
    _saveWatch.stop();
}

void Popup_attackend::goHome() {
    // Taking the flag away with the test makes the first valid tap the only one: a double tap
    // cannot load the base twice, and a tap before the save has left is ignored.
    if (!std::exchange(_isWayHomeOpen, false))
        return;
    // The post reads the mode and the name of the beaten player, so it has to go out before the
    // own base is loaded.
    if (_isWon)
        VictoryPosts::postToFeed();
    GLOBAL::_render = true;
    ATTACK::attackEndPopup = {};
    BASE::LoadBase();
    POPUPS::Next();
}
