/*
 * Shows rank lists with one tab per kind that is switched on and a second pair of tabs for the
 * channel. Choosing a kind resets the channel to the first, and choosing a channel draws the list,
 * so both paths end in showList. Records, column count, captions and the player's own values are
 * all looked up by the chosen kind. Kinds must therefore be collected before a tab is chosen.
 */
#include "features/world/windows/Wnd_RankList.h"

#include "core/text/Locales.h"
#include "features/world/RankListManager.h"
#include "platform/layout/Controls.h"
#include "ui/Notices.h"
#include "ui/controls/Medal.h"

using namespace platform;

namespace {

// These match the numbered label and own-value parts in the artwork; entries beyond them are not
// shown.
constexpr int MaxLabelNum = 5, MyInfoTxtNum = 3;

// Places count from 1 and the podium colours from 0, so place 1 reads podium[0]. The check keeps
// other places from indexing the array.
std::uint32_t colourOfPlace(int place) {
    constexpr std::uint32_t white = 0xFFFFFF;
    return isOnPodium(place) ? podium[place - 1] : white;
}

} // namespace

Wnd_RankList::Wnd_RankList() : Wnd_Base({.windowClassName = "rankListWindow", .isNeedBlock = true}) {}

void Wnd_RankList::excuteBeforeOpen() {
    for (const Struct_RankSwitch& each : RankListManager::getInstance().switchArray()) {
        if (each.isOn())
            _kinds.push_back(each.kind);
    }
    // Without a kind there is nothing that kind() could return, so the window closes before a tab
    // is chosen.
    if (_kinds.empty())
        return closeWindow();
    for (int tab = 1; tab <= MaxLabelNum; ++tab) {
        Sprite& label = part<Sprite>("label_" + std::to_string(tab));
        label.setVisible(tab <= std::ssize(_kinds));
        if (label.visible())
            label.get<TextField>("txt").setText(
                Locales::Get(std::string(namesOf(_kinds[tab - 1]).name) + "_labelName"));
    }
    _rows.showPageIn(field("pageNum_txt"));
    _rows.turnWith(part<Button>("left_btn"), part<Button>("right_btn"));
    onClick("bangzhu_bt", [this] { explain(); });
    // This choice sets off the first drawing through the channel tabs, so it comes after the
    // labels and the pager are ready.
    _tabs.choose(1);
}

void Wnd_RankList::showList() {
    RankListManager& ranks = RankListManager::getInstance();
    // Shared with the row callbacks, which need the records after this method has returned.
    const auto records = std::make_shared<const std::vector<RankRecord>>(ranks.getRankInfoArray(kind(), channel()));
    // A blank record of the kind is asked for its columns, so the header has the right width even
    // when the list is empty.
    const int columns = int(RankRecord{.kind = kind()}.getRanklistShowData(channel()).size());

    showHeader(columns);
    // The column count picks the row artwork as well as the header frame: four columns use
    // "rankListRow4" and "4columns".
    _rows.setCards({.symbol = "rankListRow" + std::to_string(columns),
                    .count = int(records->size()),
                    .gap = {0, 3},
                    .fill = [this, records](MovieClip& row, int index) { fillRow(row, records->at(index)); },
                    .connect =
                        [this, &ranks, records](MovieClip& row, int index) {
                            // The record is copied into the handler, whereas the channel is read
                            // at the moment of the click.
                            addTargetEvent(row, MouseEvent::click, [this, &ranks, record = records->at(index)] {
                                ranks.sendCheckGenerals(record, channel());
                            });
                        }});
    _rows.showPage(1);
    part("empty").setVisible(records->empty());
    showOwnValues();
}

void Wnd_RankList::showHeader(int columns) {
    MovieClip& header = part<MovieClip>("itemTitleContainer");
    header.gotoAndStop(std::to_string(columns) + "columns");
    for (int column = 1; column <= columns; ++column) {
        const std::string caption = "txt_" + std::to_string(column);
        header.get<TextField>(caption).setText(Locales::Get(kindName() + "_" + caption));
    }
}

void Wnd_RankList::showOwnValues() {
    const std::vector<std::string> values = RankListManager::getInstance().getMyRankInfo(kind(), channel());
    // Two values fill own1 and own2 and hide own3; the skip keeps the index within the values.
    for (int line = 1; line <= MyInfoTxtNum; ++line) {
        const std::string number = std::to_string(line);
        Sprite& own = part<Sprite>("own" + number);
        own.setVisible(line <= std::ssize(values));
        if (!own.visible())
            continue;
        own.get<TextField>("property_desc").setText(Locales::Get(kindName() + "_myTxt_" + number));
        own.get<TextField>("property_value").setHtmlText(values[line - 1]);
    }
}

void Wnd_RankList::fillRow(MovieClip& row, const RankRecord& record) const {
    for (int column = 1; const std::string& text : record.getRanklistShowData(channel())) {
        TextField& cell = row.get<TextField>("txt_" + std::to_string(column++));
        // Texts with markup bring their own look, so the colour of the place is set for plain ones
        // alone.
        if (record.needHtmlText()) {
            cell.setHtmlText(text);
        } else {
            cell.setText(text);
            cell.setTextColor(colourOfPlace(record.top));
        }
    }
    showMedal(row.get<MovieClip>("medal"), record.top);
    // Besides the record's own consent, this needs the own-server channel; in the list of all
    // servers the button stays hidden.
    row.get("check").setVisible(record.offersCheck() && channel() == RankChannel::OwnServer);
}

void Wnd_RankList::explain() const {
    GlobalFunction::openLongTextInfoWindow(Locales::Get("helpTitle_RankListWindow"),
                                           Locales::Get("helpInfo_" + kindName()));
}
