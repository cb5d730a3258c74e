#pragma once

#include "core/Records.h"

#include <string>
#include <vector>

/// One stage of the campaign, as the packaged list tells of it.
struct CampaignStage {
    /// In the order in which they are fought.
    static std::vector<CampaignStage> readAll();

    /// Leaves the own base to look at this stage's.
    void scout() const;

    int key = 0; ///< its number, from 1
    std::string name;
    std::string subtitle;
    std::string side;
    std::string story;
    std::string picture; ///< a path of the `ImageCache`
    std::string date;
    int ground = 0; ///< as `GLOBAL::pveGround`
};

namespace GLOBAL {

inline int pveLevel = 0;         ///< campaign progress
inline int pveZengyuanLevel = 0; ///< where reinforcements were last granted

} // namespace GLOBAL
