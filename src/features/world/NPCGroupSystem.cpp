/*
 * Leads the event from the server's settings to the loaded stage: the settings fix group and
 * hours, a stage is chosen, the server is asked, and its answer starts the attack. The chosen
 * stage is the state shared by request, answer, bonus and prize; without one they do nothing or
 * yield nothing. `setGroupCustomData` therefore has to succeed before `sendAttackerRequset`.
 */
#include "features/world/NPCGroupSystem.h"

#include "base/yard/EnterMode.h"
#include "base/yard/Saving.h"
#include "base/yard/Switching.h"
#include "battle/Reports.h"
#include "battle/attacks/AttackKind.h"
#include "core/global/Modes.h"
#include "core/tables/AssetManager.h"
#include "core/text/Locales.h"
#include "features/world/WorldExchanges.h"
#include "platform/foundation/Strings.h"
#include "ui/WindowManager.h"
#include "world.pb.h"

namespace {

// A description of one UTF-16 unit is tried as a key: "3" looks up "npcGroup_armyName_3". A longer
// one is the name itself, and also what remains if the lookup gives nothing.
std::string armyNameOf(const NPCGroupCustomData& stage) {
    const bool isKey = platform::utf16Length(stage.description) == 1;
    const std::string name = isKey ? Locales::Get("npcGroup_armyName_" + stage.description) : "";
    return name.empty() ? stage.description : name;
}

} // namespace

void NPCGroupSystem::setGroupBaseData(const wire::RseBaseChgData& event) {
    groupID = event.periods();
    custom = event.custom();
    hours = {event.timeopen(), event.timeover()};
}

void NPCGroupSystem::open() {
    // Being at home is tested first, so elsewhere no tip about the hours appears.
    if (!isHome() || !hours.admit())
        return;
    InNPCGroup = true;
    WindowManager::getInstance().openWindow(WindowManager::NPC_GROUP_WINDOW);
}

std::vector<NPCGroupCustomData> NPCGroupSystem::stages() {
    return getNpcCustomDataById(AssetManager::table<NPCGroupCustomData>(), groupID);
}

bool NPCGroupSystem::setGroupCustomData(const std::vector<NPCGroupCustomData>& stages, int order) {
    // Numbers below 1 choose the first stage.
    const auto stage = std::ranges::find(stages, std::max(order, 1), &NPCGroupCustomData::customOrder);
    if (stage == stages.end())
        return false;
    npcCustomData = *stage;
    return true;
}

void NPCGroupSystem::sendAttackerRequset() {
    if (!npcCustomData)
        return;
    BASE::Save(BASE::Urgency::AtOnce); // the switch to the stage does not wait for a save
    GLOBAL::forcePeopleCheck();
    CommunicateWatcher::requestNpcStage(*npcCustomData);
}

void NPCGroupSystem::processNPCGroupActive(const wire::RseNPCActive& answer) {
    // The player may have left home while the answer was on its way; then it is dropped.
    if (answer.type() != attackNpcStage || answer.ret() != 0 || !npcCustomData || !isHome())
        return;
    const std::string baseId = std::to_string(npcCustomData->npcID);
    if (!ATTACK::setOut(ATTACK::Kind::NpcGroup, baseId, armyNameOf(*npcCustomData)))
        return;
    if (BASE::isSaved()) // or else the load takes the usual way, behind a save
        GLOBAL::Setup(Mode::WmView);
    BASE::LoadBase(baseId, Mode::WmView);
}

double NPCGroupSystem::getAddNpcGroupValueTwo(const BonusQuery& query, double value) {
    if (query.side == Side::Attacker || ATTACK::kind() != ATTACK::Kind::NpcGroup || !npcCustomData)
        return 0;
    // The bonus is a percentage and only the addition is returned: a value of 200 with a bonus of
    // 15 gives 30, not 230.
    return value * npcCustomData->bonusTo(query.ability) / 100;
}

std::optional<MetalAndOil> NPCGroupSystem::getNpcAwardData() {
    if (!npcCustomData)
        return std::nullopt;
    return MetalAndOil{npcCustomData->metal, npcCustomData->oil};
}
