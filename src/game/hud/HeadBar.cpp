/*
 * Fills the plate for the base on screen from global state, and itself remembers just the points
 * last drawn and the last level shown at home. `Setup` picks the parts for the mode and forgets
 * the drawn points, so that another base is drawn in full even if its points happen to be equal.
 * From then on `Update` refreshes the population and the level, while `SetPoints` redraws names,
 * badges, guild lines and the experience bar when the points have changed. `showStanding` redraws
 * names and badges without that test.
 */
#include "game/hud/HeadBar.h"

#include "base/yard/Housing.h"
#include "base/yard/Loading.h"
#include "base/yard/PlayerLevel.h"
#include "battle/attacks/AttackKind.h"
#include "buildings/BuildingBase.h"
#include "core/functions/FieldTexts.h"
#include "core/global/Formats.h"
#include "core/global/Modes.h"
#include "core/global/SingleBuildings.h"
#include "features/guild/GuildAttack.h"
#include "features/ranks/RankRecords.h"
#include "features/social/Velmar.h"
#include "features/store/ItemNames.h"
#include "features/store/VIPManager.h"
#include "features/store/VipFunctions.h"
#include "features/weapons/FightPointSystem.h"
#include "features/world/RankListManager.h"
#include "game/hud/HudButtons.h"
#include "launcher/GMainLoader.h"
#include "launcher/operator/TongjiEvent.h"
#include "platform/layout/Controls.h"
#include "ui/ToolTips.h"
#include "ui/WindowManager.h"
#include "ui/controls/Gauge.h"

using namespace platform;

namespace {

constexpr std::pair<int, TongjiEvent::Type> levelMilestones[] = {
    {10, TongjiEvent::tapjoyLevelToTen},
    {25, TongjiEvent::tapjoyLevelToTwentyFive},
};

// Counts a single step onto the milestone: 9 to 10 sends the first event, while 8 to 11 sends
// none. Nor does 0 to 10, which is what the first showing of a level 10 base looks like.
void reportMilestones(int before, int now) {
    for (const auto& [level, event] : levelMilestones)
        if (before == level - 1 && now == level && GLOBAL::_mainLoader)
            GLOBAL::_mainLoader->dispatchEvent(event, TongjiEvent());
}

std::string nameOfBase() {
    if (!GlobalReference::isGuildAttack())
        return BASE::BaseNameWithRank();
    return BASE::_baseName + Locales::joint("") +
           GlobalFunction::getGuildRankNameByLevel(GlobalReference::guildEnemyInfo.position);
}

void showPeopleTip(const DisplayObject& population) {
    // Without a town hall, or with one at level 0, the housing share is 0 and the total is what
    // rank and VIP add.
    const BuildingBase* centre = GLOBAL::_bTownhall.get();
    const int housing = centre && centre->_lvl > 0 ? centre->_buildingProps.storage.at(centre->_lvl) : 0;
    const int forRank = MilitaryRankManager::getCapacityBuf(CapacityKind::Ground);
    const int forVip = VIPManager::getInstance().getCapacityBuf(CapacityKind::Ground);
    const std::string tip =
        Locales::Get("ui_peopleTip", positional(housing + forRank + forVip, housing, forRank, forVip));
    GLOBAL::ShowToolTips(&population, tip, {.html = true, .fitWidth = true});
    Clock::after(2s, &population, [] { GLOBAL::RemoveToolTips(Fade::No); });
}

void onTapAtHome(DisplayObject& button, Action action) {
    // Home is checked at the tap and not when the button is connected, since the buttons stay
    // while the bases change.
    onTapAfterTutorial(button, [action = std::move(action)] {
        if (isHome())
            action();
    });
}

} // namespace

HeadBar::HeadBar(Sprite& artwork) : _artwork(artwork) {
    onTapAtHome(artwork.get("VIPMC"), opens(WindowManager::QVVipClub));
    onTapAtHome(artwork.get("fightPointMC"), [] { RankListManager::getInstance().onRankListIconClick(); });
    DisplayObject& population = artwork.get("pop");
    population.addEventListener(MouseEvent::click, &population, [&population](MouseEvent& tap) {
        // Keeps the tap from travelling on to the parents of the population field.
        tap.stopPropagation();
        showPeopleTip(population);
    });
}

void HeadBar::Setup() {
    _artwork.get("pop").setVisible(isHome());
    _artwork.get("fightPointMC").setVisible(isHome());
    updateVIPLevel();
    updateName();
}

void HeadBar::Update() {
    if (isHome())
        showPopulation();
    SetPoints(BASE::levelNow());
}

void HeadBar::showStanding() {
    updateRankName();
    updateFightPoint();
    updateVelmarIcon();
    updateVIPLevel();
}

void HeadBar::updateRankName() {
    field("nameTf").setText(nameOfBase());
}

void HeadBar::updateFightPoint() {
    if (isHome())
        field("fightPointMC.txt").setText(GLOBAL::FormatNumber(FightPointSystem::getMyFightPoint()));
}

void HeadBar::updateVelmarIcon() {
    Velmar::getInstance().setVelmarIcon(_artwork.get<MovieClip>("velmarIcon"));
}

void HeadBar::updateName() {
    _points.reset();
    if (!isHome())
        SetPoints(BASE::levelNow());
}

void HeadBar::updateVIPLevel() {
    _artwork.get("VIPMC").setVisible(isHome() && GlobalReference::isVipFuncOn);
    GlobalFunction::setTextByKey(&field("VIPMC.VIPLevelTF"), "hud_vip_level", GlobalReference::vipLv);
}

void HeadBar::SetPoints(const LevelRecord& standing) {
    // The level is stored at home alone. After a visit to a level 30 base the stored 9 is still
    // there, so coming home to level 10 counts as 9 to 10.
    if (isHome())
        reportMilestones(std::exchange(_ownLevel, standing.level), standing.level);
    field("levelTf").setText(std::to_string(standing.level));
    // `exchange` stores the new points and hands back the old ones. An empty `_points` equals no
    // number, so after `updateName` even 0 points are drawn.
    if (std::exchange(_points, standing.points) == standing.points)
        return;
    showStanding();
    showGuildWarLines();
    // The bar shows progress within the level: between limits of 1000 and 2000, 1500 points fill
    // 500 of 1000.
    fillBar(_artwork.get<Bar>("expBar"), standing.points - standing.lower, standing.upper - standing.lower, 0.6);
}

void HeadBar::showGuildWarLines() {
    TextField &honour = field("txt_honor"), &guild = field("txt_guild");
    // Set in both directions, because the same two fields serve the next base, which may lie
    // outside a guild attack.
    honour.setVisible(GlobalReference::isGuildAttack());
    guild.setVisible(GlobalReference::isGuildAttack());
    if (!GlobalReference::isGuildAttack())
        return;
    const GuildEnemyInfo& enemy = GlobalReference::guildEnemyInfo;
    GlobalFunction::setTextByKey(&honour, "qv_guild_honor2", enemy.honor);
    guild.setHtmlText(Locales::Get("qv_guild_belong_to", positional(enemy.guildlv, PlayerName{enemy.guildname})));
}

void HeadBar::showPopulation() {
    const int used = BASE::GetHousingUsed();
    field("pop.popNum").setText(GLOBAL::FormatNumber(used));
    fillBar(_artwork.get<Bar>("pop.popBar"), used, BASE::GetHousingCapacity());
}

TextField& HeadBar::field(std::string_view path) const {
    return _artwork.get<TextField>(path);
}
