#pragma once

#include "base/yard/Buildings.h"
#include "buildings/BuildingBase.h"
#include "harness/Matchers.h"
#include "server/base/Buildings.h"
#include "support/StarterBase.h"
#include "support/WithGame.h"

/// A newcomer in the own base, who does everything by taps. The real server answers.
class AtHome : public WithGame {
protected:
    using Point = platform::Point;
    using Names = std::vector<std::string>;

    /// Places on the grid that the starter base leaves free.
    static constexpr Point clearings[] = {{-400, -300}, {-400, -120}, {-400, 60}, {300, 200}, {-300, 220}};

    AtHome();

    static BuildingBase& building(int id) { return *BASE::_buildingsAll.at(id); }
    server::Building& onServer(int id) { return *server::findBuilding(record(), id); }
    /// Shows the base as the server has it by now.
    void reload();

    /// Taps, and waits for what the server has to say.
    void tap(std::string_view path);
    void tapBuilding(int id);
    /// Taps the building, then that button of its pop-up.
    void use(int id, std::string_view action);
    /// Taps bare ground.
    void letGo();
    void closeBoxes();

    /// Through the menu, with that place of the grid in the middle of the screen.
    void openCatalogue(Point place = clearings[0]);
    /// Turns the strip of that tab to the card, and gives its path.
    std::string showCard(int tab, const std::string& title);
    void confirmPlace();

    /// The buttons of the pop-up, from left to right.
    Names actions();

    std::vector<wire::RceBuildingModify> operations; ///< as the server got them

private:
    void lookAt(Point onMap);
};
