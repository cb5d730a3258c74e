#include "server/prepared/Keeps.h"

namespace server {
namespace {

constexpr struct Keep {
    int centreLevel;
    std::string_view drawing;
} drawnKeeps[] = {
    // A pen for the storages, at the door of the command centre.
    {1, R"(
        ..CCCCCCCC...
        ..CCCCCCCC...
        ..CCCCCCCC...
        ..CCCCCCCC...
        ..CCCCCCCC...
        ..CCCCCCCC...
        ..CCCCCCCC...
        ..CCCCCCCC...
        .............
        #############
        #mmmmm.ooooo#
        #mmmmm.ooooo#
        #mmmmm.ooooo#
        #mmmmm.ooooo#
        #mmmmm.ooooo#
        #############
    )"},
    // The storages back to back, beside the command centre.
    {1, R"(
        ........#######
        ........#mmmmm#
        CCCCCCCC#mmmmm#
        CCCCCCCC#mmmmm#
        CCCCCCCC#mmmmm#
        CCCCCCCC#mmmmm#
        CCCCCCCC#ooooo#
        CCCCCCCC#ooooo#
        CCCCCCCC#ooooo#
        CCCCCCCC#ooooo#
        ........#ooooo#
        ........#######
    )"},
    // The command centre is the fourth wall.
    {1, R"(
        ############
        #mmmmmooooo#
        #mmmmmooooo#
        #mmmmmooooo#
        #mmmmmooooo#
        #mmmmmooooo#
        ##CCCCCCCC##
        ..CCCCCCCC..
        ..CCCCCCCC..
        ..CCCCCCCC..
        ..CCCCCCCC..
        ..CCCCCCCC..
        ..CCCCCCCC..
        ..CCCCCCCC..
    )"},
    // Only the metal is thought worth a wall.
    {1, R"(
        .........#######
        .........#mmmmm#
        .........#mmmmm#
        CCCCCCCC.#mmmmm#
        CCCCCCCC.#mmmmm#
        CCCCCCCC.#mmmmm#
        CCCCCCCC.#######
        CCCCCCCC........
        CCCCCCCC........
        CCCCCCCC..ooooo.
        CCCCCCCC..ooooo.
        ..........ooooo.
        ..........ooooo.
        ..........ooooo.
    )"},
    // Two wings.
    {1, R"(
        ......CCCCCCCC......
        ######CCCCCCCC######
        #mmmmmCCCCCCCCooooo#
        #mmmmmCCCCCCCCooooo#
        #mmmmmCCCCCCCCooooo#
        #mmmmmCCCCCCCCooooo#
        #mmmmmCCCCCCCCooooo#
        ######CCCCCCCC######
    )"},
    // The command centre is walled in, and the storages stand before it.
    {1, R"(
        .##########.
        .#CCCCCCCC#.
        .#CCCCCCCC#.
        .#CCCCCCCC#.
        .#CCCCCCCC#.
        .#CCCCCCCC#.
        .#CCCCCCCC#.
        .#CCCCCCCC#.
        .#CCCCCCCC#.
        .##########.
        ............
        mmmmm..ooooo
        mmmmm..ooooo
        mmmmm..ooooo
        mmmmm..ooooo
        mmmmm..ooooo
    )"},
    // All in one yard.
    {2, R"(
        ###############
        #........mmmmm#
        #CCCCCCCCmmmmm#
        #CCCCCCCCmmmmm#
        #CCCCCCCCmmmmm#
        #CCCCCCCCmmmmm#
        #CCCCCCCCooooo#
        #CCCCCCCCooooo#
        #CCCCCCCCooooo#
        #CCCCCCCCooooo#
        #........ooooo#
        ###############
    )"},
    // A walled command centre with a storage at each corner.
    {2, R"(
        mmmmm..........ooooo
        mmmmm..........ooooo
        mmmmm##########ooooo
        mmmmm#CCCCCCCC#ooooo
        mmmmm#CCCCCCCC#ooooo
        .....#CCCCCCCC#.....
        .....#CCCCCCCC#.....
        .....#CCCCCCCC#.....
        .....#CCCCCCCC#.....
        ooooo#CCCCCCCC#mmmmm
        ooooo#CCCCCCCC#mmmmm
        ooooo##########mmmmm
        ooooo..........mmmmm
        ooooo..........mmmmm
    )"},
    // A depot, with a gun at each shoulder of the command centre.
    {2, R"(
        ..############..
        ..#mmmmmooooo#..
        ..#mmmmmooooo#..
        ..#mmmmmooooo#..
        ..#mmmmmooooo#..
        ..#mmmmmooooo#..
        ..#ooooommmmm#..
        ..#ooooommmmm#..
        ..#ooooommmmm#..
        ..#ooooommmmm#..
        ..#ooooommmmm#..
        ..############..
        ggggCCCCCCCCgggg
        ggggCCCCCCCCgggg
        ggggCCCCCCCCgggg
        ggggCCCCCCCCgggg
        ....CCCCCCCC....
        ....CCCCCCCC....
        ....CCCCCCCC....
        ....CCCCCCCC....
    )"},
    // A gatehouse: two guns before a narrow yard.
    {2, R"(
        ############
        #mmmmmooooo#
        #mmmmmooooo#
        #mmmmmooooo#
        #mmmmmooooo#
        #mmmmmooooo#
        #.CCCCCCCC.#
        #.CCCCCCCC.#
        #.CCCCCCCC.#
        #.CCCCCCCC.#
        #.CCCCCCCC.#
        #.CCCCCCCC.#
        #.CCCCCCCC.#
        #.CCCCCCCC.#
        ############
        ............
        .gggg..gggg.
        .gggg..gggg.
        .gggg..gggg.
        .gggg..gggg.
    )"},
    // Two pens, one at each corner.
    {2, R"(
        #######.........
        #mmmmm#.rrrr....
        #mmmmm#.rrrr....
        #mmmmm#.rrrr....
        #mmmmm#.rrrr....
        #mmmmm#.........
        #######.........
        ....CCCCCCCC....
        ....CCCCCCCC....
        ....CCCCCCCC....
        ....CCCCCCCC....
        ....CCCCCCCC....
        ....CCCCCCCC....
        ....CCCCCCCC....
        ....CCCCCCCC....
        .........#######
        .........#ooooo#
        ....rrrr.#ooooo#
        ....rrrr.#ooooo#
        ....rrrr.#ooooo#
        ....rrrr.#ooooo#
        .........#######
    )"},
    // A mortar pit between the storages.
    {2, R"(
        ################
        #mmmmmrrrrooooo#
        #mmmmmrrrrooooo#
        #mmmmmrrrrooooo#
        #mmmmmrrrrooooo#
        #mmmmm....ooooo#
        ################
        ................
        ....CCCCCCCC....
        ....CCCCCCCC....
        ....CCCCCCCC....
        ....CCCCCCCC....
        ....CCCCCCCC....
        ....CCCCCCCC....
        ....CCCCCCCC....
        ....CCCCCCCC....
    )"},
    // A long yard.
    {3, R"(
        ####################
        #mmmmm........ooooo#
        #mmmmmCCCCCCCCooooo#
        #mmmmmCCCCCCCCooooo#
        #mmmmmCCCCCCCCooooo#
        #mmmmmCCCCCCCCooooo#
        #oooooCCCCCCCCmmmmm#
        #oooooCCCCCCCCmmmmm#
        #oooooCCCCCCCCmmmmm#
        #oooooCCCCCCCCmmmmm#
        #ooooo........mmmmm#
        ####################
    )"},
    // Two yards that share a wall.
    {3, R"(
        .........#######......
        ##########mmmmm#.ooooo
        #CCCCCCCC#mmmmm#.ooooo
        #CCCCCCCC#mmmmm#.ooooo
        #CCCCCCCC#mmmmm#.ooooo
        #CCCCCCCC#mmmmm#.ooooo
        #CCCCCCCC#ooooo#......
        #CCCCCCCC#ooooo#.mmmmm
        #CCCCCCCC#ooooo#.mmmmm
        #CCCCCCCC#ooooo#.mmmmm
        ##########ooooo#.mmmmm
        .........#######.mmmmm
    )"},
    // A square, with the command centre in its corner.
    {3, R"(
        ################
        #CCCCCCCC.mmmmm#
        #CCCCCCCC.mmmmm#
        #CCCCCCCC.mmmmm#
        #CCCCCCCC.mmmmm#
        #CCCCCCCC.mmmmm#
        #CCCCCCCC.ooooo#
        #CCCCCCCC.ooooo#
        #CCCCCCCC.ooooo#
        #.........ooooo#
        #ooooo....ooooo#
        #ooooogggg.rrrr#
        #ooooogggg.rrrr#
        #ooooogggg.rrrr#
        #ooooogggg.rrrr#
        ################
    )"},
    // A walled depot, with the command centre as bait outside.
    {3, R"(
        #################
        #mmmmmrrrr.ooooo#
        #mmmmmrrrr.ooooo#
        #mmmmmrrrr.ooooo#
        #mmmmmrrrr.ooooo#
        #mmmmm.....ooooo#
        #ooooo.....mmmmm#
        #ooooo.rrrrmmmmm#
        #ooooo.rrrrmmmmm#
        #ooooo.rrrrmmmmm#
        #ooooo.rrrrmmmmm#
        #################
        .................
        ....CCCCCCCC.....
        ....CCCCCCCC.....
        ....CCCCCCCC.....
        ....CCCCCCCC.....
        ....CCCCCCCC.....
        ....CCCCCCCC.....
        ....CCCCCCCC.....
        ....CCCCCCCC.....
    )"},
    // A tower, stacked from the gun to the storages.
    {3, R"(
        ############
        #rrrr..rrrr#
        #rrrr..rrrr#
        #rrrr..rrrr#
        #rrrr..rrrr#
        #..........#
        #.CCCCCCCC.#
        #.CCCCCCCC.#
        #.CCCCCCCC.#
        #.CCCCCCCC.#
        #.CCCCCCCC.#
        #.CCCCCCCC.#
        #.CCCCCCCC.#
        #.CCCCCCCC.#
        #mmmmmooooo#
        #mmmmmooooo#
        #mmmmmooooo#
        #mmmmmooooo#
        #mmmmmooooo#
        ############
    )"},
    // A cross, with guns in its angles.
    {3, R"(
        .....##########.....
        gggg.#..rrrr..#.....
        gggg.#..rrrr..#.....
        gggg.#..rrrr..#.....
        gggg.#..rrrr..#.....
        .....#CCCCCCCC#.....
        mmmmm#CCCCCCCC#ooooo
        mmmmm#CCCCCCCC#ooooo
        mmmmm#CCCCCCCC#ooooo
        mmmmm#CCCCCCCC#ooooo
        mmmmm#CCCCCCCC#ooooo
        .....#CCCCCCCC#.....
        .....#CCCCCCCC#.....
        .....#..rrrr..#.gggg
        .....#..rrrr..#.gggg
        .....#..rrrr..#.gggg
        .....#..rrrr..#.gggg
        .....##########.....
    )"},
    // Storages on both flanks, and mortars behind the command centre.
    {4, R"(
        ####################
        #mmmmm........ooooo#
        #mmmmmrrrrrrrrooooo#
        #mmmmmrrrrrrrrooooo#
        #mmmmmrrrrrrrrooooo#
        #mmmmmrrrrrrrrooooo#
        #ooooo........mmmmm#
        #oooooCCCCCCCCmmmmm#
        #oooooCCCCCCCCmmmmm#
        #oooooCCCCCCCCmmmmm#
        #oooooCCCCCCCCmmmmm#
        #mmmmmCCCCCCCCooooo#
        #mmmmmCCCCCCCCooooo#
        #mmmmmCCCCCCCCooooo#
        #mmmmmCCCCCCCCooooo#
        #mmmmm........ooooo#
        ####################
    )"},
    // An inner ward for the command centre, and the storages in a row outside.
    {4, R"(
        ######################
        #......CCCCCCCC......#
        #......CCCCCCCC......#
        #.rrrr.CCCCCCCC.rrrr.#
        #.rrrr.CCCCCCCC.rrrr.#
        #.rrrr.CCCCCCCC.rrrr.#
        #.rrrr.CCCCCCCC.rrrr.#
        #......CCCCCCCC......#
        #......CCCCCCCC......#
        ######################
        ......................
        mmmmmooooo..mmmmmooooo
        mmmmmooooo..mmmmmooooo
        mmmmmooooo..mmmmmooooo
        mmmmmooooo..mmmmmooooo
        mmmmmooooo..mmmmmooooo
        ......................
    )"},
    // A long yard, heavy at one end.
    {4, R"(
        #########################
        #mmmmmooooo........mmmmm#
        #mmmmmoooooCCCCCCCCmmmmm#
        #mmmmmoooooCCCCCCCCmmmmm#
        #mmmmmoooooCCCCCCCCmmmmm#
        #mmmmmoooooCCCCCCCCmmmmm#
        #ooooommmmmCCCCCCCCooooo#
        #ooooommmmmCCCCCCCCooooo#
        #ooooommmmmCCCCCCCCooooo#
        #ooooommmmmCCCCCCCCooooo#
        #ooooommmmm........ooooo#
        #########################
    )"},
    // A deep yard, with a prism in its middle.
    {4, R"(
        #############
        #mmmmm.ooooo#
        #mmmmm.ooooo#
        #mmmmm.ooooo#
        #mmmmm.ooooo#
        #mmmmm.ooooo#
        #...pppp....#
        #...pppp....#
        #...pppp....#
        #...pppp....#
        #.CCCCCCCC..#
        #.CCCCCCCC..#
        #.CCCCCCCC..#
        #.CCCCCCCC..#
        #.CCCCCCCC..#
        #.CCCCCCCC..#
        #.CCCCCCCC..#
        #.CCCCCCCC..#
        #ooooo.mmmmm#
        #ooooo.mmmmm#
        #ooooo.mmmmm#
        #ooooo.mmmmm#
        #ooooo.mmmmm#
        #############
    )"},
    // A square, with the storages along two sides.
    {4, R"(
        ##################
        #mmmmmooooo.mmmmm#
        #mmmmmooooo.mmmmm#
        #mmmmmooooo.mmmmm#
        #mmmmmooooo.mmmmm#
        #mmmmmooooo.mmmmm#
        #...........ooooo#
        #CCCCCCCC...ooooo#
        #CCCCCCCC...ooooo#
        #CCCCCCCC...ooooo#
        #CCCCCCCC...ooooo#
        #CCCCCCCC..pppp..#
        #CCCCCCCC..pppp..#
        #CCCCCCCC..pppp..#
        #CCCCCCCC..pppp..#
        #................#
        ##################
    )"},
    // Two depots, one on each side of the command centre.
    {4, R"(
        #######..rrrr...mmmmm.
        #mmmmm#..rrrr...mmmmm.
        #mmmmm#..rrrr...mmmmm.
        #mmmmm#..rrrr...mmmmm.
        #mmmmm#CCCCCCCC.mmmmm.
        #mmmmm#CCCCCCCC#######
        #ooooo#CCCCCCCC#ooooo#
        #ooooo#CCCCCCCC#ooooo#
        #ooooo#CCCCCCCC#ooooo#
        #ooooo#CCCCCCCC#ooooo#
        #ooooo#CCCCCCCC#ooooo#
        #mmmmm#CCCCCCCC#######
        #mmmmm#.........ooooo.
        #mmmmm#..rrrr...ooooo.
        #mmmmm#..rrrr...ooooo.
        #mmmmm#..rrrr...ooooo.
        #######..rrrr...ooooo.
    )"},
    // A citadel.
    {5, R"(
        ####################
        #mmmmm.........GGGG#
        #mmmmmpppppppp.GGGG#
        #mmmmmpppppppp.GGGG#
        #mmmmmpppppppp.GGGG#
        #mmmmmpppppppp.....#
        #ooooo........ooooo#
        #oooooCCCCCCCCooooo#
        #oooooCCCCCCCCooooo#
        #oooooCCCCCCCCooooo#
        #oooooCCCCCCCCooooo#
        #mmmmmCCCCCCCCmmmmm#
        #mmmmmCCCCCCCCmmmmm#
        #mmmmmCCCCCCCCmmmmm#
        #mmmmmCCCCCCCCmmmmm#
        #mmmmm........mmmmm#
        #.....rrrrrrrrooooo#
        #GGGG.rrrrrrrrooooo#
        #GGGG.rrrrrrrrooooo#
        #GGGG.rrrrrrrrooooo#
        #GGGG.........ooooo#
        ####################
    )"},
    // A walled command centre in a ring of towers and storages.
    {5, R"(
        mmmmm....GGGG....ooooo
        mmmmm....GGGG....ooooo
        mmmmm....GGGG....ooooo
        mmmmm....GGGG....ooooo
        mmmmm............ooooo
        ......##########......
        ......#CCCCCCCC#......
        ......#CCCCCCCC#......
        .pppp.#CCCCCCCC#.pppp.
        .pppp.#CCCCCCCC#.pppp.
        .pppp.#CCCCCCCC#.pppp.
        .pppp.#CCCCCCCC#.pppp.
        ......#CCCCCCCC#......
        ......#CCCCCCCC#......
        ......##########......
        ooooo............mmmmm
        ooooo....GGGG....mmmmm
        ooooo....GGGG....mmmmm
        ooooo....GGGG....mmmmm
        ooooo....GGGG....mmmmm
    )"},
    // A rampart, with prisms between the storages.
    {5, R"(
        ##############################
        #mmmmmpppp.........ooooommmmm#
        #mmmmmpppp.CCCCCCCCooooommmmm#
        #mmmmmpppp.CCCCCCCCooooommmmm#
        #mmmmmpppp.CCCCCCCCooooommmmm#
        #mmmmm.....CCCCCCCCooooommmmm#
        #ooooo.....CCCCCCCCmmmmmooooo#
        #ooooopppp.CCCCCCCCmmmmmooooo#
        #ooooopppp.CCCCCCCCmmmmmooooo#
        #ooooopppp.CCCCCCCCmmmmmooooo#
        #ooooopppp.........mmmmmooooo#
        ##############################
    )"},
    // A battery of prisms, and the storages behind it.
    {5, R"(
        ######################
        #pppp.pppp..pppp.pppp#
        #pppp.pppp..pppp.pppp#
        #pppp.pppp..pppp.pppp#
        #pppp.pppp..pppp.pppp#
        #....................#
        #......CCCCCCCC......#
        #......CCCCCCCC......#
        #mmmmm.CCCCCCCC.ooooo#
        #mmmmm.CCCCCCCC.ooooo#
        #mmmmm.CCCCCCCC.ooooo#
        #mmmmm.CCCCCCCC.ooooo#
        #mmmmm.CCCCCCCC.ooooo#
        #......CCCCCCCC......#
        #ooooommmmmooooommmmm#
        #ooooommmmmooooommmmm#
        #ooooommmmmooooommmmm#
        #ooooommmmmooooommmmm#
        #ooooommmmmooooommmmm#
        ######################
    )"},
    // A fortress, with a tower in each corner.
    {5, R"(
        ######################
        #pppp.mmmmmooooo.GGGG#
        #pppp.mmmmmooooo.GGGG#
        #pppp.mmmmmooooo.GGGG#
        #pppp.mmmmmooooo.GGGG#
        #.....mmmmmooooo.....#
        #......CCCCCCCC......#
        #ooooo.CCCCCCCC.mmmmm#
        #ooooo.CCCCCCCC.mmmmm#
        #ooooo.CCCCCCCC.mmmmm#
        #ooooo.CCCCCCCC.mmmmm#
        #ooooo.CCCCCCCC.mmmmm#
        #......CCCCCCCC......#
        #......CCCCCCCC......#
        #.....ooooommmmm.....#
        #GGGG.ooooommmmm.pppp#
        #GGGG.ooooommmmm.pppp#
        #GGGG.ooooommmmm.pppp#
        #GGGG.ooooommmmm.pppp#
        ######################
    )"},
    // Two bastions joined by the command centre.
    {5, R"(
        ############......############
        #mmmmmooooo#......#GGGG.mmmmm#
        #mmmmmoooooCCCCCCCCGGGG.mmmmm#
        #mmmmmoooooCCCCCCCCGGGG.mmmmm#
        #mmmmmoooooCCCCCCCCGGGG.mmmmm#
        #mmmmmoooooCCCCCCCC.....mmmmm#
        #ooooo.....CCCCCCCCooooommmmm#
        #ooooo.GGGGCCCCCCCCooooommmmm#
        #ooooo.GGGGCCCCCCCCooooommmmm#
        #ooooo.GGGGCCCCCCCCooooommmmm#
        #ooooo.GGGG#......#ooooommmmm#
        ############......############
    )"},
};

} // namespace

std::vector<std::string_view> keepsFor(int centreLevel) {
    std::vector<std::string_view> drawings;
    for (const Keep& keep : drawnKeeps) {
        if (keep.centreLevel == centreLevel)
            drawings.push_back(keep.drawing);
    }
    return drawings;
}

} // namespace server
