// What both sides get for a wave: their bonuses, and the player's reinforcements.
#include "features/defence/DefenceManager.h"

#include "battle/drills/WMATTACK.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "display/MAP.h"
#include "features/defence/DefenceClass.h"
#include "features/defence/DefenceData.h"
#include "features/defence/windows/EventParts.h"
#include "features/ranks/RankRecords.h"
#include "features/store/VIPManager.h"
#include "features/store/VipFunctions.h"
#include "features/tutorial/TUTORIAL.h"
#include "launcher/operator/TalkingDataManager.h"
#include "platform/display/InputEvents.h"
#include "platform/foundation/Random.h"
#include "platform/text/TextField.h"
#include "ui/Layers.h"
#include "ui/controls/HudSheet.h"

using namespace platform;

namespace {

// Looks up the row of the coming wave: nowWave counts the waves already passed, so after 4 of them
// the row numbered 5 is read. A wave without a row gives 0, and so does a difficulty outside 1 to
// 3, which leaves the attackers with bonuses of zero.
double getAloneValue() {
    const auto* row = rowNumbered(DefenceData::tables().waveCoefficientList, &DefenceCoefficientData::waveNum,
                                  DefenceData::nowWave + 1);
    return row ? row->at(DefenceData::selectDif) : 0;
}

/// Aircraft get none.
void addBonusRows(Side side, const std::vector<defence::BonusRow>& rows) {
    // Passed on as the unit type, so that a bonus covers its whole group.
    constexpr int everyType = 0;
    for (const defence::BonusRow& row : rows) {
        for (const int group : {UnitTypes::GROUP_FOOT, UnitTypes::GROUP_VEHICLE})
            MilitaryRankManager::addNPCInDefenceBuf(side, row.ability, group, everyType, row.addition,
                                                    row.perTenThousand);
    }
}

// Put together anew on each call, so the price and the terms follow the count of used
// reinforcements and the VIP level of the moment.
defence::Reinforcements todaysReinforcements() {
    return {.used = DefenceData::strategy, .extra = VIPManager::getInstance().privileges().defence_extra_count};
}

std::string termsOfReinforcement() {
    const defence::Reinforcements today = todaysReinforcements();
    // With 2 extra and 1 used, 1 + 2 - 1 = 2 are still free and a free text is shown. With 3 used
    // none is left, and the price takes its place.
    if (today.freeLeft() <= 0)
        return std::to_string(DefenceManager::jinnangCost()) + " " + Locales::Get("ui_xunzhang");
    if (GlobalReference::isVipFuncOn)
        return Locales::Get("defence_mianfei_VIP", positional(today.freeLeft(), VIPManager::getInstance().VIPLevel()));
    return Locales::Get("defence_mianfei", positional(today.freeLeft()));
}

// Only asks for a reinforcement: the price decides between the free request and the paid one, and
// the latter goes out only if the credits cover it. The units themselves are spawned in
// jinnangAct.
void useJinnang() {
    SOUNDS::Play("music_yuanjun");
    const int price = DefenceManager::jinnangCost();
    if (price == 0)
        return DefenceClass::requestDefenceActive(DefenceProtocol::DEFENCE_USE_STRATEGY);
    if (!creditsCover(price))
        return;
    DefenceClass::requestDefenceActive(DefenceProtocol::DEFENCE_BUY_STRATEGY);
    TalkingDataManager::getInstance().setPay("防守锦囊", 1, price);
}

} // namespace

// ---- Bonuses ----

void DefenceManager::addArmyProperty() {
    // The defenders' rows come from the bonuses gathered, the attackers' from the coefficient of
    // the wave. They stay in MilitaryRankManager until hideBUFFPanel clears them.
    addBonusRows(Side::Defender, defence::rowsOfDefenders(DefenceData::addBuffObj));
    addBonusRows(Side::Attacker, defence::rowsOfAttackers(getAloneValue()));
}

void DefenceManager::showBUFFPanel() {
    _supportSheet = &GLOBAL::_layerUI->add<HudSheet>("defenceSupport");
    showBonusTotals(_supportSheet->get<Sprite>("bonuses"));
}

// Ends the bonuses as well as the panel, so addArmyProperty has to run again before the next fight
// that needs them. The handle is emptied first, and from then on the reinforcement methods find no
// sheet and leave the icon alone.
void DefenceManager::hideBUFFPanel() {
    MilitaryRankManager::clearDefenceBuf();
    dismiss(std::exchange(_supportSheet, {}).get());
}

// ---- Reinforcements ----

void DefenceManager::showJinnang() {
    if (!_supportSheet)
        return;
    DisplayObject& icon = _supportSheet->get("jinnang");
    icon.setVisible(true);
    icon.addEventListener(MouseEvent::click, &_battle, [] { useJinnang(); });
    updateJinnang();
}

void DefenceManager::hideJinnang() {
    if (_supportSheet)
        _supportSheet->get("jinnang").setVisible(false);
}

int DefenceManager::jinnangCost() {
    return todaysReinforcements().price();
}

void DefenceManager::updateJinnang() {
    if (_supportSheet)
        _supportSheet->get<TextField>("jinnang.terms").setText(termsOfReinforcement());
}

// Brings the reinforcement of this wave onto the map. The terms are refreshed ahead of the early
// return, so they are right even when no fight is running or the wave has no reinforcement.
void DefenceManager::jinnangAct() {
    constexpr double roomForEach = 15;
    constexpr Point viewOfArrival{0, -128};
    updateJinnang();
    const WaveNode* reinforcement = DefenceData::tables().waves.reinforcement(DefenceData::nowWave);
    if (!isStart || !reinforcement)
        return;

    if (!reinforcement->name.empty())
        TUTORIAL::showSay("<font color='#ffff00'>" + Locales::Get(reinforcement->name) + "</font>");
    for (const ArmyGroup& group : reinforcement->army) {
        const int count = group.drawCount(Random::shared());
        // The room grows with the number drawn, so a group of 4 gets a size of 60.
        WMATTACK::SpawnB({.size = count * roomForEach,
                          .type = group.type,
                          .count = count,
                          .side = Side::Defender,
                          .flag = Unit::FLAG_JINNANG});
    }
    MAP::FocusTo(viewOfArrival, {.target = Glide::MapPointToCentre});
}
