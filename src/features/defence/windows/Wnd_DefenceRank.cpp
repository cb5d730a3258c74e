/*
 * Fills yesterday's ranking from DefenceData::lastRankList on opening, and shows a separate part
 * when that list is empty.
 */
#include "features/defence/windows/Wnd_DefenceRank.h"

#include "features/defence/windows/EventParts.h"
#include "ui/controls/ScrollSet.h"

Wnd_DefenceRank::Wnd_DefenceRank() : Wnd_Base({.windowClassName = "DEFENCE_RANK"}) {}

void Wnd_DefenceRank::excuteBeforeOpen() {
    part("empty").setVisible(DefenceData::lastRankList.empty());
    showRanking(ScrollSet::Init(part("mcContainer")), "DEFENCE_INFO3", DefenceData::lastRankList);
}
