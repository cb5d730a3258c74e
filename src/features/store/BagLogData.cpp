/*
 * Puts the server's item log into words for the bag window. The records of an answer are sorted
 * from the newest down, each becomes a line through `lineOf`, and the lines replace `logList`
 * before an open window is told to update. The long and the short text share `lineOf` and differ
 * in the key's prefix, the values filled in and the function that words the gains. Gains are added
 * only to events of use.
 */
#include "features/store/BagLogData.h"

#include "battle/units/Obj_unitData.h"
#include "battle/units/UnitsStats.h"
#include "core/text/Locales.h"
#include "features/store/ItemNames.h"
#include "features/store/windows/Wnd_Bag.h"
#include "features/weapons/EquippedComponents.h"
#include "platform/foundation/Strings.h"
#include "store.pb.h"
#include "ui/WindowManager.h"

#include <ctime>

using namespace platform;

namespace {

using LogRecord = wire::BagItemLog;
using LogNumbers = google::protobuf::RepeatedField<std::int32_t>;

/// What follows "bagLog_" or "bagUse_" in the key of each `BagEvent`.
constexpr const char* eventKeys[] = {"getReward", "consumeItem", "useItem", "destroyItem",
                                     "putTmpBag", "tmpFull",     "putBag",  "tmp_destory"};

// Pairs the key of a label with the getter of its amount, so another plain gain takes just another
// row. The order here is the order in the text. Labels and getters do not always share a name:
// `medal` is shown under "metal_label".
constexpr struct {
    const char* key;
    std::int32_t (LogRecord::*amount)() const;
} plainGains[] = {
    {"metal_label", &LogRecord::medal},        {"oil_label", &LogRecord::oil},
    {"credits_label", &LogRecord::credit},     {"honor_label", &LogRecord::honor},
    {"exploit_label", &LogRecord::armymoney},  {"reputation", &LogRecord::prestige},
    {"general_soul", &LogRecord::admiralsoul},
};

std::string loggedUnitName(int type) {
    const Obj_unitData* unit = Units::dataOf(type);
    return unit ? unit->name : "";
}

std::string loggedComponentName(int id) {
    const std::string name = WeaponCenterSystem::getComponentName(id);
    return name.empty() ? "" : Locales::Get("weaponComponent") + name;
}

/// Whatever has no name is left out.
std::string usualGains(const LogRecord& record) {
    std::vector<std::string> gains;
    for (const auto& [key, amount] : plainGains) {
        // An amount of 0 means that the record brought none of this kind, so it is not mentioned.
        if ((record.*amount)() > 0)
            gains.push_back(Locales::counted(Locales::Get(key), (record.*amount)()));
    }
    if (const std::string name = WeaponCenterSystem::getCardNameAll(record.wpccomid()); !name.empty())
        gains.push_back(Locales::counted(name + Locales::Get("bagItemUse_level", positional(record.wpccomlv())),
                                         record.wpccomcnt()));

    // Ids and counts are parallel lists, and the shorter one sets the end: three ids with two
    // counts give at most two entries.
    const auto addEach = [&](const LogNumbers& ids, const LogNumbers& counts, std::string (*nameOf)(int)) {
        for (int place = 0; place < std::min(ids.size(), counts.size()); ++place) {
            if (const std::string name = nameOf(ids[place]); !name.empty())
                gains.push_back(Locales::counted(name, counts[place]));
        }
    };
    addEach(record.itemtype(), record.itemcnt(), GlobalFunction::getCardNameByID);
    addEach(record.armytype(), record.armycnt(), loggedUnitName);
    addEach(record.weaponid(), record.weaponcnt(), loggedComponentName);
    return join(gains, Locales::joint("，"));
}

/// A gem or a hero's piece is named alone.
std::string loggedGains(const LogRecord& record) {
    // The gem is looked at first, so a record that carries both a gem and a hero's piece names
    // only the gem.
    if (record.gemtype() > 0) {
        const std::string type = Locales::Get("jewelType" + std::to_string(record.gemtype()));
        return Locales::counted(Locales::Get("jewelLevelAndType", positional(record.gemlv(), type)), record.gemcnt());
    }
    // Types count from 1 but their keys from 0: type 3 reads "superHeroPiece2".
    if (record.heropiecetype() > 0)
        return Locales::counted(Locales::Get("superHeroPiece" + std::to_string(record.heropiecetype() - 1)),
                                record.heropiececount());
    return usualGains(record);
}

std::string lineOf(const LogRecord& record, const std::string& keyPrefix, const TextValues& values,
                   std::string (*gainsOf)(const LogRecord&)) {
    // Must come before `eventKeys` is indexed, as the number is the server's. With eight keys, 0
    // to 7 pass. A new event needs its key at the matching place in that array.
    const bool isKnownEvent = record.logtype() >= 0 && record.logtype() < std::ssize(eventKeys);
    if (!isKnownEvent || !BagCardItemConfig::getCardConfigByItemId(record.itemid()))
        return {};
    std::string line = Locales::Get(keyPrefix + eventKeys[record.logtype()], values);
    // The gains follow the sentence after a comma. If none can be worded, the line ends without
    // that part.
    if (static_cast<BagEvent>(record.logtype()) == BagEvent::Used) {
        if (const std::string gains = gainsOf(record); !gains.empty())
            line += Locales::joint("，") + Locales::Get("bagLog_gain", positional(gains));
    }
    return line + "\n";
}

/// "1944/06/06/06:30:00", in the device's time zone.
std::string logDate(std::time_t time) {
    std::tm local{};
    // Fills the local `tm`, so no buffer is shared with other callers as with `localtime`.
    localtime_r(&time, &local);
    char text[32];
    // `strftime` returns how many characters it wrote, and that becomes the length of the string.
    // A date with a year of four digits takes 19, well within the 32.
    return {text, std::strftime(text, sizeof text, "%Y/%m/%d/%H:%M:%S", &local)};
}

} // namespace

void BagLogData::processData(const wire::RseLogGet& answer) {
    if (!answer.baglog().empty()) {
        // Sorted as a copy, because the answer itself is const.
        std::vector<LogRecord> records(answer.baglog().begin(), answer.baglog().end());
        // Dates 10, 30, 20 become 30, 20, 10. Records of the same date keep the server's order.
        std::ranges::stable_sort(records, std::greater(), &LogRecord::date);
        logList.clear();
        // A record that cannot be worded still adds an empty text, so the list has one entry for
        // each record.
        std::ranges::transform(records, std::back_inserter(logList), GetLogContent);
    }
    // Done after an empty answer too; the window then updates from the list it already had.
    if (auto* window = WindowManager::getInstance().getCurrentWindowOpened<Wnd_Bag>(WindowManager::BagWindow))
        window->updateBagLog();
}

std::string BagLogData::GetLogContent(const wire::BagItemLog& record) {
    const std::string item = GlobalFunction::getCardNameByID(record.itemid());
    return lineOf(record, "bagLog_", positional(logDate(record.date()), item, record.count()), loggedGains);
}

std::string BagLogData::GetUseItemTip(const wire::BagItemLog& record) {
    const std::string item = GlobalFunction::getCardNameByID(record.itemid());
    // The values are numbered differently from those of "bagLog_": the item comes first here, but
    // second there, after the date.
    return lineOf(record, "bagUse_", positional(item, record.count()), usualGains);
}
