/*
 * Reads the table of newcomer's targets from XML into plain records. The programme hands its child
 * elements to the day records, and these hand theirs to the single targets, both through
 * recordsInside. A day has no number of its own here: its place among the elements decides which
 * day it is.
 */
#include "features/tutorial/rules/FreshTargetConfig.h"

#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"

#include <pugixml.hpp>

using namespace platform;

namespace {

FreshTargetReward targetRewardIn(pugi::xml_node element, const char* listName) {
    const std::vector<std::string> list = split(element.attribute(listName).value(), ",");
    const auto amountAt = [&](std::size_t place) {
        // A short list is allowed: "300,200" gives 300 metal, 200 oil and 0 credits. Text that is
        // not a number also counts as 0.
        return place < list.size() ? wholePartInt(parseNumber(list[place]).value_or(0)) : 0;
    };
    return {.metal = amountAt(0),
            .oil = amountAt(1),
            .credits = amountAt(2),
            .soldierId = element.attribute("soldierId").as_int(),
            .soldierMount = element.attribute("soldierMount").as_int()};
}

/// Whatever the child elements are called.
template <class Record>
std::vector<Record> recordsInside(pugi::xml_node parent) {
    std::vector<Record> records;
    for (const pugi::xml_node child : parent.children()) {
        // Nodes that are not elements are passed over, so they do not shift the numbering.
        if (child.type() == pugi::node_element)
            records.emplace_back().initWithXml(child);
    }
    return records;
}

} // namespace

void FreshTargetSingleTarget::initWithXml(pugi::xml_node element) {
    type = TargetType{element.attribute("type").as_int()};
    total = element.attribute("total").as_int();
    reward = targetRewardIn(element, "reward");
}

void FreshTargetDayTarget::initWithXml(pugi::xml_node element) {
    all_finish_reward = targetRewardIn(element, "all_finish_reward");
    target = recordsInside<FreshTargetSingleTarget>(element);
    // DayProgress has room for six targets besides the whole day, and rows index its arrays
    // directly. Of eight targets, the first six stay.
    if (std::ssize(target) > FreshTargetConfig::mostTargetsADay)
        target.resize(FreshTargetConfig::mostTargetsADay);
}

void FreshTargetConfig::initWithXml(pugi::xml_node element) {
    if (!element)
        return;
    // The table may write colours as "0xFF8800"; that becomes "#FF8800".
    const auto colour = [&](const char* name) { return replaceFirst(element.attribute(name).value(), "0x", "#"); };
    color_has_finish = colour("color_has_finish");
    color_not_finish = colour("color_not_finish");
    color_not_open = colour("color_not_open");
    color_has_overdue = colour("color_has_overdue");
    color_has_got = colour("color_has_got");
    total_day = element.attribute("total_day").as_int();
    cash = element.attribute("cash").as_int();
    day_target = recordsInside<FreshTargetDayTarget>(element);
}

const FreshTargetDayTarget* FreshTargetConfig::day(int number) const {
    // Seven days answer to 1 through 7, while 0 and 8 give null.
    return number >= 1 && number <= std::ssize(day_target) ? &day_target[number - 1] : nullptr;
}
