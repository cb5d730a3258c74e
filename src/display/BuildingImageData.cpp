/*
 * Reads the descriptions of building art from installed files and looks them up by type, level or
 * picture name. Each table is read at its first use and kept in a static of the function that
 * needs it, so later calls touch no file. Since the art table is not changed after that, the
 * pointers that `of` returns stay valid while the program runs.
 */
#include "display/BuildingImageData.h"

#include "core/tables/XMLParser.h"
#include "platform/foundation/Json.h"
#include "platform/foundation/Numbers.h"
#include "platform/storage/Folders.h"

#include <algorithm>

using namespace platform;

namespace {

using ArtByLevel = std::map<int, BuildingImageData>;
using SizeByName = std::map<std::string, Size>;

constexpr std::pair<BuildingState, const char*> stateSuffixes[] = {
    {BuildingState::Normal, ""}, {BuildingState::Damaged, "damaged"}, {BuildingState::Destroyed, "destroyed"}};

// A missing file gives an empty text, which `readSizes` turns into an empty table.
std::string artFile(const std::string& name) {
    return Folders::readInstalled("assets/atlases/" + name).value_or("");
}

// A state's keys are "top" and "anim" plus its suffix, as in "topdamaged". A top is a name and an
// [x, y] offset; an animation is a name, four numbers for its area and a frame count. A state
// without a key gets no entry, which is how the drawing code knows that there is nothing to show.
BuildingImageData readLevel(const Json& record) {
    BuildingImageData art;
    for (const auto& [state, suffix] : stateSuffixes) {
        if (const auto top = record.find(std::string("top") + suffix); top != record.end())
            art.tops[state] = {top->at(0), {top->at(1).at(0), top->at(1).at(1)}};
        if (const auto animation = record.find(std::string("anim") + suffix); animation != record.end()) {
            const Json& area = animation->at(1);
            art.animations[state] = {
                animation->at(0), {area.at(0), area.at(1), area.at(2), area.at(3)}, animation->at(2)};
        }
    }
    return art;
}

std::map<BuildingType, ArtByLevel> readImageData() {
    std::map<BuildingType, ArtByLevel> types;
    const Json file = Json::parse(artFile("buildingImageData.json"));
    for (const auto& [type, records] : file.items())
        for (const auto& [key, record] : records.items())
            if (const auto level = parseInteger(key))
                types[BuildingType(std::stoi(type))][int(*level)] = readLevel(record);
    return types;
}

SizeByName readSizes(const std::string& description) {
    SizeByName sizes;
    if (const auto document = XMLParser::parse(artFile(description + ".xml")))
        for (const auto region : document->document_element().children("SubTexture"))
            sizes[region.attribute("name").value()] = {region.attribute("width").as_double(),
                                                       region.attribute("height").as_double()};
    return sizes;
}

} // namespace

const BuildingImageData* BuildingImageData::of(BuildingType type, int level) {
    static const auto types = readImageData();
    const auto levels = types.find(type);
    if (levels == types.end())
        return nullptr;
    // Art holds from its level up to the next one listed. With art for 1, 4 and 7, level 5 steps
    // back from 7 to 4, and level 0 counts as 1. If the lowest entry lies above the level, there
    // is none to step back to and the result is null.
    const auto above = levels->second.upper_bound(std::max(level, 1));
    return above == levels->second.begin() ? nullptr : &std::prev(above)->second;
}

Size BuildingImageData::untrimmedSize(const std::string& top) {
    static const SizeByName sizes = readSizes("BuildingAssetsOldXML");
    const auto size = sizes.find(top);
    return size == sizes.end() ? Size{} : size->second;
}

Size BuildingImageData::untrimmedFrameSize(BuildingType type) {
    static std::map<BuildingType, SizeByName> AnimXmlCache;
    // The entry is made before reading, so a type without a file keeps an empty table and is not
    // read again.
    const auto [sizes, isNew] = AnimXmlCache.try_emplace(type);
    if (isNew)
        sizes->second = readSizes("Building" + std::to_string(numberOf(type)) + "AnimXML");
    // The first frame by name stands for the size of them all.
    return sizes->second.empty() ? Size{} : sizes->second.begin()->second;
}
