/*
 * Reads the XML table of enemy waves and player reinforcements once, in the constructor, and then
 * answers lookups by id. Both kinds share one map: a wave has its plain number as id, a
 * reinforcement the number with "s" in front. The pointers handed out lead into that map, so they
 * hold no longer than the list itself.
 */
#include "features/defence/rules/WaveList.h"

#include "core/rules/Table.h"
#include "platform/foundation/Random.h"
#include "platform/foundation/Strings.h"

#include <algorithm>
#include <optional>
#include <pugixml.hpp>

namespace {

constexpr int largestGroup = 100;

/// "14,3,6,2"; that of a reinforcement needs no direction.
std::optional<ArmyGroup> readArmyGroup(std::string_view text) {
    const std::vector<std::string> numbers = platform::split(text, ",");
    ArmyGroup group;
    const bool isRead = numbers.size() >= 3 && readCell(numbers[0], group.type) && readCell(numbers[1], group.least) &&
                        readCell(numbers[2], group.limit) &&
                        (numbers.size() == 3 || readCell(numbers[3], group.direction));
    if (!isRead)
        return std::nullopt;
    // Both counts are held to 0 to 100, so "14,3,600,2" gives a limit of 100; type and direction
    // are taken as they stand.
    group.least = std::clamp(group.least, 0, largestGroup);
    group.limit = std::clamp(group.limit, 0, largestGroup);
    return group;
}

std::vector<ArmyGroup> readArmy(pugi::xml_attribute groups) {
    std::vector<ArmyGroup> army;
    for (const std::string& text : platform::split(groups.value(), " ")) {
        if (const auto group = readArmyGroup(text))
            army.push_back(*group);
    }
    return army;
}

} // namespace

int ArmyGroup::drawCount(platform::Random& random) const {
    // With 3 and 6 the span is 3, which gives 3, 4 or 5 units. A limit at or under the least gives
    // a span of 0 instead of a negative one.
    return least + random.below(std::max(limit - least, 0));
}

WaveList::WaveList(std::string_view xml) {
    pugi::xml_document document;
    // Text that does not parse leaves the map empty, so each lookup then gives null.
    if (!document.load_buffer(xml.data(), xml.size()))
        return;
    // When two nodes have the same id, emplace keeps the first. A missing attribute reads as empty
    // text or 0.
    for (const pugi::xml_node node : document.document_element().children("node"))
        _nodes.emplace(node.attribute("id").value(),
                       WaveNode{.army = readArmy(node.attribute("army")),
                                .name = node.attribute("name").value(),
                                .special = node.attribute("special").value(),
                                .specialArmy = readArmy(node.attribute("specialArmy")),
                                .specialCondition = node.attribute("specialCondition").as_int()});
}

const WaveNode* WaveList::wave(int number) const {
    constexpr int lastOfItsOwn = 40;
    return find(std::to_string(std::min(number, lastOfItsOwn)));
}

const WaveNode* WaveList::reinforcement(int wavesPassed) const {
    constexpr int wavesForEach = 10, strongest = 4;
    // 1 to 10 waves passed give "s1", 11 give "s2", and 31 or more stay at "s4". The clamp also
    // keeps 0 or less at "s1".
    return find("s" + std::to_string(std::clamp((wavesPassed - 1) / wavesForEach + 1, 1, strongest)));
}

const WaveNode* WaveList::find(const std::string& id) const {
    const auto node = _nodes.find(id);
    return node == _nodes.end() ? nullptr : &node->second;
}
