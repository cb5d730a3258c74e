#include "features/world/RankListManager.h"

#include "session.pb.h"

RankListManager& RankListManager::getInstance() {
    static RankListManager instance;
    return instance;
}

void RankListManager::setSwitchInfo(const wire::MiscLock& switches) {
    _switches = {
        {"FightPointRank", switches.rankcombatval()},     {"BattleGenerals", switches.rankadmiralinuse()},
        {"GeneralPointsRank", switches.rankadmiral()},    {"GuildHonorRank", switches.rankguild()},
        {"PersonalHonorRank", switches.rankguildhonor()},
    };
}

bool RankListManager::isOpen() const {
    return _switches.empty() || std::ranges::any_of(_switches, &Struct_RankSwitch::isOn);
}
