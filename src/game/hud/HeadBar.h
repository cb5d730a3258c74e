#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace platform {
class Sprite;
class TextField;
} // namespace platform

struct LevelRecord;

/// The plate in the upper left corner: whose base this is and its level; at home also the population, the fight
/// points and the VIP badge.
class HeadBar {
public:
    explicit HeadBar(platform::Sprite& artwork);

    platform::Sprite& artwork() const { return _artwork; }

    /// Shows the parts that the mode has.
    void Setup();
    void Update();

    /// Each of the next four.
    void showStanding();
    void updateRankName();
    void updateFightPoint();
    void updateVelmarIcon();
    void updateVIPLevel();
    /// Draws the bar anew: away from home at once, else with the next update.
    void updateName();

private:
    void SetPoints(const LevelRecord& standing);
    void showGuildWarLines();
    void showPopulation();
    platform::TextField& field(std::string_view path) const;

    platform::Sprite& _artwork;
    std::optional<std::int64_t> _points; ///< as drawn; without them the next update draws the bar anew
    int _ownLevel = 0;                   ///< as last shown at home
};
