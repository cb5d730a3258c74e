/*
 * Runs the training queue of one producer: cards of the trainable units, the slots of the queue
 * and the housing bar. Opening lays the cards out once and connects the buttons; after that
 * PRODUCTION::changed brings everything up to date through update. Taps send requests about the
 * building and do not touch the queue themselves, so the window shows whatever the producer holds.
 * The producer is a weak reference that is tested before use, and during the tutorial most taps do
 * nothing.
 */
#include "battle/army/windows/Wnd_Zaobing.h"

#include "base/QUESTS.h"
#include "battle/army/PRODUCTION.h"
#include "battle/army/windows/QueueOrders.h"
#include "battle/army/windows/UnitParts.h"
#include "battle/army/windows/Wnd_UnitInfo.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/UnitsStats.h"
#include "buildings/BuildingExchanges.h"
#include "buildings/kinds/BuildingProducer.h"
#include "core/global/Formats.h"
#include "core/global/TutorialProgress.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "features/tutorial/ArrowTarget.h"
#include "platform/layout/Controls.h"
#include "ui/TextManager.h"
#include "ui/WindowManager.h"
#include "ui/controls/PagedStrip.h"

using namespace platform;

namespace {

// Slot 0 is the unit in production; from 1 on they are the waiting ones.
std::string slotName(int slot) {
    return "mcUnit" + std::to_string(slot);
}

/// A unit type of 0 empties it.
void showSlot(MovieClip& slot, int unitType, const std::string& caption) {
    for (const char* name : {"icon", "count_tf", "delete_bt"})
        slot.get(name).setVisible(unitType != 0);
    // An emptied slot skips the portrait, since there is no type 0 to draw.
    if (unitType != 0)
        showPortrait(slot.get<Holder>("icon"), unitType);
    slot.get<TextField>("count_tf").setText(caption);
}

} // namespace

Wnd_Zaobing::Wnd_Zaobing()
    : Wnd_Base({.windowClassName = "NEW_BINGYING_WINDOW"}),
      _cards(PagedStrip::Init(part("zhezhao"), {.snap = PagedStrip::Snap::Card, .turnsAfter = 20})) {}

void Wnd_Zaobing::excuteBeforeOpen() {
    m_building = arguments<Weak<BuildingProducer>>();
    // Layout and handlers below need the producer, so this has to come first.
    if (!m_building)
        return closeWindow();
    field("title_tf").setText(m_building->name());
    layOutCards();

    onClick("closeBtn", &Wnd_Zaobing::closeByPlayer);
    onClick("finish.completeButton", &Wnd_Zaobing::finishQueue);
    // The bound is inclusive because slot 0 comes on top of the waiting slots.
    for (int slot = 0; slot <= production::waitingSlots; ++slot)
        onClick(slotName(slot) + ".delete_bt", [this, slot] { QueueRemove(slot); });
    addTargetEvent(PRODUCTION::events, PRODUCTION::changed, &Wnd_Zaobing::update);
    // The first drawing is done by hand, so the window need not wait for the next event.
    update();
}

// ---- What it shows ----

void Wnd_Zaobing::layOutCards() {
    m_unitArray = Units::listed(Units::Group(m_building->_unitGroup));
    // Types that are not trained, such as special ones, get no card.
    std::erase_if(m_unitArray, [](const auto* unit) { return unit->availability != Availability::Trained; });
    // The callbacks index into m_unitArray, so it is filtered before they are set and left alone
    // afterwards.
    _cards.setCards({.symbol = "UNIT_ICON_NEW_BUILDING_WINDOW",
                     .count = int(m_unitArray.size()),
                     .gap = {8, 8},
                     .fill = [this](MovieClip& card, int index) { fillCard(card, *m_unitArray[index]); },
                     .connect = [this](MovieClip& card, int index) { connectCard(card, *m_unitArray[index]); }});
    // During the tutorial the strip stays still and the pager is hidden, so the first card, where
    // the arrow points, cannot slide away.
    _cards.setScrollable(TUTORIAL::_completed);
    _cards.turnWith(part<Button>("pager.prevBtn"), part<Button>("pager.nextBtn"));
    part("pager").setVisible(_cards.totalPage() > 1 && TUTORIAL::_completed);

    // A list that does not fill the opening stands in its middle.
    const DisplayObject& last = *_cards.getItemByIndex(_cards.itemsCount() - 1);
    // Half of the free width is added: an opening of 600 whose last card starts at 390 and is 110
    // wide has 100 free and moves by 50. A longer list gives a negative rest, which counts as 0.
    // The shift builds on the present position, so this method must run once per opening.
    _cards.setX(_cards.x() + std::max(0.0, _cards.width() - last.x() - last.width()) / 2);
}

void Wnd_Zaobing::update() {
    // The producer can vanish while the window is open.
    if (!m_building)
        return closeWindow();
    showHousing();
    RenderQueue();
    _cards.refresh();
    if (!TUTORIAL::_completed)
        guideNewcomer();
}

void Wnd_Zaobing::fillCard(MovieClip& card, const Obj_unitData& unit) const {
    card.get<TextField>("name_tf").setText(unit.name);
    showPortrait(card.get<Holder>("icon.picture"), unit.id);

    const MetalAndOil price = priceOfUnit(unit.id);
    TextManager::setResource(card.get<TextField>("gold_tf"), TextManager::Kind::Metal, price.r1);
    TextManager::setResource(card.get<TextField>("oil_tf"), TextManager::Kind::Oil, price.r2);

    const int owned = ownedUnits(unit.id);
    // A card may be filled when the producer is gone, and then counts nothing as queued.
    const int queued = m_building ? queuedUnits(*m_building, unit.id) : 0;
    // With 4 owned and 3 queued the card shows 4 as a share of 7; with an empty queue it shows the
    // plain 4.
    card.get<TextField>("count_tf")
        .setText(queued > 0 ? GLOBAL::FormatShare(owned, owned + queued) : GLOBAL::FormatNumber(owned));
}

void Wnd_Zaobing::connectCard(MovieClip& card, const Obj_unitData& unit) {
    // Makes a handler for a given scale. The inner lambda copies the pointer and the scale,
    // because it runs long after this method has returned.
    const auto scalePortrait = [this, portrait = &card.get("icon")](double scale) {
        return [=, this] { Tween::to(this, portrait, 0.1s).scale(scale); };
    };
    addTargetEvent(card.get("icon"), MouseEvent::mouseDown, scalePortrait(0.95));
    addTargetEvent(card.get("icon"), MouseEvent::mouseUp, scalePortrait(1));
    // Leaving the icon while pressing restores it too; otherwise it could stay small when the
    // release happens elsewhere.
    addTargetEvent(card.get("icon"), MouseEvent::rollOut, scalePortrait(1));
    // The reference is to the unit data that m_unitArray points at, not to anything local, so the
    // handlers may keep it.
    addTargetEvent(card.get("icon"), MouseEvent::click, [this, &unit] { QueueAdd(unit); });
    addTargetEvent(card.get("info"), MouseEvent::click, [this, &unit] { showUnit(unit.id); });
}

void Wnd_Zaobing::showHousing() {
    // The queued housing includes other producers of the same _class, so the bar can move without
    // a change in this queue.
    const HousingFigures housing = housingFor(*m_building);
    const TextValues figures = positional(GLOBAL::FormatNumber(housing.used + housing.queued) + " / " +
                                          GLOBAL::FormatNumber(housing.capacity));
    field("peopleTotleMc.peopleTotle_tf")
        .setText(Locales::Get(m_building->_unitGroup == Units::GROUP_AIR ? "airfield_cap_label" : "others_cap_label",
                              figures));
    fillBar(part("peopleTotleMc.process1_bar"), housing.used, housing.capacity);
    // The second fill contains the first. With 120 used, 30 queued and a capacity of 200 they
    // stand at 0.6 and 0.75, and the difference is what the queues will take.
    fillBar(part("peopleTotleMc.process2_bar"), housing.used + housing.queued, housing.capacity);
}

void Wnd_Zaobing::RenderQueue() {
    const std::vector<QueuedUnits>& queue = m_building->_monsterQueue;
    for (int slot = 1; slot <= production::waitingSlots; ++slot) {
        // Slot 1 shows the queue's element 0. Slots beyond the end get a default QueuedUnits
        // instead of a read past the vector.
        const QueuedUnits waiting = slot <= std::ssize(queue) ? queue[slot - 1] : QueuedUnits{};
        showSlot(part<MovieClip>(slotName(slot)), waiting.type, std::to_string(waiting.count));
    }
    showUnitInProduction();
}

void Wnd_Zaobing::showUnitInProduction() {
    // 0 means that nothing is in production, and unit then stays null.
    const Obj_unitData* unit = m_building->_inProduction != 0 ? Units::dataOf(m_building->_inProduction) : nullptr;
    const int left = m_building->_countdownProduce;
    // A unit whose countdown is not above 0 is shown as waiting instead of with a time.
    showSlot(part<MovieClip>(slotName(0)), unit ? unit->id : 0,
             left > 0 ? GLOBAL::ToTime(left, {.brief = true}) : Locales::Get("hat_status_waiting"));
    // The pointer serves as the condition: name, progress and finish button appear just while
    // there is a unit.
    for (const char* name : {"mcUnit0.name_tf", "mcUnit0.process", "finish"})
        part(name).setVisible(unit);
    if (!unit)
        return;
    field("mcUnit0.name_tf").setText(unit->name);
    // With 15 of 60 seconds left the bar stands at 0.75. The floor of 1 avoids a division by zero.
    part<Bar>("mcUnit0.process").setValue(1 - double(left) / std::max(1, m_building->productionSeconds(unit->id)));
    field("finish.needCredit_tf").setText(creditsText(m_building->CostToFinishQueue()));
}

/// First the rifleman's card is all that can be tapped, then the button that finishes the queue.
void Wnd_Zaobing::guideNewcomer() {
    const bool isQueueing = TUTORIAL::isWithin(TutorialStage::openBarracks, TutorialStage::queueRiflemen);
    DisplayObject& finishButton = part("finish.completeButton");
    // The finish button is dead while riflemen are to be queued, so the steps cannot be taken out
    // of order.
    finishButton.setMouseEnabled(!isQueueing);
    GLOBAL::tutorialArrowTarget = isQueueing ? _cards.getItemByIndex(0) : &finishButton;
    // Once this stage finds no waiting units, the window has done its part and closes.
    if (TUTORIAL::isAt(TutorialStage::finishQueue) && m_building->_monsterQueue.empty())
        closeWindow();
}

// ---- What is tapped ----

void Wnd_Zaobing::QueueAdd(const Obj_unitData& unit) {
    // During the tutorial the rifleman alone can be queued, and just at the stage that asks for
    // him.
    const bool isAskedFor = unit.id == Units::UNIT_FOOT_RIFLE && TUTORIAL::isAt(TutorialStage::queueRiflemen);
    if (!m_building || !(TUTORIAL::_completed || isAskedFor))
        return;
    // The rules are asked at the tap, as stock and housing may have changed since the cards were
    // drawn.
    if (const production::Refusal refusal = whyNotQueue(*m_building, unit); refusal != production::Refusal::None)
        return explainRefusal(refusal, unit);

    // This only sends the order; the slots change when the producer's queue does.
    CommunicateWatcher::requestBuildingModify(CommunicateTypeList::BUILDINGMODIFY_ADD_QUEUE, m_building.get(),
                                              {.armyType = unit.id});
    SOUNDS::Play("ui_click");
    // Units queued in the tutorial do not count for the quests, neither in the total nor per type.
    if (TUTORIAL::_completed) {
        QUESTS::Increment("built");
        QUESTS::Increment("built" + std::to_string(unit.id));
    }
}

void Wnd_Zaobing::QueueRemove(int slot) {
    // The queue may have become shorter than the slot that was tapped. Slot 0 passes this test
    // even with nothing waiting.
    if (!m_building || !TUTORIAL::_completed || slot > std::ssize(m_building->_monsterQueue))
        return;
    // The request names a unit type and not a slot: slot 2 sends the type of element 1, and slot 0
    // sends 0 for the unit in production.
    CommunicateWatcher::requestBuildingModify(CommunicateTypeList::BUILDINGMODIFY_DEL_QUEUE, m_building.get(),
                                              {.armyType = slot > 0 ? m_building->_monsterQueue[slot - 1].type : 0});
    SOUNDS::Play("ui_click");
}

void Wnd_Zaobing::finishQueue() {
    if (!m_building)
        return;
    // Time and price are read from the producer at the tap, not from the text on the button, which
    // may be up to an event old.
    CommunicateWatcher::requestBuildingModify(
        CommunicateTypeList::BUILDINGMODIFY_ADD_ARMY_ACC_COSTCREDIT, m_building.get(),
        {.time = m_building->getRemainingQueueTime(), .credit = m_building->CostToFinishQueue()},
        {.owner = this, .accepted = [this] { update(); }});
    // A newcomer's window closes at once, without waiting for the answer; otherwise it stays and
    // is redrawn on acceptance.
    if (!TUTORIAL::_completed)
        closeWindow();
}

void Wnd_Zaobing::showUnit(int unitType) {
    // The producer is passed on as the weak reference, and the other window tests it again for
    // itself.
    if (TUTORIAL::_completed)
        WindowManager::getInstance().openWindow(WindowManager::UnitInfoWindow, UnitInfoArguments{unitType, m_building});
}
