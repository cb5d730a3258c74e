#pragma once

#include "core/rules/Table.h"
#include "features/festivals/rules/FestivalRules.h"
#include "server/players/Goods.h"

namespace server {

/// Candies are counted for a day, the others for a festival.
enum class Gathered { Candies = 1, Socks, Snowballs };

struct FestivalPrize {
    Gathered ranking{};
    int place = 0;
    int item = 0;
    int count = 0;

    static constexpr std::string_view table = "FestivalPrizes";
    static Columns<FestivalPrize> columns() {
        return {{"ranking", &FestivalPrize::ranking},
                {"place", &FestivalPrize::place},
                {"item", &FestivalPrize::item},
                {"count", &FestivalPrize::count}};
    }
};

/// Nothing for a place that is not rewarded.
std::optional<Counted> prizeForPlace(Gathered ranking, int place);

/// The best of those who play and of the prepared commanders. It is worked out from the records and the clock.
class FestivalRanking {
public:
    struct Entry {
        std::int64_t id = 0;
        std::string name;
        int count = 0;
        int memberLevel = 0; ///< on the outside platform
    };

    /// As the viewer's calendar has it: no commander gathers anything outside a festival.
    FestivalRanking(Server& server, const Player& viewer, Gathered what, const FestivalPeriod& period);

    const std::vector<Entry>& entries() const { return _entries; }
    /// From 1; 0 for who is not among them.
    int placeOf(const Player& player) const;

private:
    void addCommanders(Gathered what, const FestivalPeriod& period);

    std::vector<Entry> _entries;
};

} // namespace server
