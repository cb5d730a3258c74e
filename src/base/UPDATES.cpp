/*
 * Queues changes sent by the server and applies each once its time has come. Process unpacks
 * records into the waiting list. Check takes out the due updates, finds the function for each code
 * in one of two tables, notes the record's id as applied, and at last shows one pop-up for the
 * help received. The applied ids gather until exportAppliedUpdates hands them over. The lists are
 * shared by the whole file, and Setup clears only the waiting one.
 */
#include "base/UPDATES.h"

#include "base/yard/Buildings.h"
#include "base/yard/Loading.h"
#include "base/yard/Placing.h"
#include "base/yard/Stock.h"
#include "buildings/BuildingBase.h"
#include "buildings/rules/KeyedRecord.h"
#include "core/global/Formats.h"
#include "core/global/GameClock.h"
#include "core/global/Modes.h"
#include "core/global/Wealth.h"
#include "core/rules/Values.h"
#include "core/text/Locales.h"
#include "platform/foundation/Containers.h"
#include "platform/foundation/JsonText.h"
#include "platform/foundation/Log.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"
#include "ui/AssistantPopup.h"
#include "ui/PopupQueue.h"

#include <map>
#include <utility>

using namespace platform;

namespace {

/// [due time, code, arguments...], of which any may be missing.
struct TimedUpdate {
    std::string guid; ///< of its record
    Json data;
    std::string name; ///< of the player who has caused it

    // An index past the end, or data that is no list, gives null instead of an error, so the
    // readers below need no length check.
    Json at(std::size_t index) const { return data.is_array() && index < data.size() ? data[index] : Json(); }
    std::int64_t number(std::size_t index) const { return soundAmount(wholePart(numberIn(at(index)))); }
    std::string text(std::size_t index) const { return at(index).is_string() ? at(index).get<std::string>() : ""; }

    // An update without a time is never due and waits until Setup clears the list. One that is due
    // exactly now counts as due.
    bool isDue() const { return !at(0).is_null() && numberIn(at(0)) <= double(GLOBAL::Timestamp()); }
    std::string code() const { return text(1); }
};

/// With one building.
struct HelpReceived {
    std::string building;
    // The id and the name of each helper, in the order in which the help was applied.
    std::vector<std::pair<std::int64_t, std::string>> helpers;
    std::int64_t secondsSaved = 0;
};

/// That a purchase is complete. The store waits for none, so this is only noted, and only at home.
constexpr std::string_view UPDATE_PURCHASE_COMPLETE = "PCU";

std::vector<TimedUpdate> _updates;
std::vector<std::string> _appliedUpdates;
std::map<int, HelpReceived> helpToTellOf; ///< by the building's id

// ---- Updates of the base ----

void placeBuilding(const TimedUpdate& update) {
    // Argument 2 is the building type, argument 3 its record. If a building with the record's id
    // already stands, it is left untouched, so that no id is placed twice.
    const BuildingRecord record = buildingRecordIn(update.at(3));
    if (BASE::getBuilding(record.id))
        return;
    if (const auto building = BASE::addBuildingC(BuildingType(toInt32(numberIn(update.at(2))))))
        building->Setup(record);
}

void takeExpenses(const TimedUpdate& update) {
    // The stock takes a difference, so the amounts are negated, while noteCredit takes the new
    // balance. With 100 credits and an expense of 30, it is given 70.
    BASE::addToStock({-update.number(3), -update.number(4)});
    BASE::noteCredit(BASE::_credits - update.number(5));
}

// The codes are matched exactly. The functions are plain pointers, so a lambda in this table
// cannot capture anything.
constexpr struct {
    std::string_view code;
    void (*apply)(const TimedUpdate&);
} baseUpdates[] = {
    {"BP", placeBuilding},
    {"BE", takeExpenses},
    {"DBU", [](const TimedUpdate& update) { BASE::_damagedBaseWarnTime = update.number(0); }},
};

// ---- Updates of the building whose id is the first argument ----

void takeHelp(BuildingBase& building, const TimedUpdate& update) {
    const std::int64_t helper = update.number(3);
    // The helper is listed even if the help saves no time or the player is away from home; only
    // the pop-up depends on those.
    building._helpList.push_back(helper);
    const int cut = building.HelpB();
    if (cut <= 0 || !isHome())
        return;
    // The first help for a building creates its entry and later ones add to it. Two helps that cut
    // 60 and 30 seconds give two helpers and 90 seconds saved.
    HelpReceived& help = helpToTellOf[building._id];
    help.building = building.name();
    help.helpers.emplace_back(helper, update.name);
    help.secondsSaved += cut;
}

/// All who have helped in the same second share one pop-up, with a line for each building.
void tellOfHelp() {
    std::vector<std::string> lines;
    // The exchange empties the collection while its old content is read, so no help is told of
    // twice. The lines follow the building ids.
    for (const auto& [id, help] : std::exchange(helpToTellOf, {}))
        lines.push_back(
            Locales::Get("bdg_help_received", positional(GLOBAL::Array2StringB(help.helpers),
                                                         trim(GLOBAL::ToTime(help.secondsSaved)), help.building)));
    if (!lines.empty())
        POPUPS::DisplayZerlbot(Locales::Get("bdg_help_received_title"), join(lines, "<br/>"),
                               {.button = Locales::Get("btn_ok"), .action = [] { POPUPS::Next(); }});
}

void attachMessage(BuildingBase& building, const TimedUpdate& update) {
    // The whole thread is replaced, so fields not named here return to their defaults. The subject
    // comes from argument 4, ahead of the sender's arguments 5 to 7.
    building._thread = {.id = int(update.number(3)),
                        .senderId = update.number(5),
                        .senderName = update.text(6),
                        .senderPic = update.text(7),
                        .subject = update.text(4)};
}

constexpr struct {
    std::string_view code;
    void (*apply)(BuildingBase&, const TimedUpdate&);
} buildingUpdates[] = {
    {"BU", [](BuildingBase& building, const TimedUpdate&) { building.UpgradeB(); }},
    {"BUC", [](BuildingBase& building, const TimedUpdate&) { building.UpgradeCancelC(); }},
    {"BH", takeHelp},
    {"BT", attachMessage},
};

// An unknown code, or a building that no longer exists, changes nothing, but the record's id is
// still noted as applied.
void applyUpdate(const TimedUpdate& update) {
    for (const auto& [code, apply] : baseUpdates) {
        if (code == update.code())
            apply(update);
    }
    for (const auto& [code, apply] : buildingUpdates) {
        // The building is looked up only once the code matches, since argument 2 is a building id
        // just for the codes of this table.
        if (BuildingBase* building = code == update.code() ? BASE::getBuilding(int(update.number(2))) : nullptr)
            apply(*building, update);
    }
    if (update.code() != UPDATE_PURCHASE_COMPLETE || isHome())
        UPDATES::addAppliedUpdate(update.guid);
}

} // namespace

// Ids that were already applied stay noted, so they can still be exported after the base has
// changed.
void UPDATES::Setup() {
    _updates.clear();
}

void UPDATES::Process(const std::vector<Json>& records) {
    for (const Json& record : records) {
        const std::string text = textAt(record, "data");
        // A record with empty data counts as an empty list and passes without a warning. One whose
        // data is another kind of value is skipped alone, and the rest are still read.
        const Json updates = text.empty() ? Json::array() : parseJson(text);
        if (!updates.is_array()) {
            warn("A timed update holds no list and is skipped");
            continue;
        }
        // Each update carries its record's id and name, because the record itself is not kept.
        for (const Json& update : updates)
            _updates.push_back({textAt(record, "id"), update, textAt(record, "name")});
    }
}

void UPDATES::Check() {
    // The due updates leave the waiting list before the first one is applied. Arrival decides
    // their order, not the due time: if an update for second 90 came before one for second 50 and
    // both are due, the former is applied first.
    for (const TimedUpdate& update : takeOut(_updates, [](const TimedUpdate& waiting) { return waiting.isDue(); }))
        applyUpdate(update);
    tellOfHelp();
}

std::string UPDATES::exportAppliedUpdates() {
    // The ids are forgotten as they are handed over, so the caller must not lose the text. A
    // second call right after gives an empty list.
    return Json(std::exchange(_appliedUpdates, {})).dump();
}

void UPDATES::addAppliedUpdate(const std::string& id) {
    _appliedUpdates.push_back(id);
}
