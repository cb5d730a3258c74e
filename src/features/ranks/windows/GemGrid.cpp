/*
 * Sorts gems into pages of nine cells and keeps track of the one chosen. New entries come in
 * through show or update, which filter and sort them before draw fills the cells; page turns and
 * clicks change only the page or the choice and draw again. The choice is an index into the sorted
 * entries, so it is dropped whenever the set of gems changes. The owner hears of a choice through
 * its callback, but not of its loss.
 */
#include "features/ranks/windows/GemGrid.h"

#include "core/text/Locales.h"
#include "platform/layout/Controls.h"
#include "ui/controls/RemotePicture.h"

using namespace platform;

namespace {

constexpr int gemsOnAPage = 9;

std::pair<int, std::ptrdiff_t> placeInGemOrder(const GemEntry& entry) {
    // Pairs compare their first part first, so negating the level puts high levels in front: level
    // 3 gives -3, which sorts before -2. Within a level the order of gemTypes decides.
    return {-entry.gem.level, std::ranges::find(gemTypes, entry.gem.type) - gemTypes};
}

Sprite& gemCellOf(Sprite& grid, int cell) {
    return grid.get<Sprite>("cell" + std::to_string(cell));
}

} // namespace

std::string nameOf(GemType type) {
    return Locales::Get("jewelType" + std::to_string(static_cast<int>(type)));
}

std::string nameOf(Gem gem) {
    return Locales::Get("jewelLevelAndType", positional(gem.level, nameOf(gem.type)));
}

void showGem(Sprite& cell, std::optional<Gem> gem, int count) {
    // A gem that does not exist gets no picture, yet its level is still written below.
    const bool hasPicture = gem && gem->exists();
    RemotePicture::show(cell.get<Holder>("picture"),
                        hasPicture ? "gems/" + std::to_string(gem->itemId()) + ".png" : "");
    cell.get<TextField>("level").setText(gem ? Locales::Get("jewelLevel", positional(gem->level)) : "");
    cell.get<TextField>("count").setText(count > 0 ? "x" + std::to_string(count) : "");
}

GemGrid::GemGrid(Sprite& layout, std::function<void(const GemEntry&)> onChosen)
    : _layout(layout), _onChosen(std::move(onChosen)) {
    layout.get("pageUpBtn").addEventListener(MouseEvent::click, this, [this] { turn(-1); });
    layout.get("pageDownBtn").addEventListener(MouseEvent::click, this, [this] { turn(1); });
    // The cell number is captured by value, as the loop variable is gone when the click comes. The
    // listeners stay with the cells, whatever page they show.
    for (int cell = 0; cell < gemsOnAPage; ++cell)
        gemCellOf(layout, cell).addEventListener(MouseEvent::click, this, [this, cell] { choose(cell); });
}

void GemGrid::show(std::vector<GemEntry> entries) {
    _page = 1;
    _chosen.reset();
    update(std::move(entries));
}

void GemGrid::update(std::vector<GemEntry> entries) {
    std::erase_if(entries, [](const GemEntry& entry) { return entry.num <= 0; });
    std::ranges::sort(entries, {}, placeInGemOrder);
    // This must follow the sorting and precede the replacement of _entries. Only the gems are
    // compared, so a change from 8 to 4 of a kind keeps the choice, and its index still points to
    // the same gem.
    if (!std::ranges::equal(entries, _entries, {}, &GemEntry::gem, &GemEntry::gem))
        _chosen.reset();
    _entries = std::move(entries);
    // The last page may have vanished: with 10 entries reduced to 9, page 2 becomes page 1.
    _page = std::min(_page, pageCount());
    draw();
}

int GemGrid::pageCount() const {
    // Rounds up: 19 entries give 27 / 9 = 3 pages. An empty grid still counts as one page, which
    // keeps the clamp in turn valid.
    return std::max(1, (int(_entries.size()) + gemsOnAPage - 1) / gemsOnAPage);
}

void GemGrid::turn(int pages) {
    _page = std::clamp(_page + pages, 1, pageCount());
    _chosen.reset();
    draw();
}

void GemGrid::choose(int cell) {
    // Pages count from 1 and cells from 0, so cell 4 of page 2 is entry 13. A click on an empty
    // cell ends at the check below.
    const int index = (_page - 1) * gemsOnAPage + cell;
    if (index >= std::ssize(_entries))
        return;
    _chosen = index;
    draw();
    _onChosen(_entries[index]);
}

void GemGrid::draw() {
    for (int cell = 0; cell < gemsOnAPage; ++cell) {
        const int index = (_page - 1) * gemsOnAPage + cell;
        Sprite& artwork = gemCellOf(_layout, cell);
        if (index < std::ssize(_entries))
            showGem(artwork, _entries[index].gem, _entries[index].num);
        else
            showGem(artwork, std::nullopt);
        // An empty optional equals no index, so without a choice every mark is hidden.
        artwork.get("mark").setVisible(index == _chosen);
    }
    _layout.get("empty").setVisible(_entries.empty());
    _layout.get<TextField>("page").setText(std::to_string(_page) + "/" + std::to_string(pageCount()));
    _layout.get<Button>("pageUpBtn").setEnabled(_page > 1);
    _layout.get<Button>("pageDownBtn").setEnabled(_page < pageCount());
}
