/*
 * Fetches the rank lists over HTTP and shows them, and does the same for the generals of one
 * listed player through the game's own messages. The switches decide whether the icon works and
 * what numbers are asked for. A good reply is stored by kind and channel before the window opens,
 * which happens only at home.
 */
#include "features/world/RankListManager.h"

#include "core/global/Modes.h"
#include "core/global/Player.h"
#include "core/text/Locales.h"
#include "features/generals/GeneralExchanges.h"
#include "generals.pb.h"
#include "launcher/EnvironmentParameter.h"
#include "launcher/PlatformManager.h"
#include "launcher/account/ServerInfo.h"
#include "platform/foundation/JsonText.h"
#include "platform/network/Url.h"
#include "session.pb.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"
#include "ui/dialogs/PLEASEWAIT.h"

using namespace platform;

namespace {

// Holds the last answer only; the reference from `getCurrentGeneralInfo` shows the new content
// after each.
std::vector<wire::AdmiralData> checkedGenerals;

/// Null if `record` lacks it, or is no record.
Json memberOf(const Json& record, const char* name) {
    // Null is passed on in place of an error, so `readList` can be given a channel that the reply
    // lacks.
    return record.is_object() ? record.value(name, Json()) : Json();
}

RankListManager::List readList(RankKind kind, const Json& channel) {
    RankListManager::List list;
    // The own place comes as a bare value, so it is wrapped as a record to go through the same
    // reader as the rows.
    if (const auto own = RankRecord::read(kind, {{"top", memberOf(channel, "top")}}))
        list.ownTop = own->top;
    for (const Json& row : memberOf(channel, "rankmsg")) {
        // A row that cannot be read is skipped, and the list may thus be shorter than the reply's.
        if (auto record = RankRecord::read(kind, row))
            list.records.push_back(std::move(*record));
    }
    return list;
}

} // namespace

RankListManager& RankListManager::getInstance() {
    static RankListManager instance;
    return instance;
}

void RankListManager::setSwitchInfo(const wire::MiscLock& switches) {
    _switches = {
        {RankKind::FightPoint, switches.rankcombatval()},     {RankKind::BattleGenerals, switches.rankadmiralinuse()},
        {RankKind::GeneralPoints, switches.rankadmiral()},    {RankKind::GuildHonor, switches.rankguild()},
        {RankKind::PersonalHonor, switches.rankguildhonor()},
    };
}

bool RankListManager::isOpen() const {
    // One switch that is on suffices.
    return std::ranges::any_of(_switches, &Struct_RankSwitch::isOn);
}

void RankListManager::onRankListIconClick() {
    if (!isOpen())
        return TextTipManager::getInstance().addTip(Locales::Get("RankList_NotOpen"));
    Json wanted;
    // Kinds that are switched off are included too, each with its own number.
    for (const Struct_RankSwitch& each : _switches)
        wanted[namesOf(each.kind).member] = each.requireNum;
    const Json fields{{"source", PlatformManager::getPlatName()},
                      {"uid", BASE::_loginID},
                      {"sid", ServerInfo::getNowServerId()},
                      {"rankMsg", wanted}};
    PLEASEWAIT::SmallWaitingShow();
    // Capturing `this` works without an owner because the only instance handed out is static and
    // outlives the request.
    HttpRequest::realyPostRequest(Url::withQuery(EnvironmentParameter::rankListUrl(), Url::query(fields)), nullptr,
                                  Owner::none(), [this](const std::string& text) { takeReply(text); });
}

void RankListManager::takeReply(const std::string& text) {
    // Comes before any return, so that a failed reply does not leave the waiting sign up.
    PLEASEWAIT::SmallWaitingHide();
    const Json reply = parseJson(text);
    if (!reply.is_object() || HttpRequest::codeOf(text) != 0)
        return TextTipManager::getInstance().addTip(Locales::Get("hasNoRankListData"));
    for (const auto& [kind, name, member] : rankKinds) {
        // A kind missing from the reply keeps its earlier lists. If the kind is there, both its
        // channels are replaced, even by an empty list.
        if (!reply.contains(member))
            continue;
        _lists[{kind, RankChannel::OwnServer}] = readList(kind, memberOf(reply[member], "single"));
        _lists[{kind, RankChannel::AllServers}] = readList(kind, memberOf(reply[member], "all"));
    }
    if (isHome())
        WindowManager::getInstance().openWindow(WindowManager::RankListWindow);
}

void RankListManager::sendCheckGenerals(const RankRecord& record, RankChannel channel) const {
    // Generals can be asked for only from the own server's list, and only where the record offers
    // it.
    if (channel == RankChannel::OwnServer && record.offersCheck())
        CommunicateWatcher::requestGeneralsOf(record.uid);
}

void RankListManager::recieveCheckGenerals(std::vector<wire::AdmiralData> generals) {
    // Stored before the window opens, so that it finds the new generals.
    checkedGenerals = std::move(generals);
    WindowManager::getInstance().openWindow(WindowManager::CheakBattleGeneralWindow);
}

const std::vector<wire::AdmiralData>& RankListManager::getCurrentGeneralInfo() const {
    return checkedGenerals;
}
