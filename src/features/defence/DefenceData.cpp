/*
 * Turns the server's messages about the defence event into static values and lists, and reads the
 * event's tables. A message overwrites the values it covers, so these show the latest answer;
 * gainBonus is the exception and adds to what is held. Times are kept as points on the server's
 * clock and become seconds left when somebody asks, so no countdown has to be maintained here.
 */
#include "features/defence/DefenceData.h"

#include "base/yard/CatchUp.h"
#include "core/rules/Values.h"
#include "core/tables/AssetManager.h"
#include "launcher/operator/NotificationManager.h"
#include "platform/foundation/Numbers.h"

#include <algorithm>

using namespace platform;

namespace {

/// Empty unless the list names the table.
std::string listedDefenceTable(pugi::xml_node list, std::string_view name) {
    // The copy supplies the terminated string that pugixml needs, which a string_view does not
    // promise.
    const bool isListed = !list.find_child_by_attribute("name", std::string(name).c_str()).empty();
    return isListed ? AssetManager::getDat(name).value_or("") : "";
}

template <class Row>
void readIfListed(pugi::xml_node list, Table<Row>& table) {
    // A table that is not listed, or whose text is empty, keeps its default state and is not
    // parsed.
    if (const std::string text = listedDefenceTable(list, Row::table); !text.empty())
        table = Table<Row>(text);
}

DefenceData::Tables readDefenceTables() {
    const std::optional<pugi::xml_document> config = AssetManager::getEncXml("DefenceConfig");
    // Without a config this is a null node, in which no name is found, so the tables stay empty
    // instead of failing. The node points into the document, which therefore has to live until the
    // reading is done.
    const pugi::xml_node list = config ? config->document_element().child("data") : pugi::xml_node();
    DefenceData::Tables tables;
    tables.waves = WaveList(listedDefenceTable(list, WaveList::table));
    readIfListed(list, tables.waveCoefficientList);
    readIfListed(list, tables.giftRankList);
    readIfListed(list, tables.giftPassList);
    readIfListed(list, tables.findGiftList);
    return tables;
}

DefenceData::Ranking rankingIn(const wire::DefenseActiveRankList& list) {
    DefenceData::Ranking ranking;
    for (const wire::DefenseActiveRank& entry : list.ranklist()) {
        // Places count from 1; an entry without one is left out. If two entries share a place, the
        // later one replaces the earlier.
        if (entry.rank() > 0)
            ranking[entry.rank()] = entry;
    }
    return ranking;
}

} // namespace

const DefenceData::Tables& DefenceData::tables() {
    // Read at the first call and kept until the program ends, so the row pointers that rankGift
    // and findGift hand out stay valid.
    static const Tables tables = readDefenceTables();
    return tables;
}

const DefenceRankGiftData* DefenceData::rankGift(int place) {
    return rowNumbered(tables().giftRankList, &DefenceRankGiftData::id, place);
}

const DefenceFindGiftData* DefenceData::findGift(int offer) {
    return rowNumbered(tables().findGiftList, &DefenceFindGiftData::id, offer);
}

double DefenceData::startTime() {
    return _startsAt - BASE::GetCST();
}

int DefenceData::endTime() {
    return wholePartInt(_endsAt - BASE::GetCST());
}

double DefenceData::discountEndTime() {
    return _discountEndsAt - BASE::GetCST();
}

void DefenceData::defenceActiveInfo(const wire::DefenseActiveInfo& info) {
    _startsAt = info.starttime();
    _endsAt = info.endtime();
    // startTime() reads _startsAt, so the new start must be stored before the delay is worked out.
    NotificationManager::getInstance().sendLocalNotification(NotificationManager::DefenceActivity,
                                                             std::chrono::seconds(platform::wholePart(startTime())));
    lastWave = info.yesterdaywave();
    lastStar = soundCount(info.yesterdaystar());
    lastRank = info.yesterdayrank();
}

void DefenceData::defenceActiveBaseInfo(const wire::DefenseActiveCurInfo& run) {
    nowWave = soundCount(run.wave());
    nowAllStar = soundCount(run.starall());
    nowCostStar = soundCount(run.star());
    addBuffObj = {{soundCount(run.buff()), soundCount(run.buff2()), soundCount(run.buff3()), soundCount(run.buff4())}};
    strategy = soundCount(run.extraskill());
    buffFlag = run.rewardbuffflag() > 0;
}

void DefenceData::defenceActiveRankList(const wire::DefenseActiveRankList& list) {
    rankList = rankingIn(list);
}

void DefenceData::defenceActiveYesRankList(const wire::DefenseActiveRankList& list) {
    lastRankList = rankingIn(list);
}

void DefenceData::updateBoxInfoList(const wire::RseDefenseActive& answer) {
    boxInfoList.assign(answer.boxinfo().begin(), answer.boxinfo().end());
    // Stable, so boxes with the same gate keep the order in which the server sent them.
    std::ranges::stable_sort(boxInfoList, {}, &wire::DefenseActiveBoxInfo::gate);
}

void DefenceData::setTimeLimitDiscountBaseInfo(const wire::TimeLimitDiscountPackageBaseInfo& period) {
    isDiscountOpen = period.open();
    // The end comes as text. If it cannot be read it becomes 0, which counts as long past.
    _discountEndsAt = parseNumber(period.endtime()).value_or(0);
}

void DefenceData::setTimeLimitDiscountDetail(const wire::RseDefenseActive& answer) {
    timeLimitDetailsArray.assign(answer.timelimitdiscpackdetails().begin(), answer.timelimitdiscpackdetails().end());
}

void DefenceRewardInfo::setRewardInfo(const wire::RseDefenseActive& answer) {
    clear();
    // Stops at the shorter list: three ids with two counts give two items.
    for (int index = 0; index < std::min(answer.itemid_size(), answer.itemcnt_size()); ++index)
        _items.push_back({answer.itemid(index), answer.itemcnt(index)});
}

void DefenceData::gainBonus(int kind, int amount) {
    if (!defence::isBonusKind(kind))
        return;
    int& held = addBuffObj[defence::BonusKind{kind}];
    // Added in 64 bits, because an int could overflow before soundCount sees the sum:
    // 2,000,000,000 and 500,000,000 make more than an int holds.
    held = soundCount(std::int64_t{held} + amount);
}
