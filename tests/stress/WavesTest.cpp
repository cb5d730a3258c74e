// One day of the defence event, to see how far a player comes. tests/stress/waves plays many, and makes a table of
// them.
//
// LEVEL is the player's, and SEED chooses the base. Its towers look to all sides, its housing is full, and it loses for
// good whoever falls.
// STRENGTH is 1 to 3 for always the same, or 0 for a player who chooses: the hardest as long as it costs him little,
// and a lesser one each time that it costs him much. MEANS is what he makes use of: nothing (0), the bonuses that his
// stars buy (1), also good drawings on his guns and mortars (2), and also the hospital, which revives whoever has
// fallen (3).

#include "base/yard/Buildings.h"
#include "base/yard/Switching.h"
#include "battle/units/Units.h"
#include "buildings/BuildingBase.h"
#include "defence/HoldingTheLine.h"
#include "server/base/Buildings.h"
#include "server/base/Ground.h"
#include "server/prepared/Arsenals.h"
#include "server/prepared/Commanders.h"
#include "server/prepared/Generals.h"
#include "stress/Monkey.h"
#include "stress/Recruits.h"
#include "ui/PopupQueue.h"

using namespace platform;

namespace {

/// How long a fight has got nowhere: nobody has fallen, and the buildings have lost next to nothing. Wounds do not
/// count, since a medic may heal them as fast as they are struck.
class Standstill {
public:
    /// To be called in each second of the fight. The seconds until now.
    int tick() {
        constexpr double worthWaitingFor = 0.5; // of a building
        const double standing = countStanding();
        if (std::abs(standing - _standing) < worthWaitingFor)
            return ++_seconds;
        _standing = standing;
        return _seconds = 0;
    }

private:
    /// The units, and what is left of the buildings.
    static double countStanding() {
        double standing = std::ranges::count_if(Units::_units, &Unit::isAlive);
        for (const auto& [id, building] : BASE::_buildingsAll)
            standing += double(building->_hp) / std::max(building->_hpMax, 1);
        return standing;
    }

    double _standing = 0; ///< when something last happened
    int _seconds = 0;
};

class HoldingOut : public HoldingTheLine {
protected:
    enum Means { Bonuses = 1, Drawings, Hospital };
    const int strength = settingOr("STRENGTH", 0), means = settingOr("MEANS", Bonuses);

    void settleIn() {
        server::makeCommander(record(), {.level = settingOr("LEVEL", 20), .seed = std::uint64_t(settingOr("SEED", 1))});
        spreadTowers();
        trainArmy(record());
        server::appointGenerals(record());
        server::armCommander(record());
        record().clear_drawings();
        if (means >= Drawings)
            fitDrawings();
        record().set_credits(1'000'000);
        beginAtWave(0);
        BASE::Load();
        waitForBase();
        player.wait(2s);
        POPUPS::Next(); // that he has risen to this level
        DefenceClass::requestDefenceActive(DefenceProtocol::DEFENCE_OPEN_WINDOW);
        player.wait(600ms);
    }

    /// True if the wave is held.
    bool fightWave(int difficulty) {
        DefenceClass::requestDefenceActive(DefenceProtocol::DEFENCE_START_ACTIVITY);
        player.wait(600ms);
        if (means >= Bonuses)
            buyBonus();
        DefenceClass::requestDefenceActive(DefenceProtocol::DEFENCE_SELECT_MODE, {.value = difficulty});
        player.wait(600ms);
        const int held = run().wave();
        watch();
        player.wait(1s);
        if (means >= Hospital && battle().hasPatientsFor(Cure::Revive))
            DefenceClass::requestRecoveDefenceArmy(Cure::Revive);
        else if (player.sees("DEFENCE_CURE"))
            player.tap("DEFENCE_CURE.exit_bt");
        player.waitFor("defenceWindow", 10s);
        player.tap("close_btn");
        player.wait(1s);
        return run().wave() > held;
    }

    int housingOfArmy() {
        int housing = 0;
        for (const server::Soldier& unit : record().army().units())
            housing += UnitCatalogue::find(unit.type())->storage;
        return housing;
    }

    int longestStandstill = 0; ///< in seconds

private:
    /// He gives up a wave that nobody can beat any more.
    void watch() {
        constexpr int patience = 300;
        for (Standstill standstill; battle().isStart; player.wait(1s)) {
            const int quiet = standstill.tick();
            longestStandstill = std::max(longestStandstill, quiet);
            if (quiet == patience)
                tap({"stopButton", "rightBtn"});
        }
    }

    /// The dearest that makes his soldiers tougher or hit harder.
    void buyBonus() {
        for (int offer = run().bonus_offers_size() - 1; offer >= 0; --offer) {
            const int amount = defence::bonusAmounts.at(offer);
            const bool isWanted = defence::isPercentage(defence::BonusKind{run().bonus_offers(offer)});
            if (!isWanted || run().stars() - run().stars_spent() < defence::starsFor(amount))
                continue;
            DefenceClass::requestDefenceActive(DefenceProtocol::DEFENCE_SELECT_BUFF,
                                               {.value = run().bonus_offers(offer), .value2 = amount});
            return player.wait(600ms);
        }
    }

    /// A commander's look to one side, and waves come from any.
    void spreadTowers() {
        int quarterTurns = 0;
        for (server::Building& tower : *record().mutable_base()->mutable_buildings()) {
            if (server::propsOf(tower).type != BuildingKind::Tower)
                continue;
            Point wanted = server::placeOf(tower);
            for (int turn = quarterTurns++ % 4; turn > 0; --turn)
                wanted = {-wanted.y, wanted.x};
            const server::Ground ground(record(), [&](const server::Building& other) { return &other == &tower; });
            if (const auto place = placeNear(wanted, ground, server::typeOf(tower)))
                tower.set_x(int(place->x)), tower.set_y(int(place->y));
        }
    }
    static std::optional<Point> placeNear(Point wanted, const server::Ground& ground, BuildingType type) {
        constexpr int square = 10;
        for (int ring = 0; ring < 100; ++ring)
            for (int x = -ring; x <= ring; ++x)
                for (int y = -ring; y <= ring; ++y) {
                    const Point place = wanted + Point{double(x * square), double(y * square)};
                    if (std::max(std::abs(x), std::abs(y)) == ring && ground.hasRoomFor(type, place))
                        return place;
                }
        return {};
    }

    void fitDrawings() {
        const std::map<BuildingType, std::vector<int>> drawings{{BuildingType::GunTurret, {61003, 61103, 61203}},
                                                                {BuildingType::Mortar, {61303, 61403, 61503}}};
        server::Drawings& owned = *record().mutable_drawings();
        for (const server::Building& tower : record().base().buildings()) {
            const auto suitable = drawings.find(server::typeOf(tower));
            for (int position = 0; suitable != drawings.end() && position < std::ssize(suitable->second); ++position) {
                server::TowerDrawing& drawing = *owned.add_fitted();
                drawing.set_id(owned.fitted_size());
                drawing.set_building(tower.id());
                drawing.set_position(position);
                drawing.set_item(suitable->second[position]);
            }
        }
        owned.set_last_id(owned.fitted_size());
    }
};

} // namespace

TEST_F(HoldingOut, DISABLED_ForADay) {
    constexpr double bearableLoss = 0.08;
    settleIn();
    const int whole = housingOfArmy();
    const std::int64_t merit = record().exploit();
    int difficulty = strength == 0 ? defence::difficulties : strength, withoutLoss = 0, untilHalf = 0;
    for (int left = whole; run().wave() < DefenceClass::maxdefence;) {
        const bool isHeld = fightWave(difficulty);
        const int now = housingOfArmy();
        if (now == whole)
            withoutLoss = run().wave();
        if (now * 2 > whole)
            untilHalf = run().wave();
        if (!isHeld && (strength != 0 || difficulty == 1))
            break;
        if (strength == 0 && (!isHeld || left - now > whole * bearableLoss))
            difficulty = std::max(difficulty - 1, 1);
        left = now;
    }
    std::cout << "RESULT " << record().level() << ' ' << strength << ' ' << withoutLoss << ' ' << untilHalf << ' '
              << run().wave() << ' ' << run().stars() << ' ' << record().exploit() - merit << ' ' << longestStandstill
              << std::endl;
}
