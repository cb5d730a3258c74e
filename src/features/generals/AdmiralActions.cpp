#include "base/BASE.h"
#include "core/text/Locales.h"
#include "dispatch/GeneralExchanges.h"
#include "features/generals/AdmiralSystem.h"
#include "features/generals/windows/GeneralAttackPanel.h"
#include "features/generals/windows/GeneralParts.h"
#include "features/store/BagInfo.h"
#include "launcher/LOGIN.h"

namespace {

platform::Weak<GeneralAttackPanel> attackPanel;

/// If not, the player is told.
bool hasLevelForGenerals() {
    if (BASE::BaseLevel().level >= AdmiralSystem::LEVEL_LIMIT)
        return true;
    generals::tip("generalLevelLow");
    return false;
}

/// If not, the player is told.
bool hasLevelForSkill(const AdmiralOptData& general, int skillLevel) {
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
    GeneralExchanges::requestOwnGenerals();
}

void AdmiralSystem::openAdmiralCenterWindow() {
    if (hasLevelForGenerals())
        GeneralExchanges::requestCommandCentre();
}

void AdmiralSystem::openAdmiralDelWindow(const AdmiralOptData& general) {
    if (getAdmiralCount() <= smallestStaff)
        return generals::tell("general_txt_28");
    generals::open(WindowManager::GENERAL_BANISH_WINDOW, general);
}

// ---- Recruiting ----

void AdmiralSystem::exploreAdmiral(int scene) {
    const AdmiralVisitData* row = admiralTables().getVisitDataByIndex(scene);
    if (!row || GeneralExchanges::awaitsVisit())
        return;
    if (getVisitCurCountByIndex(scene) > 0)
        return GeneralExchanges::sendAdmiralVisit({.scene = scene, .isFree = true});
    const bool offersTicket = selectItemList[scene] && BagInfo::getInstance().countOf(row->item) > 0;
    GeneralExchanges::sendAdmiralVisit(
        {.scene = scene, .price = row->costCredit, .ticket = offersTicket ? row->item : 0});
}

void AdmiralSystem::chargeAdmiral() {
    if (BASE::_admiralSoul < getChargeSoul())
        return generals::tip("admiralInfoPanelChargeError");
    if (!GeneralExchanges::awaitsVisit())
        GeneralExchanges::sendAdmiralVisit({.scene = soulExchange, .isFree = true, .price = getChargeSoul()});
}

// ---- Operations ----

void AdmiralSystem::post(const AdmiralOptData& general) {
    GeneralExchanges::sendAdmiralOpt({AdmiralOpt::Post, general.id()});
}

void AdmiralSystem::takeOff(const AdmiralOptData& general) {
    GeneralExchanges::sendAdmiralOpt({AdmiralOpt::TakeOff, general.id()});
}

void AdmiralSystem::admiralChangeOrPos(const AdmiralOptData& general, const std::optional<AdmiralOptData>& onTheSlot) {
    if (!onTheSlot)
        return post(general);
    GeneralExchanges::sendAdmiralOpt({.type = AdmiralOpt::Swap, .id = general.id(), .otherID = onTheSlot->id()});
}

void AdmiralSystem::admiralDel(const AdmiralOptData& general) {
    GeneralExchanges::sendAdmiralOpt({AdmiralOpt::Banish, general.id()});
}

void AdmiralSystem::transAdniral(const AdmiralOptData& giver, const AdmiralOptData& receiver) {
    GeneralExchanges::sendAdmiralOpt({.type = AdmiralOpt::Transfer, .id = giver.id(), .otherID = receiver.id()});
}

void AdmiralSystem::addExp(const AdmiralOptData& general, int itemId) {
    GeneralExchanges::sendAdmiralOpt({.type = AdmiralOpt::AddExp, .id = general.id(), .itemID = itemId});
}

void AdmiralSystem::addAdmiralAbility(const AdmiralOptData& general, BattleAbility ability, int points, int soul) {
    GeneralExchanges::sendAdmiralOpt(
        {.type = pointOperations[ability], .id = general.id(), .costSoul = soul, .addProp = points});
}

// ---- Skills ----

void AdmiralSystem::learnSkill(const AdmiralOptData& general, const SkillBookInfoData& book, int bookRecord) {
    if (hasLevelForSkill(general, book.skillLevel))
        GeneralExchanges::sendAdmiralSkillOpt(
            {.type = SkillOpt::Learn, .admiralid = general.id(), .learnskill = bookRecord});
}

void AdmiralSystem::raiseSkill(const AdmiralOptData& general, const AdmiralSkillOptData& skill, int bookRecord) {
    if (hasLevelForSkill(general, skill.level + 1))
        GeneralExchanges::sendAdmiralSkillOpt(
            {.type = SkillOpt::LevelUp, .admiralid = general.id(), .skillid = skill.id, .expendskill = bookRecord});
}

// ---- In an attack ----

void AdmiralSystem::openAttackPanel() {
    if (LOGIN::_loginLevel < LEVEL_LIMIT || getPosAdmiralCount() == 0)
        return;
    const bool wasShowing = attackPanel && attackPanel->stage();
    closeAttackPanel();
    if (!wasShowing)
        attackPanel = &GeneralAttackPanel::show();
}

void AdmiralSystem::closeAttackPanel() {
    if (attackPanel)
        attackPanel->clearPanel();
}
