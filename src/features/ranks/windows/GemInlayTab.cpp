/*
 * Shows the gems mounted in one slot at a time and lets the player mount or take off gems through
 * a pool of loose ones. The server's answers fill _pools, while the mounted gems are read from
 * JewelSystemManager each time a slot is shown. Choosing a tag sets _slot and opening a socket
 * sets _socket; the later requests to mount or unmount are built from these two and the grid's
 * choice. A result from the server refreshes the pools and the slot and closes the pool.
 */
#include "features/ranks/windows/GemInlayTab.h"

#include "battle/units/UnitIcon.h"
#include "buildings/Buildings.h"
#include "core/global/Player.h"
#include "core/global/TutorialProgress.h"
#include "core/text/Locales.h"
#include "features/ranks/GemExchanges.h"
#include "features/ranks/JewelSystemManager.h"
#include "platform/layout/Controls.h"
#include "ranks.pb.h"
#include "ui/TextTipManager.h"
#include "ui/controls/RemotePicture.h"

using namespace platform;

namespace {

std::string nameOf(const GemSlot& slot) {
    // The text keys count from 0, so slot number 1 reads "jewelMakeUp_0".
    return Locales::Get("jewelMakeUp_" + std::to_string(slot.number - 1));
}

std::string pictureOf(const GemSlot& slot) {
    // A slot for a tower shows that tower. Otherwise one unit stands for the whole group, and a
    // group that is neither foot nor air gets the tank.
    if (slot.tower != BuildingType::None)
        return Buildings::pictureOf(slot.tower);
    return UnitIcon::pictureOf(slot.group == UnitTypes::GROUP_FOOT  ? UnitTypes::UNIT_FOOT_RIFLE
                               : slot.group == UnitTypes::GROUP_AIR ? UnitTypes::UNIT_AIR_PLANE2
                                                                    : UnitTypes::UNIT_VEHICLE_TANK1);
}

std::string bonusLineOf(Gem gem) {
    const int bonus = JewelSystemManager::bonusOf(gem);
    if (gem.type == GemType::Range)
        return Locales::Get("jewelInlayAcctRange", positional(bonus));
    // Attack and health bonuses are held in hundredths, so 250 is shown as 2.5. A range bonus is
    // shown as it is.
    return Locales::Get(gem.type == GemType::Attack ? "jewelInlayDPS" : "jewelInlayHP", positional(bonus / 100.0));
}

Sprite& socketOf(Sprite& page, GemType type) {
    return page.get<Sprite>("socket" + std::to_string(static_cast<int>(type)));
}

} // namespace

GemInlayTab::GemInlayTab(Sprite& page)
    : _page(page), _tags(SettlingList::Init(page.get("slots"))),
      _grid(page.get<Sprite>("pool.grid"), [this](const GemEntry& entry) { describe(&entry); }) {
    const auto fill = [this](MovieClip& tag, int index) {
        tag.get<TextField>("name").setText(nameOf(gemSlots[index]));
        RemotePicture::show(tag.get<Holder>("picture"), pictureOf(gemSlots[index]));
        // The mark goes by the address of the slot, not its number, so _slot must point into
        // gemSlots for a tag to be marked.
        tag.get("mark").setVisible(_slot == &gemSlots[index]);
    };
    const auto connect = [this](MovieClip& tag, int index) {
        tag.addEventListener(MouseEvent::click, this, [this, index] { showSlot(gemSlots[index]); });
    };
    _tags.setScrollable(TUTORIAL::_completed);
    _tags.setCards({.symbol = "gemSlotTag", .count = gemSlotCount, .gap = {0, 4}, .fill = fill, .connect = connect});

    for (const GemType type : gemTypes)
        socketOf(page, type).addEventListener(MouseEvent::click, this, [this, type] { openPool(type); });
    page.get("pool.closeBtn").addEventListener(MouseEvent::click, this, &GemInlayTab::closePool);
    page.get("pool.mountBtn").addEventListener(MouseEvent::click, this, &GemInlayTab::onMount);
    page.get("pool.unmountBtn").addEventListener(MouseEvent::click, this, [this] {
        // Slot and socket are read at the time of the click, so the request concerns whatever was
        // opened last.
        CommunicateWatcher::requestUnmount(_slot->number, _socket);
    });
}

void GemInlayTab::enter() {
    closePool();
    CommunicateWatcher::requestGemOp(GemOperation::OpenInlay);
}

void GemInlayTab::inlayPanelDetail(const wire::GemOp_OpenMountUI& view) {
    // The mounted gems must be stored before showSlot reads them back. Without them in the
    // message, the data already held stays in use.
    if (view.has_mount())
        JewelSystemManager::setJewelInlayData(BASE::home, view.mount());
    setPools(view.unmount());
    showSlot(gemSlots[0]);
}

void GemInlayTab::inlayResult(const wire::GemOp_Mount& result) {
    // An answer for an unknown slot changes nothing, and the pool stays as it is.
    const GemSlot* slot = findGemSlot(result.mounttype());
    if (!slot)
        return;
    setPools(result.unmount());
    // The mounted gems are not taken from this result here. showSlot reads them from
    // JewelSystemManager, which must already hold the new state.
    showSlot(*slot);
    closePool();
}

// ---- The slot ----

void GemInlayTab::showSlot(const GemSlot& slot) {
    // The address is kept, so the slot passed in must outlive the page's use of it. It is set
    // before the refresh, which moves the mark by comparing with it.
    _slot = &slot;
    _tags.refresh();
    _page.get<TextField>("heading").setHtmlText(
        Locales::Get("jewelInlayInfo", positional(Locales::Get("jewelMakeUpAny") + nameOf(slot))));
    RemotePicture::show(_page.get<Holder>("bearer"), pictureOf(slot));

    for (const GemType type : gemTypes) {
        // Level 0 means that nothing is mounted in this socket. The bonus line is written even
        // then, from a gem of level 0.
        const Gem gem{type, levelMounted(gemsOn(JewelSystemManager::getJewelInlayData(BASE::home), slot), type)};
        const bool isSet = gem.level > 0;
        Sprite& socket = socketOf(_page, type);
        showGem(socket.get<Sprite>("gem"), isSet ? std::optional(gem) : std::nullopt);
        socket.get("vacant").setVisible(!isSet);
        socket.get<TextField>("caption").setText(isSet ? nameOf(gem) : "");
        socket.get<TextField>("bonus").setHtmlText(bonusLineOf(gem));
    }
}

// ---- The loose gems for one socket ----

void GemInlayTab::setPools(const wire::GemOp_UnMountGemDetail& loose) {
    // The entries below are appended, so old ones left in place would show up twice.
    _pools.clear();
    for (const auto& [type, counts] :
         {std::pair(GemType::Attack, &loose.atk()), {GemType::Health, &loose.hp()}, {GemType::Range, &loose.range()}}) {
        // The position in the list gives the level: counts of 0, 3, 1 mean no gem of level 1,
        // three of level 2 and one of level 3. Zeros are entered too and dropped by the grid.
        for (int level = 1; const int count : *counts)
            _pools[type].push_back({{type, level++}, count});
    }
}

void GemInlayTab::openPool(GemType socket) {
    _socket = socket;
    // The grid gets a copy. A type without a pool yet gains an empty one through the subscript,
    // and the grid then shows its empty state.
    _grid.show(_pools[socket]);
    // Showing new entries drops the choice without a callback, so the description of the former
    // gem is cleared here.
    describe(nullptr);
    _page.get<TextField>("pool.title").setText(nameOf(socket));
    _page.get("pool").setVisible(true);
}

void GemInlayTab::closePool() {
    _page.get("pool").setVisible(false);
}

void GemInlayTab::describe(const GemEntry* entry) {
    showGem(_page.get<Sprite>("pool.chosen"), entry ? std::optional(entry->gem) : std::nullopt);
    _page.get<TextField>("pool.chosenName").setText(entry ? nameOf(entry->gem) : "");
    _page.get<TextField>("pool.chosenBonus").setHtmlText(entry ? bonusLineOf(entry->gem) : "");
}

void GemInlayTab::onMount() {
    // The request names no socket: the grid holds only gems of the open socket's type, so the gem
    // tells it.
    if (const GemEntry* entry = _grid.chosen())
        CommunicateWatcher::requestMount(_slot->number, entry->gem);
    else
        TextTipManager::getInstance().addTip(Locales::Get("jewelOperr_13"));
}
