/*
 * Fills the list of battles and the sheet that shows one of them. ShowReport sends the list
 * request, and createDetail turns the answer into sorted rows whose buttons open the sheet or look
 * up the other party. Opening the sheet keeps a copy of the report in _shownReport and asks for
 * the battle's events; createXiangxi then takes the answer only while that copy is still there and
 * matches. Closing the sheet drops the copy, so detailShare needs an open sheet.
 */
#include "features/world/windows/ReportPage.h"

#include "base/rules/Resource.h"
#include "battle.pb.h"
#include "core/functions/FieldTexts.h"
#include "core/global/Formats.h"
#include "core/global/Player.h"
#include "features/social/Notify.h"
#include "features/world/BattleAccount.h"
#include "features/world/WorldExchanges.h"
#include "launcher/Trading.h"
#include "platform/foundation/Numbers.h"
#include "ui/WindowManager.h"

#include <algorithm>
#include <ctime>
#include <utility>

using namespace platform;

namespace {

enum SheetTab { SummaryTab = 1, DetailsTab };

// Type 1 alone counts as the player's own attack; every other value is read as an attack on the
// player. The sign of the amounts, the party shown and the shared text all depend on this.
bool isOwnAttack(const wire::FightReport& report) {
    return report.type() == 1;
}

/// "03-05", a tab, "09:07", in the device's time zone.
std::string getDetailTime(std::time_t moment) {
    std::tm calendar{};
    localtime_r(&moment, &calendar);
    // The sample's size includes its closing null: 5 characters, a tab and 5 more make 11, so 12
    // bytes just hold the text. A longer format needs a longer sample, or strftime returns 0.
    char text[sizeof "03-05\t09:07"] = "";
    std::strftime(text, sizeof text, "%m-%d\t%H:%M", &calendar);
    return text;
}

// Amounts arrive as text, and one that can't be parsed is shown as zero.
std::string amountOf(const std::string& figure) {
    return GLOBAL::FormatNumber(parseNumber(figure).value_or(0));
}

void showParty(Sprite& place, const std::string& name, int level, const std::string& id) {
    place.get<TextField>("name").setText(name);
    place.get<TextField>("level").setText(std::to_string(level));
    place.get<TextField>("id").setText("ID:" + id);
}

void showAttacker(Sprite& place, const wire::FightReport& report) {
    showParty(place, report.attackname(), report.attacklevel(), report.attackid());
}

void showDefender(Sprite& place, const wire::FightReport& report) {
    // The defender's id is in recoveryid, which otherParty relies on as well.
    showParty(place, report.defencename(), report.defencelevel(), report.recoveryid());
}

const std::string& otherParty(const wire::FightReport& report) {
    return isOwnAttack(report) ? report.recoveryid() : report.attackid();
}

void fillReportRow(MovieClip& row, const wire::FightReport& report) {
    const bool isOwn = isOwnAttack(report);
    // The report gives the same two figures for either side, so an r1 of 500 reads as +500 after
    // an own attack and as -500 otherwise.
    const std::string sign = isOwn ? "+" : "-";
    row.get<MovieClip>("kind").gotoAndStop(isOwn ? 1 : 2);
    (isOwn ? showDefender : showAttacker)(row, report);
    row.get<TextField>("metal").setText(sign + amountOf(report.r1()));
    row.get<TextField>("oil").setText(sign + amountOf(report.r2()));
    row.get<TextField>("time").setText(getDetailTime(report.attacktime()));
    // The type is part of the text key, so each type the server sends needs a text of its own.
    row.get<TextField>("result").setText(Locales::Get("zhanbao_reportType" + std::to_string(report.type())));
}

/// Looks up the other party, whose base is then visited.
void fanjiFunc(const wire::FightReport& report) {
    CommunicateWatcher::requestNeighbousGet(CommunicateWatcher::Lookup::OnePlayer, otherParty(report));
    WindowManager::getInstance().closeWindow(WindowManager::SpyWindow);
}

// The story is the prefix of both text keys: "1" for an own attack, "2" for a defence, "3" for the
// count of destroyed enemies. Only the title receives the values.
void shareRecord(const std::string& story, const TextValues& values) {
    Notify::share(Locales::getTranslation(story + "_stream_title", "feed", "record", values),
                  Locales::getTranslation(story + "_stream_body", "feed", "record"));
}

} // namespace

void ReportPage::registerEvent() {
    onClick("shareBtn", &ReportPage::shareClick);
    onClick("sheet.shareBtn", &ReportPage::detailShare);
    onClick("sheet.closeBtn", &ReportPage::closeSheet);
    part("shareBtn").setVisible(PlatformManager::suportShare());
    part("sheet.shareBtn").setVisible(PlatformManager::suportShare());
}

// ---- The list ----

void ReportPage::ShowReport() {
    // The flag is set in the same step that tests it, so a second call sends nothing, even before
    // the answer has come.
    if (!std::exchange(_requestBattleReported, true))
        CommunicateWatcher::requestBattleRecord();
}

void ReportPage::createDetail(const wire::RseFightReprot& answer) {
    _destroytime = answer.destroytime();
    GlobalFunction::setHtmlTextByKey(&field("destroyed"), "destoryEnmyTimesDesc", _destroytime);

    const auto& list = answer.fightlist();
    // Both callbacks below outlive this call, so they share ownership of one sorted copy, and a
    // row's index means the same report in each.
    const auto reports = std::make_shared<std::vector<wire::FightReport>>(list.begin(), list.end());
    // The latest battle comes first, and battles of the same second keep the server's order.
    std::ranges::stable_sort(*reports, std::greater(), &wire::FightReport::attacktime);
    part("empty").setVisible(reports->empty());
    _rows.setCards({.symbol = "spyReportRow",
                    .count = int(reports->size()),
                    .gap = {0, 6},
                    .fill = [reports](MovieClip& row, int index) { fillReportRow(row, reports->at(index)); },
                    .connect = [this, reports](MovieClip& row, int index) { connectRow(row, reports->at(index)); }});
}

void ReportPage::connectRow(MovieClip& row, const wire::FightReport& report) {
    // The handlers hold their own copy of the report, so they don't depend on the list that filled
    // the row.
    addTargetEvent(row.get("detailBtn"), MouseEvent::click, [this, report] { showZhanbaoNeirong(report); });
    addTargetEvent(row.get("revengeBtn"), MouseEvent::click, [report] { fanjiFunc(report); });
}

void ReportPage::shareClick() {
    shareRecord("3", positional(_destroytime));
}

// ---- The sheet ----

void ReportPage::showZhanbaoNeirong(const wire::FightReport& report) {
    // Must be set before the events are asked for, since createXiangxi compares the answer with
    // it.
    _shownReport = std::make_shared<wire::FightReport>(report);
    part("sheet").setVisible(true);
    _sheetTabs.choose(SummaryTab);
    showAttacker(part<Sprite>("sheet.summary.attacker"), report);
    showDefender(part<Sprite>("sheet.summary.defender"), report);
    CommunicateWatcher::requestBattleInfo(report);
}

void ReportPage::createXiangxi(const wire::RseFightEquipReprot& events) {
    using Reader = BattleAccount::Reader;
    // If the sheet shows a battle with attacktime 1000, events that begin at 900 belong to one
    // opened earlier and are dropped. Events without a begin time can't be compared and are
    // accepted.
    if (!_shownReport || (events.has_begintime() && events.begintime() != _shownReport->attacktime()))
        return;
    // The account is written for the player's side, which is the attacker's only for type 1.
    const BattleAccount account(events, isOwnAttack(*_shownReport) ? Reader::Attacker : Reader::Defender);
    _attackerLosses.setHtmlText(account.attackerLosses);
    _defenderLosses.setHtmlText(account.defenderLosses);
    _course.setHtmlText(account.course);
}

void ReportPage::showSheetPage(int tab) {
    part("sheet.summary").setVisible(tab == SummaryTab);
    part("sheet.details").setVisible(tab == DetailsTab);
}

void ReportPage::closeSheet() {
    // With no report kept, events that arrive after closing are ignored.
    _shownReport.reset();
    part("sheet").setVisible(false);
}

void ReportPage::detailShare() {
    // Precondition: the sheet is open, otherwise the pointer is null. The button lies inside the
    // sheet, which closeSheet hides.
    const wire::FightReport& report = *_shownReport;
    if (!isOwnAttack(report))
        return shareRecord("2", positional(BASE::_myPlayerName, report.attackname()));
    shareRecord("1",
                positional(BASE::_myPlayerName, report.defencename(), amountOf(report.r1()), amountOf(report.r2())));
}
