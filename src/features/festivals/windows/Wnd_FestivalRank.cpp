/*
 * Fills the snowball ranking once, before the window opens, from the answer it was opened with.
 * The player's own place and count come first, then one layout row for each entry, in the order
 * the server sent them.
 */
#include "features/festivals/windows/Wnd_FestivalRank.h"

#include "core/global/Formats.h"
#include "core/text/Locales.h"
#include "features/festivals/rules/FestivalRules.h"
#include "festivals.pb.h"
#include "ui/controls/Medal.h"

using namespace platform;

void Wnd_FestivalRank::excuteBeforeOpen() {
    const auto ranking = arguments<wire::RseCollSnowBallShowRank>();
    // `notRanked` is a marker and not a place, so it is replaced by words.
    const std::string ownPlace =
        ranking.rank() == notRanked ? Locales::Get("festival_snow_weishangbang") : std::to_string(ranking.rank());
    field("myRank").setText(Locales::Get("festival_myRank") + ownPlace);
    field("myNums").setText(Locales::Get("festival_myNums") + GLOBAL::FormatNumber(ranking.turnincnt()));
    part("nobody").setVisible(ranking.rankdata().empty());

    for (int place = 1; const wire::SnowBallRankData& entry : ranking.rankdata()) {
        // The layout sets how many entries can be seen: the first missing row ends the list.
        auto* row = material().find<Sprite>("row" + std::to_string(place));
        if (!row)
            break;
        row->setVisible(true);
        showMedal(row->get<MovieClip>("medal"), place);
        // The place is raised here, so the medal has to be set before this line or it would get
        // the next place.
        row->get<TextField>("place").setText(std::to_string(place++));
        row->get<TextField>("player").setText(entry.name());
        row->get<TextField>("count").setText(GLOBAL::FormatNumber(entry.turnincnt()));
    }
}
