/*
 * Fills a building's own store in cycles, hands it over when the player collects, and shows when
 * it is full or short of power. Tick lowers the countdown, Produce adds a batch and
 * StartProduction opens the next cycle or stops at a full store. Collecting takes two steps:
 * sendBank only sends the request, and Bank sets the new store, funds the base and restarts
 * production. Update then picks the icon and runs or stops the animation.
 */
#include "buildings/kinds/BuildingResource.h"

#include "base/QUESTS.h"
#include "base/yard/CatchUp.h"
#include "base/yard/PlayerLevel.h"
#include "base/yard/Stock.h"
#include "base/yard/Switching.h"
#include "buildings/BuildingExchanges.h"
#include "core/functions/Calendar.h"
#include "core/global/Formats.h"
#include "core/global/GameClock.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "core/global/Wealth.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "display/MapCamera.h"
#include "features/store/Boosts.h"
#include "features/weapons/SignetSystem.h"
#include "platform/display/Sprite.h"
#include "platform/foundation/Numbers.h"
#include "platform/scene/FrameAnimation.h"
#include "platform/text/TextField.h"
#include "platform/time/Tween.h"
#include "ui/Layers.h"
#include "ui/ScaleManager.h"
#include "ui/TextTipManager.h"

using namespace platform;

namespace {

constexpr Size bankTextSize{200, 44};
constexpr double bankTextRise = 25;

// A stock exactly at its maximum is full. Anything but metal is measured against r2max.
bool isStockFull(Resource resource) {
    const Resources& stock = BASE::_resources;
    return amountOf(stock, resource) >= (resource == Resource::Metal ? stock.r1max : stock.r2max);
}

/// "+1,200", and under it how much of that the signets have added.
std::string gainText(const BuildingResource& building, std::int64_t amount) {
    const double bonus = SignetSystem::calcuEmblemInUse(
        BASE::_baseID, SignetSystem::getPostionByBuildType(numberOf(building._type)),
        building.resource() == Resource::Metal ? SignetSystem::ABILITY_ADDMETAL : SignetSystem::ABILITY_ADDOIL, 0);
    // The amount already includes the bonus, so it is taken out first: 1000 with a bonus of 0.25
    // is 800 plain and 200 from signets. A share below 1 is cut to 0 and gets no line.
    const std::int64_t ofSignets = wholePart(double(amount) / (1 + bonus) * bonus);
    const std::string gain = "+" + GLOBAL::FormatNumber(double(amount));
    return ofSignets > 0 ? gain + "\n" + Locales::Get("signetAddResource", positional(ofSignets)) : gain;
}

} // namespace

// The icons keep a reference to the node behind _mc, which the base class has made by then, so
// that node must outlive them.
BuildingResource::BuildingResource(BuildingType type)
    : BuildingBase(type), _spriteAlert(*_mc, "full_icon"), _spritePower(*_mc, "icon_powerlow_small") {}

void BuildingResource::readRecord(const BuildingRecord& record) {
    _stored = record.st;
    _producing = record.pr;
    _countdownProduce = record.cP;
}

void BuildingResource::writeRecord(BuildingRecord& record) const {
    record.st = _stored;
    record.pr = _producing;
    // The last step of a cycle can take the countdown below zero, which is not saved.
    record.cP = std::max(_countdownProduce, 0);
}

// ---- Production ----

void BuildingResource::Tick() {
    BuildingBase::Tick();
    if (isUnderWork() || !isSound())
        return;
    // This is its last tick of the catch-up, and stands for all the seconds that are left.
    if (GLOBAL::_catchup && !_repairing)
        _stored = BuildingRules::storedAfter(_buildingProps, _lvl, _stored, BASE::_currentTime - GLOBAL::Timestamp(),
                                             multiplier());

    // A stopped building tries again on each tick, so it picks up by itself once there is room.
    // The new cycle is not shortened by this tick.
    if (!_producing)
        return StartProduction();
    _countdownProduce -= BuildingRules::cycleStep(BASE::_powerProductivity);
    if (_countdownProduce <= 0)
        Produce();
}

// A full store ends production instead of starting a cycle. Without hit points nothing changes,
// not even _producing.
void BuildingResource::StartProduction() {
    if (_hp <= 0)
        return;
    _producing = _stored < capacity();
    if (_producing)
        _countdownProduce = BuildingRules::cycleLength(_buildingProps, _lvl);
}

// What does not fit is lost: 980 stored and a batch of 50 with a capacity of 1000 gives 1000.
// StartProduction runs after that, so it sees the full store and stops.
void BuildingResource::Produce() {
    _stored =
        std::min(_stored + BuildingRules::batch(_buildingProps, _lvl, multiplier(), overdriveFactor()), capacity());
    StartProduction();
}

// The second in which the overdrive ends still counts. The factor goes into batches only; the
// hourly figures and the catch-up use multiplier() without it.
int BuildingResource::overdriveFactor() {
    const bool isRunning = GLOBAL::_harvesterOverdrive >= GLOBAL::Timestamp() && GLOBAL::_harvesterOverdrivePower > 0;
    return isRunning ? GLOBAL::_harvesterOverdrivePower : 1;
}

// A cycle already running keeps its countdown, so calling this costs no progress.
void BuildingResource::resumeProduction() {
    if (!_producing)
        StartProduction();
    Update();
}

void BuildingResource::Constructed(std::int64_t credits) {
    BuildingBase::Constructed(credits);
    resumeProduction();
}

void BuildingResource::Upgraded(std::int64_t credits) {
    BuildingBase::Upgraded(credits);
    resumeProduction();
}

void BuildingResource::Repair() {
    BuildingBase::Repair();
    resumeProduction();
}

void BuildingResource::Destroyed() {
    // Empties the store while reading it, so the same goods cannot be looted twice, and does so
    // before the base class handles the destruction.
    TakeLoot(resource(), BuildingRules::harvesterLoot(std::exchange(_stored, 0)), From::OwnStore);
    BuildingBase::Destroyed();
}

// ---- Collecting ----

void BuildingResource::sendBank() {
    // The store is left alone here; it changes when Bank is given the new value.
    if (isSound())
        CommunicateWatcher::requestBuildingModify(CommunicateTypeList::BUILDINGMODIFY_TACK_RES, this,
                                                  {.time = getCollectLeftTime()});
}

void BuildingResource::Bank(MetalAndOil gains, int stored) {
    const std::int64_t amount = amountOf(gains, resource());
    // Set before resumeProduction, which would otherwise still find the old store full and not
    // start. This also happens when the gain is 0, and then only the text follows.
    _stored = stored;
    if (amount > 0) {
        BASE::PointsAdd(BuildingRules::collectPoints(BASE::Fund(resource(), amount)));
        resumeProduction();
        BASE::CalcResources();
        if (TUTORIAL::_completed)
            QUESTS::Check("singleclickbank" + std::to_string(numberOf(_type)), static_cast<int>(amount));
        SOUNDS::Play("ui_bank");
    }
    // Comes after the funding, so a collection that fills the stock to its maximum shows the
    // notice of a full stock and not the gain.
    showBankEffect(amount);
}

void BuildingResource::showBankEffect(std::int64_t amount) {
    // While _bankEffect is set, a further collection shows neither text nor tip.
    if (_bankEffect || !GLOBAL::_layerMap)
        return;
    const bool isFull = isStockFull(resource());
    const std::string text = isFull ? Locales::Get("collectResource_tip") : gainText(*this, amount);
    if (isFull)
        TextTipManager::getInstance().addTip(text);

    const auto field = std::make_shared<TextField>(
        bankTextSize, TextFormat{.size = 15,
                                 .color = resource() == Resource::Metal ? 0xffc000u : 0xffffffu,
                                 .align = Align::Center,
                                 .wordWrap = true,
                                 .outline = {0x000000, 0.8}});
    field->setText(text);
    // Shifts the 200 wide field by -100, so that the centred text stands over the holder's own
    // position.
    field->setX(-bankTextSize.width / 2);

    const auto holder = std::make_shared<Sprite>();
    holder->addChild(field);
    // The text floats over the map and must not catch presses meant for what lies under it.
    holder->setMouseEnabled(false);
    holder->setMouseChildren(false);
    GLOBAL::_layerMap->addChild(holder);
    ScaleManager::getInstance().keepShape(*holder);
    // Goes from map to stage to design coordinates, which the rise of 25 below is measured in as
    // well.
    holder->setPosition(ScaleManager::getInstance().toDesign(GMainDisplay::mapToStage(position())));
    Tween::to(holder.get(), holder, 0.6s).y(holder->y() - bankTextRise).onComplete([shown = holder.get()] {
        shown->removeFromParent();
    });
    _bankEffect = holder.get();
}

// ---- What the player sees of it ----

void BuildingResource::Update(Force force) {
    BuildingBase::Update(force);
    // Force overrides switched-off rendering, but not the catch-up.
    if ((!GLOBAL::_render && force == Force::No) || GLOBAL::_catchup)
        return;
    const bool isOurs = isHome() && isPlaced();
    // Full counts only above half the hit points: of 1000, 501 will do and 500 will not.
    const bool isFull = isOurs && !isUnderWork() && _hp > _hpMax / 2 && _stored >= capacity();
    const bool lacksPower = isOurs && _hp > 0 && BASE::_powerProductivity < 100;
    // The shortage of power wins, so the two icons are never shown together. The animation goes by
    // isFull alone and keeps playing when only power is short.
    _spriteAlert.show(isFull && !lacksPower);
    _spritePower.show(lacksPower);
    if (FrameAnimation* movie = _buildingDisplay._movie.get())
        isFull ? movie->stop() : movie->play();
}

std::string BuildingResource::Description() const {
    // Also guards the lookup of the next level below, as at() throws when there is no such entry.
    if (isAtTopLevel())
        return BuildingBase::Description();
    const int nextHourly = BuildingRules::hourlyProduction(_buildingProps, _lvl + 1, multiplier());
    return Locales::Get("bdg_resource_uprade", positional(GLOBAL::FormatNumber(GetHourlyProduction()), nextHourly,
                                                          _buildingProps.capacity.at(_lvl + 1) - capacity()));
}

// 250 stored of 1000 on a scale of 80 gives 20. The product is taken in double, so it cannot
// overflow an int, and a store above capacity stops at the scale. The capacity must not be 0.
int BuildingResource::PercentFullPixels(int scale) const {
    return std::min(wholePartInt(double(_stored) * scale / capacity()), scale);
}

int BuildingResource::GetHourlyProduction() const {
    return BuildingRules::hourlyProduction(_buildingProps, _lvl, multiplier());
}

// The time until full is first reckoned at the present multiplier(). If the buff ends sooner, the
// time after it is stretched by that factor: 1000 seconds with 400 of buff left and a multiplier
// of 1.5 gives 400 + 600 * 1.5, so 1300.
int BuildingResource::getCollectLeftTime() const {
    const int seconds =
        BuildingRules::secondsUntilFull(_buildingProps, _lvl, _stored, multiplier(), BASE::_powerProductivity);
    const std::int64_t buffEnd = resource() == Resource::Metal ? s_metalend : s_oilend;
    const double buffed = double(buffEnd - GlobalFunction::getServerSecond());
    // An end of 0 means no buff is set, and one that outlasts the filling changes nothing, so the
    // plain time stands.
    if (buffEnd == 0 || buffed >= seconds)
        return seconds;
    return wholePartInt(buffed + (seconds - buffed) * multiplier());
}
