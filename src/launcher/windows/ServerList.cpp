/*
 * Builds a scrolling column of server rows in the place of a layout's viewport and turns a tap
 * into the chosen server. `Init` stores the plan before adding rows, because filling and tapping
 * them read it. `choose` writes the id to `ServerInfo` before calling `onChosen`, so the callback
 * can already ask `chosen` for the new server. Scroll positions run from 0 at the top to `farEnd`,
 * which is zero or negative.
 */
#include "launcher/windows/ServerList.h"

#include "core/text/Locales.h"
#include "platform/text/TextField.h"

#include <algorithm>

using namespace platform;

namespace {

void fillRow(MovieClip& row, const ServerRecord& server) {
    // Ids count from 0 and labels from 1, so id 6 reads 7.
    row.get<TextField>("before_tf").setText(Locales::Get("fenfu_server") + std::to_string(server.fuwuqiId + 1LL));
    row.get<TextField>("name_tf").setText(server.name);
    ServerList::showState(row.get<MovieClip>("state_mc"), server);
}

} // namespace

ServerList& ServerList::Init(DisplayObject& viewport, Tracked& window, Plan plan) {
    const auto list = std::make_shared<ServerList>();
    list->_plan = std::move(plan);
    list->takePlaceOf(viewport, Axis::Vertical);
    list->addRows(window);
    list->jumpTo(0);
    return *list;
}

// With a view of 300 and rows of 500 it jumps to -200, which is also `farEnd`, and stays. With
// rows of 200 it jumps to 100 and glides up to 0.
void ServerList::showEnd() {
    jumpTo(viewLength() - _length);
    slideTo(farEnd(), _plan.glideTime);
}

// The server is matched by id and must be in this list's plan; otherwise the index would be one
// past the last row.
Sprite& ServerList::rowOf(const ServerRecord& server) const {
    const auto listed = std::ranges::find(_plan.servers, server.fuwuqiId, &ServerRecord::fuwuqiId);
    return dynamic_cast<Sprite&>(*getItemByIndex(static_cast<int>(listed - _plan.servers.begin())));
}

// Null also when the current id is not in the array. The pointer leads into that array, so use it
// at once and do not store it.
const ServerRecord* ServerList::chosen() {
    const std::vector<ServerRecord>& servers = ServerInfo::getServerArray();
    const auto server = std::ranges::find(servers, ServerInfo::getNowServerId(), &ServerRecord::fuwuqiId);
    return server == servers.end() ? nullptr : &*server;
}

void ServerList::showState(MovieClip& lamp, const ServerRecord& server) {
    lamp.gotoAndStop(server.state);
    lamp.get<TextField>("txt_desc").setText(Locales::Get("fenfuwindow_severState_" + std::to_string(server.state)));
}

void ServerList::onRelease() {
    // With `farEnd` at -200, a release at 40 glides to 0 and one at -260 to -200, while -120 stays
    // put.
    slideTo(std::clamp(scrollPosition(), farEnd(), 0.0), _plan.glideTime);
}

void ServerList::addRows(Tracked& window) {
    const auto fill = [this](MovieClip& row, int index) { fillRow(row, _plan.servers[index]); };
    const auto connect = [this, &window](MovieClip& row, int index) {
        row.setMouseChildren(false);
        row.addEventListener(MouseEvent::click, &window, [this, index] { choose(index); });
    };
    const int count = static_cast<int>(_plan.servers.size());
    const Cards rows{.symbol = _plan.rowSymbol, .count = count, .gap = {0, 6}, .fill = fill, .connect = connect};
    const Grid grid = gridFor(rows);
    // One gap lies above the first row. With a pitch of 50, seven rows make 356, and the last
    // starts at 306.
    _length = count * grid.pitch.y + rows.gap.y;
    replaceItems(rows, grid.card, [&](int index) { return Point{grid.margin.x, rows.gap.y + index * grid.pitch.y}; });
}

void ServerList::choose(int index) {
    ServerInfo::setServerId(_plan.servers[index].fuwuqiId);
    _plan.onChosen();
}
