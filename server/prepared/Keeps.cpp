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
