#pragma once

#include "features/store/rules/VipLevels.h"

/// The table of VIP levels.
class VIPData {
public:
    /// Null if no row has the level.
    static const VipLevel* getVIPDataBylevel(int level);
    static const std::vector<VipLevel>& getAll();
    /// The daily privileges of a level, as markup.
    static std::string getDesc(const VipLevel& level);
};
