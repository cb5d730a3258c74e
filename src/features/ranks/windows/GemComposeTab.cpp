/*
 * Shows the player's gems in a grid, previews what a batch of the chosen kind would become, and
 * sends the request to compose it. Opening the page clears it and asks the server; setData then
 * fills the grid and stores the batch size, which both the preview and the request use. A click in
 * the grid leads back to preview through the callback given to the constructor. After a
 * composition, composeJewelResul changes only the two stacks concerned.
 */
#include "features/ranks/windows/GemComposeTab.h"

#include "core/global/Formats.h"
#include "core/text/Locales.h"
#include "features/ranks/GemExchanges.h"
#include "platform/layout/Controls.h"
#include "ranks.pb.h"
#include "ui/TextTipManager.h"

using namespace platform;

namespace {

std::string colouredNameOf(Gem gem) {
    const char* colour = gem.type == GemType::Attack ? "#ffff33" : gem.type == GemType::Health ? "#33ff33" : "#6666ff";
    return "<font color='" + std::string(colour) + "'>" + nameOf(gem) + "</font>";
}

/// A new one has no gems.
GemEntry& entryFor(Gem gem, std::vector<GemEntry>& entries) {
    // The reference points into the vector, so it must be used before the next call, whose
    // emplace_back may move the entries.
    const auto entry = std::ranges::find(entries, gem, &GemEntry::gem);
    return entry == entries.end() ? entries.emplace_back(GemEntry{gem}) : *entry;
}

} // namespace

GemComposeTab::GemComposeTab(Sprite& page)
    : _page(page), _grid(page.get<Sprite>("grid"), [this](const GemEntry& entry) { preview(&entry); }) {
    page.get("composeBtn").addEventListener(MouseEvent::click, this, &GemComposeTab::onCompose);
}

void GemComposeTab::enter() {
    _grid.show({});
    // The grid does not call back when its choice is dropped, so the preview has to be cleared
    // separately.
    preview(nullptr);
    CommunicateWatcher::requestGemOp(GemOperation::OpenCompose);
}

void GemComposeTab::setData(const wire::GemOp_OpenComposeUI& view) {
    _batchSize = view.composeonetimeneedcnt();
    std::vector<GemEntry> entries;
    // The level is not read from the message but follows from the position: the first detail is
    // level 1, the second level 2. Each detail gives three entries with the same cost, and the
    // grid drops those with a count of 0.
    for (int level = 1; const wire::GemOp_GemDetail& gems : view.gemdetail()) {
        for (const auto& [type, count] : {std::pair(GemType::Attack, gems.atkcnt()),
                                          {GemType::Health, gems.hpcnt()},
                                          {GemType::Range, gems.rangecnt()}})
            entries.push_back({{type, level}, count, GemCost{gems.restype()}, gems.rescnt()});
        ++level;
    }
    _grid.show(std::move(entries));
}

void GemComposeTab::composeJewelResul(const wire::GemOp_Compose& result) {
    const wire::GemOp_AfterCompose_GemDetail& next = result.next();
    const Gem made{GemType{result.type()}, next.lv()};
    if (!made.exists())
        return;
    TextTipManager::getInstance().addTip(Locales::Get("jewelComposeSucess", positional(made.level, nameOf(made.type))));

    // The entries are changed in a copy, because the grid must sort, filter and redraw them itself
    // through update.
    std::vector<GemEntry> entries = _grid.entries();
    // The count is what remains, not what was used. If it is 0, update removes the stack.
    entryFor({made.type, result.comp().lv()}, entries).num = result.comp().cnt();
    // The whole entry is replaced, not just its count, since a stack that is new here has no cost
    // yet.
    entryFor(made, entries) = {made, next.cnt(), GemCost{next.restype()}, next.rescnt()};
    _grid.update(std::move(entries));
}

void GemComposeTab::preview(const GemEntry* entry) {
    // A null entry and a gem of the top level both give false. The top gem is still shown as
    // source, with the number held instead of the batch size, while target and cost stay empty.
    const bool canRise = entry && entry->gem.level < topGemLevel;
    const auto show = [this](const std::string& cell, std::optional<Gem> gem, int count) {
        showGem(_page.get<Sprite>(cell), gem, count);
        _page.get<TextField>(cell + "Name").setHtmlText(gem ? colouredNameOf(*gem) : "");
    };
    show("source", entry ? std::optional(entry->gem) : std::nullopt, canRise ? _batchSize : entry ? entry->num : 0);
    show("target", canRise ? std::optional(entry->gem.next()) : std::nullopt, 0);

    // The icon appears for metal and credits only. The cost text below depends on canRise alone.
    const bool isKnownCost = canRise && (entry->costType == GemCost::Metal || entry->costType == GemCost::Credits);
    _page.get("costIcon").setVisible(isKnownCost);
    if (isKnownCost)
        _page.get<MovieClip>("costIcon").gotoAndStop(static_cast<int>(entry->costType) + 1);
    _page.get<TextField>("cost").setText(canRise ? GLOBAL::FormatNumber(entry->costNum) : "");
}

void GemComposeTab::onCompose() {
    if (const GemEntry* entry = _grid.chosen())
        CommunicateWatcher::requestCompose(entry->gem, _batchSize);
    else
        TextTipManager::getInstance().addTip(Locales::Get("jewelOperr_13"));
}
