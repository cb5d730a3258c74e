/*
 * Reads the campaign's stages from the packaged list and leads the player to the base of one. A
 * stage's key is its position in that list, and `scout` uses it both as the target of the attack
 * and as the base to load. Inserting an element therefore renumbers all stages after it.
 */
#include "features/world/CampaignStage.h"

#include "base/yard/Switching.h"
#include "battle/attacks/AttackKind.h"
#include "launcher/EnvironmentParameter.h"
#include "launcher/operator/PlayerGuideLog.h"

#include <pugixml.hpp>

std::vector<CampaignStage> CampaignStage::readAll() {
    const std::optional<pugi::xml_document> list = EnvironmentParameter::zhanyiXML();
    if (!list)
        return {};
    std::vector<CampaignStage> stages;
    for (const pugi::xml_node element : list->child("Zhanyi").children("subZhanyi")) {
        // An absent attribute reads as an empty text, and an absent ground as 0.
        const auto text = [element](const char* attribute) {
            return std::string(element.attribute(attribute).value());
        };
        stages.push_back({.key = int(stages.size()) + 1,
                          .name = text("name"),
                          .subtitle = text("name2"),
                          .side = text("detail_2"),
                          .story = text("detail"),
                          .picture = "zhanyi/" + text("imagePath") + ".jpg",
                          .date = text("time"),
                          .ground = element.attribute("ground").as_int()});
    }
    return stages;
}

void CampaignStage::scout() const {
    // If setting out is refused, nothing is logged and no base is loaded.
    if (!ATTACK::setOut(ATTACK::Kind::Campaign, std::to_string(key), name, ground))
        return;
    PlayerGuideLog::getInstance().log("detectPVE1", std::to_string(GLOBAL::pveLevel));
    BASE::LoadBase(std::to_string(key), Mode::WmView);
}
