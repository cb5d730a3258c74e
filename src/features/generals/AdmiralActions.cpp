/*
 * Carries out what the player asks of the generals: opening windows, recruiting, posting, training
 * and the attack panel. Each action checks what can be known locally, such as level, soul or staff
 * size, and then hands a request to `CommunicateWatcher`; no general is changed here. The chosen
 * general and the attack panel are kept in this file and shared by the calls. Recruiting and the
 * soul exchange send the same kind of request, so one that is pending holds back both.
 */
#include "features/generals/AdmiralActions.h"

#include "base/yard/PlayerLevel.h"
#include "core/global/LoggedIn.h"
#include "features/generals/AdmiralLineUps.h"
#include "features/generals/AdmiralStaff.h"
#include "features/generals/AdmiralValues.h"
#include "features/generals/GeneralExchanges.h"
#include "features/generals/windows/GeneralAttackPanel.h"
#include "features/generals/windows/GeneralParts.h"
#include "features/generals/windows/roster/Wnd_GeneralAddProperty.h"
#include "features/generals/windows/roster/Wnd_GeneralMyGenrals.h"
#include "features/store/BagInfo.h"

namespace {

// Empty until the first selection, so callers of `getCurrentOptAdmiral` have to check it.
std::optional<AdmiralOptData> currentOptAdmiral;
// Does not own the panel, which can vanish on its own, so it is tested before each use.
platform::Weak<GeneralAttackPanel> attackPanel;

/// If not, the player is told.
bool hasLevelForGenerals() {
    if (BASE::levelNow().level >= AdmiralTypes::LEVEL_LIMIT)
        return true;
    generals::tip("generalLevelLow");
    return false;
}

/// If not, the player is told.
bool hasLevelForSkill(const AdmiralOptData& general, int skillLevel) {
    // `skillLevel` is the level the skill would reach, not the one it has.
    const int need = admiralTables().getGeneralLevelNeed(skillLevel);
    if (general.level() >= need)
        return true;
    generals::tip("general_skillUpGeneralLvNeed", need);
    return false;
}

} // namespace

// ---- Windows ----

void AdmiralSystem::opeAdmiralWindow() {
    if (!hasLevelForGenerals())
        return;
    generals::open(WindowManager::GENERAL_MAIN_WINDW);
    CommunicateWatcher::requestOwnGenerals();
}

void AdmiralSystem::openAdmiralCenterWindow() {
    // Unlike the main window, nothing is opened here; the call only sends the request.
    if (hasLevelForGenerals())
        CommunicateWatcher::requestCommandCentre();
}

void AdmiralSystem::openAdmiralAddWindow(const AdmiralOptData& general, BattleAbility ability) {
    generals::open(WindowManager::GENERAL_ADD_PROPERTY_WINDOW, Wnd_GeneralAddProperty::Arguments{general, ability});
}

void AdmiralSystem::openAdmiralAddEXPWindow(const AdmiralOptData& general) {
    generals::open(WindowManager::GENERAL_ADDEXP_WINDOW, general);
}

void AdmiralSystem::openAdmiralDelWindow(const AdmiralOptData& general) {
    // A staff of exactly the smallest size is refused too, since one banishment would take it
    // below the limit.
    if (getAdmiralCount() <= AdmiralTypes::smallestStaff)
        return generals::tell("general_txt_28");
    generals::open(WindowManager::GENERAL_BANISH_WINDOW, general);
}

const std::optional<AdmiralOptData>& AdmiralSystem::getCurrentOptAdmiral() {
    return currentOptAdmiral;
}

void AdmiralSystem::selectCurrentAdmiral(const AdmiralOptData& general) {
    // Stored first because `showChosen` is not told which general it is. With the window closed,
    // the choice is just remembered.
    currentOptAdmiral = general;
    if (auto* window =
            WindowManager::getInstance().getCurrentWindowOpened<Wnd_GeneralMyGenrals>(Wnd_GeneralMyGenrals::name))
        window->showChosen();
}

// ---- Recruiting ----

void AdmiralSystem::exploreAdmiral(int scene) {
    // The row is null for an unknown scene, and this check also comes before `selectItemList` is
    // indexed. A pending visit makes the press do nothing.
    const AdmiralVisitData* row = admiralTables().getVisitDataByIndex(scene);
    if (!row || CommunicateWatcher::awaitsVisit())
        return;
    // Free visits are used up first, so neither the price nor a ticket is sent while one remains.
    if (getVisitCurCountByIndex(scene) > 0)
        return CommunicateWatcher::sendAdmiralVisit({.scene = scene, .isFree = true});
    // A ticket goes along only if it is selected for this scene and the bag holds at least one;
    // otherwise 0 stands for none. The credit price is sent in both cases.
    const bool offersTicket = selectItemList[scene] && BagInfo::getInstance().countOf(row->item) > 0;
    CommunicateWatcher::sendAdmiralVisit(
        {.scene = scene, .price = row->costCredit, .ticket = offersTicket ? row->item : 0});
}

// Exactly enough soul passes. Here `price` is an amount of soul, while in `exploreAdmiral` it is
// credits.
void AdmiralSystem::chargeAdmiral() {
    if (BASE::_admiralSoul < getChargeSoul())
        return generals::tip("admiralInfoPanelChargeError");
    if (!CommunicateWatcher::awaitsVisit())
        CommunicateWatcher::sendAdmiralVisit(
            {.scene = AdmiralTypes::soulExchange, .isFree = true, .price = getChargeSoul()});
}

// ---- Operations ----

void AdmiralSystem::admiralPosition(const AdmiralOptData& general, AdmiralOpt postOrTakeOff) {
    CommunicateWatcher::sendAdmiralOpt({postOrTakeOff, general.id()});
}

// An empty slot needs a plain posting. A held one needs a swap, where `id` is the general passed
// in and `otherID` the one on the slot.
void AdmiralSystem::admiralChangeOrPos(const AdmiralOptData& general, const std::optional<AdmiralOptData>& onTheSlot) {
    if (!onTheSlot)
        return admiralPosition(general, AdmiralOpt::Post);
    CommunicateWatcher::sendAdmiralOpt({.type = AdmiralOpt::Swap, .id = general.id(), .otherID = onTheSlot->id()});
}

void AdmiralSystem::admiralDel(const AdmiralOptData& general) {
    CommunicateWatcher::sendAdmiralOpt({AdmiralOpt::Banish, general.id()});
}

// The direction lies in the two ids: exchanging them would make the receiver give.
void AdmiralSystem::transAdniral(const AdmiralOptData& giver, const AdmiralOptData& receiver) {
    CommunicateWatcher::sendAdmiralOpt({.type = AdmiralOpt::Transfer, .id = giver.id(), .otherID = receiver.id()});
}

void AdmiralSystem::addExp(const AdmiralOptData& general, int itemId) {
    CommunicateWatcher::sendAdmiralOpt({.type = AdmiralOpt::AddExp, .id = general.id(), .itemID = itemId});
}

// The ability picks the kind of operation, so the request carries no ability of its own. Points
// and soul are sent as passed, and the caller has to have them right.
void AdmiralSystem::addAdmiralAbility(const AdmiralOptData& general, BattleAbility ability, int points, int soul) {
    CommunicateWatcher::sendAdmiralOpt(
        {.type = pointOperations[ability], .id = general.id(), .costSoul = soul, .addProp = points});
}

// ---- Skills ----

void AdmiralSystem::learnSkill(const AdmiralOptData& general, const SkillBookInfoData& book, int bookRecord) {
    // The level that counts is the book's, which may be above the first.
    if (hasLevelForSkill(general, book.skillLevel))
        CommunicateWatcher::sendAdmiralSkillOpt(
            {.type = SkillOpt::Learn, .admiralid = general.id(), .learnskill = bookRecord});
}

void AdmiralSystem::raiseSkill(const AdmiralOptData& general, const AdmiralSkillOptData& skill, int bookRecord) {
    // A raise is judged by the next level: a skill at 3 needs the general's level for 4.
    if (hasLevelForSkill(general, skill.level + 1))
        CommunicateWatcher::sendAdmiralSkillOpt(
            {.type = SkillOpt::LevelUp, .admiralid = general.id(), .skillid = skill.id, .expendskill = bookRecord});
}

// ---- In an attack ----

void AdmiralSystem::openAttackPanel() {
    // Returns without telling the player, unlike the level checks above. At least one general must
    // be posted.
    if (LOGIN::_loginLevel < AdmiralTypes::LEVEL_LIMIT || getPosAdmiralCount() == 0)
        return;
    // Read before the close, which would change the answer. A call while the panel is on stage
    // thus closes it, and the next call shows a new one.
    const bool wasShowing = attackPanel && attackPanel->stage();
    closeAttackPanel();
    if (!wasShowing)
        attackPanel = &GeneralAttackPanel::show();
}

void AdmiralSystem::closeAttackPanel() {
    if (attackPanel)
        attackPanel->clearPanel();
}
