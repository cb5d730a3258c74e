/*
 * Plays the fitting, raising and removing of tower drawings through the game's windows, and
 * compares three things: the tower's own values, the texts on the screen and the server's record.
 * The main test carries one turret through the whole sequence, each step building on the drawings
 * left by the one before, and then reloads the base. Two shorter tests cover the payments offered
 * for raising and the change to another commander's base.
 */
#include "HoldingTheLine.h"
#include "base/yard/Buildings.h"
#include "base/yard/Selecting.h"
#include "base/yard/Switching.h"
#include "buildings/kinds/BuildingTower.h"
#include "core/global/Switches.h"
#include "features/defence/DefenceDrawingInfoManager.h"
#include "features/defence/windows/DrawingParts.h"
#include "platform/scene/SceneSprite.h"
#include "server/prepared/Commanders.h"

namespace {

class WithDrawings : public HoldingTheLine {
protected:
    /// Opens the picker of a slot, and confirms the entry of that name.
    void pick(std::string_view opener, const std::string& name) {
        tap({opener});
        int index = 0;
        while (textOf("card" + std::to_string(index) + ".name_txt") != name)
            ++index;
        tap({"card" + std::to_string(index), "drawingPicker.btn"});
    }

    /// What one shot takes from a tank that only this tower can hurt.
    int shotAtATank() {
        // Every other tower is put out of action for a long time, so the damage measured can come
        // only from this turret.
        for (const auto& [id, other] : BASE::_buildingsTowers)
            other->_countdownDisable = other.get() == &turret ? 0 : 10'000;
        Unit& tank = *Units::Spawn(turret.position() + platform::Point{0, -100}, Units::UNIT_VEHICLE_MEGATANK,
                                   Units::NO_ID, {.side = Side::Attacker});
        // The tank is held still, so the distance stays the same from one measurement to the next.
        tank.Disable(10'000);
        EXPECT_TRUE(player.waitUntil([&] { return tank._health < tank._maxHealth; }, 5s));
        const int damage = tank._maxHealth - tank._health;
        tank.Remove();
        player.wait(1s);
        return damage;
    }

    // Missing parts of the suit appear in the grey #999999. The first slot must be filled, because
    // its row is dereferenced.
    std::string suitLinesOfFirstSlot() const {
        const DefenceDrawingInfoManager& drawings = DefenceDrawingInfoManager::getInstance();
        return getSuitTipIfAchieve(*drawings.getDefDrawingByBuilding(turret).at(0).row, drawings.setOf(turret));
    }

    static bool isTinted(BuildingBase& tower) { return tower._buildingDisplay.topSprite().colorMatrix().has_value(); }

    // Refers to the building object of the base as first loaded. After another load the tower has
    // to be looked up again by its id.
    BuildingTower& turret = *BASE::getBuildingsByType(BuildingType::GunTurret).front()->as<BuildingTower>();
};

} // namespace

TEST_F(WithDrawings, ATowerFollowsItsDrawingsAsTheyAreFittedRaisedAndTakenOff) {
    // Taken before anything is fitted; all later expectations are worked out from these bare
    // values.
    const int damage = turret._damage, health = turret._hpMax, range = turret._range, bareShot = shotAtATank();
    // Each share is rounded down on its own before they are added. For a value of 30, 6% and 5%
    // give 1 + 1 = 2, whereas 11% at once would give 3.
    const auto share = [](int value, int percent) { return value * percent / 100; };
    ASSERT_FALSE(isTinted(turret));
    BASE::BuildingSelect(turret);
    player.wait(600ms);
    tap({"defenceDrawings", "item_0.empty.btn_equipt", "drawingPicker.btn"});
    EXPECT_TRUE(isTold("No drawing is chosen"));
    tap({"drawingPicker.exit_bt"});

    pick("item_0.empty.btn_equipt", "Oiled Breech");
    EXPECT_EQ(turret._damage, damage + share(damage, 6));
    EXPECT_EQ(textOf("attack_num_tf"), std::to_string(turret._damage) + " (+" + std::to_string(share(damage, 6)) + ")");
    EXPECT_TRUE(isTinted(turret));
    // The second breech stays in the bag and serves as material for the raise below.
    EXPECT_EQ(server::itemCount(record(), 60501), 1);
    EXPECT_THAT(suitLinesOfFirstSlot(), HasSubstr("#999999"));

    // A slot does not take a drawing of a kind the tower already carries. The picker stays open
    // after the refusal and has to be closed.
    pick("item_1.empty.btn_equipt", "Twin Belt Feed");
    EXPECT_TRUE(isTold("of this kind"));
    tap({"drawingPicker.exit_bt"});

    // The suit adds 10% of hit points and 5% of damage.
    pick("item_1.empty.btn_equipt", "Riveted Plates");
    pick("item_2.empty.btn_equipt", "Field Telescope");
    // The hit points now equal the raised maximum: fitting the plates also fills up the gain.
    EXPECT_THAT(std::tuple(turret._damage, turret._hpMax, turret._hp, turret._range),
                FieldsAre(damage + share(damage, 6) + share(damage, 5), health + share(health, 8) + share(health, 10),
                          turret._hpMax, range + 12));
    EXPECT_THAT(suitLinesOfFirstSlot(), Not(HasSubstr("#999999")));

    const std::int64_t exploit = record().exploit();
    tap({"item_0.filled.btn_levelup", "exploit.button"});
    EXPECT_TRUE(isTold("chosen as material"));
    pick("skillLite0", "Oiled Breech");
    EXPECT_EQ(textOf("successRrate_tf"), "Chance: 99%");
    tap({"exploit.button"});
    EXPECT_EQ(textOf("item_0.lines.level_tf"), "Level 2");
    EXPECT_THAT(std::tuple(record().exploit(), server::itemCount(record(), 60501)), FieldsAre(exploit - 200, 0));
    // Level 2 gives 8% in place of 6%, not on top of it.
    EXPECT_EQ(turret._damage, damage + share(damage, 8) + share(damage, 5));

    // Without the telescope the suit is broken; the cores add 20% against vehicles.
    tap({"item_2.filled.btn_unload"});
    pick("item_2.empty.btn_equipt", "Tungsten Cores");
    EXPECT_THAT(std::tuple(turret._range, server::itemCount(record(), 60601)), FieldsAre(range, 2));
    player.savePicture("drawings_fitted");
    tap({"exit_bt"});
    // 1.28 is 1 + 8% from the breech + 20% from the cores. The percentages are added, and the
    // suit's 5% is gone.
    EXPECT_NEAR(shotAtATank(), bareShot * 1.28, 2);

    // Loading creates new building objects, so only the id is carried across.
    const int id = turret._id;
    BASE::LoadBase();
    player.wait(1s);
    waitForBase();
    player.wait(1s);
    BuildingTower& loaded = *BASE::getBuilding(id)->as<BuildingTower>();
    EXPECT_EQ(loaded._damage, damage + share(damage, 8));
    EXPECT_TRUE(isTinted(loaded));
    DefenceDrawingInfoManager::onClickDefenceDrawingEntrance(loaded);
    tap({"item_0.filled.btn_unload", "item_1.filled.btn_unload", "item_2.filled.btn_unload"});
    EXPECT_THAT(std::tuple(loaded._damage, loaded._hpMax, isTinted(loaded)), FieldsAre(damage, health, false));
    // The raised breech returns as item 60502, not as the 60501 it began as.
    EXPECT_EQ(server::itemCount(record(), 60502), 1) << "it keeps its level";
}

TEST_F(WithDrawings, RaisingOffersOnlyThePaymentsThatTheStepAndTheEditionTake) {
    const struct {
        int item;
        bool barsCredits;
        bool offersMerit, offersCredits;
    } steps[] = {{61705, false, true, true},
                 {61706, false, false, true},
                 {61708, false, false, false}, // its top level
                 {61705, true, true, false},
                 {61706, true, false, false}};
    for (const auto& step : steps) {
        GLOBAL::_drelkWenhuashu = step.barsCredits;
        // The slot is built straight from the table row, so nothing has to be fitted or owned to
        // open the window.
        const DrawingSlot slot{&turret,
                               {.row = DefenceDrawingInfoManager::tables().getDefenceDrawingCfgById(step.item)}};
        WindowManager::getInstance().openWindow(WindowManager::LevelUpDrawingWindow, slot);
        player.waitFor("skillLite0");
        EXPECT_THAT(std::tuple(player.sees("exploit.button"), player.sees("medal.button")),
                    FieldsAre(step.offersMerit, step.offersCredits))
            << step.item;
        WindowManager::getInstance().closeWindow(WindowManager::LevelUpDrawingWindow);
        player.wait(600ms);
    }
}

TEST_F(HoldingTheLine, AnotherBaseBringsItsOwnDrawings) {
    const auto tinted = [] {
        std::vector<int> qualities;
        for (const auto& [id, tower] : BASE::_buildingsTowers) {
            // Zero means that the tower carries no drawing, and such towers are left out.
            if (const int quality = DefenceDrawingInfoManager::getInstance().getColorNum(id))
                qualities.push_back(quality);
        }
        // The towers come in the order of their ids, so the qualities are sorted to make the
        // comparison independent of it.
        std::ranges::sort(qualities);
        return qualities;
    };
    EXPECT_THAT(tinted(), ElementsAre(2, 3, 4, 5));
    BASE::LoadBase(std::to_string(server::commanderId(90)), Mode::View);
    player.wait(1s);
    waitForBase();
    EXPECT_THAT(tinted(), ElementsAre(2, 2));
}
