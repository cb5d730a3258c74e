/*
 * Holds the hand-drawn hearts of the bases, a command centre with its storages and walls, and
 * hands out those that belong to a level of the command centre. `growBase` asks `keepsFor` for the
 * candidates, picks one by chance, splits it into rows, turns or mirrors it, and lays it on the
 * building site with its command centre in the middle. Towers, works and mines are fitted around
 * it afterwards. The table is constant, so nothing here depends on the order of calls, but the
 * order of its entries helps to decide which base a strength gives.
 */
#include "server/prepared/Keeps.h"

namespace server {
namespace {

// In a drawing, C is the command centre of 8 by 8 squares, m and o are storages of 5 by 5, # is
// wall and a dot is open ground. The rows of one drawing must be equally long: `turnedAnyWay`
// makes as many columns as the first row has squares, and a longer row would write past them. The
// works must be square, since a quarter turn makes 5 across and 4 down into 4 across and 5 down.
// Storages of one letter share no edge, or 10 by 5 squares of m would not show where one ends.
constexpr struct Keep {
    // Runs from 1 to 5, as `ageAt` gives it: player levels 8 to 13 have centre 2. It also settles
    // the ground, since `growBase` allows one expansion less than this level. The reach of a keep
    // counts from the middle of its command centre, not from its own: the walled depot of level 3
    // has 13 rows before the command centre, which with half of the 8 makes 17 squares to one side
    // and only 4 to the other. As it may be turned, the ground needs those 17 in all four
    // directions, or the corner worked out by `BuildingSite` would fall below 0.
    int centreLevel;
    // Holds more than the squares: the line break after the bracket and the indentation are part
    // of a raw string, so it goes through `rowsOf` before it is measured. There must be a C in it,
    // because `BuildingSite` looks for the first row with one and takes its column as given. In
    // the first keep that is column 2 of row 0. With half a command centre being 4, the left edge
    // goes to width / 2 - 4 - 2, so the C begins at width / 2 - 4 and the site's middle line cuts
    // the command centre in half.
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
    // A depot, with the command centre at its gate.
    {2, R"(
        ############
        #mmmmmooooo#
        #mmmmmooooo#
        #mmmmmooooo#
        #mmmmmooooo#
        #mmmmmooooo#
        #ooooommmmm#
        #ooooommmmm#
        #ooooommmmm#
        #ooooommmmm#
        #ooooommmmm#
        ############
        ..CCCCCCCC..
        ..CCCCCCCC..
        ..CCCCCCCC..
        ..CCCCCCCC..
        ..CCCCCCCC..
        ..CCCCCCCC..
        ..CCCCCCCC..
        ..CCCCCCCC..
    )"},
    // A narrow yard.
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
    )"},
    // Two pens, one at each corner.
    {2, R"(
        #######.........
        #mmmmm#.........
        #mmmmm#.........
        #mmmmm#.........
        #mmmmm#.........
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
        .........#ooooo#
        .........#ooooo#
        .........#ooooo#
        .........#ooooo#
        .........#######
    )"},
    // A pen with a drive between the storages.
    {2, R"(
        ################
        #mmmmm....ooooo#
        #mmmmm....ooooo#
        #mmmmm....ooooo#
        #mmmmm....ooooo#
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
        #CCCCCCCC......#
        #CCCCCCCC......#
        #CCCCCCCC......#
        #..............#
        #ooooo....ooooo#
        #ooooo....ooooo#
        #ooooo....ooooo#
        #ooooo....ooooo#
        #ooooo....ooooo#
        ################
    )"},
    // A walled depot, with the command centre as bait outside.
    {3, R"(
        #############
        #mmmmm.ooooo#
        #mmmmm.ooooo#
        #mmmmm.ooooo#
        #mmmmm.ooooo#
        #mmmmm.ooooo#
        #ooooo.mmmmm#
        #ooooo.mmmmm#
        #ooooo.mmmmm#
        #ooooo.mmmmm#
        #ooooo.mmmmm#
        #############
        .............
        ..CCCCCCCC...
        ..CCCCCCCC...
        ..CCCCCCCC...
        ..CCCCCCCC...
        ..CCCCCCCC...
        ..CCCCCCCC...
        ..CCCCCCCC...
        ..CCCCCCCC...
    )"},
    // A storage before the command centre, and one behind it.
    {3, R"(
        ############
        #mmmmm.....#
        #mmmmm.....#
        #mmmmm.....#
        #mmmmm.....#
        #mmmmm.....#
        #.CCCCCCCC.#
        #.CCCCCCCC.#
        #.CCCCCCCC.#
        #.CCCCCCCC.#
        #.CCCCCCCC.#
        #.CCCCCCCC.#
        #.CCCCCCCC.#
        #.CCCCCCCC.#
        #.....ooooo#
        #.....ooooo#
        #.....ooooo#
        #.....ooooo#
        #.....ooooo#
        ############
    )"},
    // A walled command centre between two storages.
    {3, R"(
        .....##########.....
        .....#CCCCCCCC#.....
        mmmmm#CCCCCCCC#ooooo
        mmmmm#CCCCCCCC#ooooo
        mmmmm#CCCCCCCC#ooooo
        mmmmm#CCCCCCCC#ooooo
        mmmmm#CCCCCCCC#ooooo
        .....#CCCCCCCC#.....
        .....#CCCCCCCC#.....
        .....##########.....
    )"},
    // Storages on both flanks, and a court before and behind the command centre.
    {4, R"(
        ####################
        #mmmmm........ooooo#
        #mmmmm........ooooo#
        #mmmmm........ooooo#
        #mmmmmCCCCCCCCooooo#
        #mmmmmCCCCCCCCooooo#
        #oooooCCCCCCCCmmmmm#
        #oooooCCCCCCCCmmmmm#
        #oooooCCCCCCCCmmmmm#
        #oooooCCCCCCCCmmmmm#
        #oooooCCCCCCCCmmmmm#
        #mmmmmCCCCCCCCooooo#
        #mmmmm........ooooo#
        #mmmmm........ooooo#
        #mmmmm........ooooo#
        #mmmmm........ooooo#
        ####################
    )"},
    // An inner ward for the command centre, and the storages in a row outside.
    {4, R"(
        ......##########......
        ......#CCCCCCCC#......
        ......#CCCCCCCC#......
        ......#CCCCCCCC#......
        ......#CCCCCCCC#......
        ......#CCCCCCCC#......
        ......#CCCCCCCC#......
        ......#CCCCCCCC#......
        ......#CCCCCCCC#......
        ......##########......
        ......................
        mmmmmooooo..mmmmmooooo
        mmmmmooooo..mmmmmooooo
        mmmmmooooo..mmmmmooooo
        mmmmmooooo..mmmmmooooo
        mmmmmooooo..mmmmmooooo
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
    // A deep yard.
    {4, R"(
        #############
        #mmmmm.ooooo#
        #mmmmm.ooooo#
        #mmmmm.ooooo#
        #mmmmm.ooooo#
        #mmmmm.ooooo#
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
        #CCCCCCCC........#
        #CCCCCCCC........#
        #CCCCCCCC........#
        #CCCCCCCC........#
        ##################
    )"},
    // Two depots, one on each side of the command centre.
    {4, R"(
        #######.........mmmmm.
        #mmmmm#.........mmmmm.
        #mmmmm#.........mmmmm.
        #mmmmm#.........mmmmm.
        #mmmmm#CCCCCCCC.mmmmm.
        #mmmmm#CCCCCCCC#######
        #ooooo#CCCCCCCC#ooooo#
        #ooooo#CCCCCCCC#ooooo#
        #ooooo#CCCCCCCC#ooooo#
        #ooooo#CCCCCCCC#ooooo#
        #ooooo#CCCCCCCC#ooooo#
        #mmmmm#CCCCCCCC#######
        #mmmmm#.........ooooo.
        #mmmmm#.........ooooo.
        #mmmmm#.........ooooo.
        #mmmmm#.........ooooo.
        #######.........ooooo.
    )"},
    // A citadel in two steps.
    {5, R"(
        ###############.....
        #mmmmm........#.....
        #mmmmm........#.....
        #mmmmm........#.....
        #mmmmm........#.....
        #mmmmm........######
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
        ######........ooooo#
        .....#........ooooo#
        .....#........ooooo#
        .....#........ooooo#
        .....#........ooooo#
        .....###############
    )"},
    // A walled command centre in a wide ring of storages.
    {5, R"(
        mmmmm............ooooo
        mmmmm............ooooo
        mmmmm............ooooo
        mmmmm............ooooo
        mmmmm............ooooo
        ......##########......
        ......#CCCCCCCC#......
        ......#CCCCCCCC#......
        ......#CCCCCCCC#......
        ......#CCCCCCCC#......
        ......#CCCCCCCC#......
        ......#CCCCCCCC#......
        ......#CCCCCCCC#......
        ......#CCCCCCCC#......
        ......##########......
        ooooo............mmmmm
        ooooo............mmmmm
        ooooo............mmmmm
        ooooo............mmmmm
        ooooo............mmmmm
    )"},
    // A rampart.
    {5, R"(
        ##########################
        #mmmmm.........ooooommmmm#
        #mmmmm.CCCCCCCCooooommmmm#
        #mmmmm.CCCCCCCCooooommmmm#
        #mmmmm.CCCCCCCCooooommmmm#
        #mmmmm.CCCCCCCCooooommmmm#
        #ooooo.CCCCCCCCmmmmmooooo#
        #ooooo.CCCCCCCCmmmmmooooo#
        #ooooo.CCCCCCCCmmmmmooooo#
        #ooooo.CCCCCCCCmmmmmooooo#
        #ooooo.........mmmmmooooo#
        ##########################
    )"},
    // The command centre before four storages, with one at each hand.
    {5, R"(
        ######################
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
    // A fortress in the shape of a cross.
    {5, R"(
        .....############.....
        .....#mmmmmooooo#.....
        .....#mmmmmooooo#.....
        .....#mmmmmooooo#.....
        .....#mmmmmooooo#.....
        ######mmmmmooooo######
        #......CCCCCCCC......#
        #ooooo.CCCCCCCC.mmmmm#
        #ooooo.CCCCCCCC.mmmmm#
        #ooooo.CCCCCCCC.mmmmm#
        #ooooo.CCCCCCCC.mmmmm#
        #ooooo.CCCCCCCC.mmmmm#
        #......CCCCCCCC......#
        #......CCCCCCCC......#
        ######ooooommmmm######
        .....#ooooommmmm#.....
        .....#ooooommmmm#.....
        .....#ooooommmmm#.....
        .....#ooooommmmm#.....
        .....############.....
    )"},
    // Two bastions joined by the command centre.
    {5, R"(
        ############......############
        #mmmmmooooo#......#.....mmmmm#
        #mmmmmoooooCCCCCCCC.....mmmmm#
        #mmmmmoooooCCCCCCCC.....mmmmm#
        #mmmmmoooooCCCCCCCC.....mmmmm#
        #mmmmmoooooCCCCCCCC.....mmmmm#
        #ooooo.....CCCCCCCCooooommmmm#
        #ooooo.....CCCCCCCCooooommmmm#
        #ooooo.....CCCCCCCCooooommmmm#
        #ooooo.....CCCCCCCCooooommmmm#
        #ooooo.....#......#ooooommmmm#
        ############......############
    )"},
};

} // namespace

// Gives the drawings in the order of the table. `growBase` draws an index below their number, so
// adding, removing or reordering the keeps of one level changes which keep a seed leads to, and
// the same strength would no longer give the base it gave before. Keeps of other levels in between
// make no difference. There are six for each level from 1 to 5. For any other level the result is
// empty, and `growBase` relies on at least one, so a further entry in `centreStarts` needs its
// keeps here first.
std::vector<std::string_view> keepsFor(int centreLevel) {
    // Views, not copies of the text: each is a pointer and a length into a string literal, which
    // lives as long as the program. The caller may therefore keep a drawing after the vector is
    // gone. Turning and mirroring cannot touch the table either, because `growBase` does them on
    // rows of its own.
    std::vector<std::string_view> drawings;
    // Goes through the whole table and does not stop after the first group that fits, so the
    // entries need not stay sorted by level. The length of the array comes from its initialiser,
    // and there is no count to keep in step when a keep is added.
    for (const Keep& keep : drawnKeeps) {
        // Only the exact level fits: a centre of level 4 does not fall back on the keeps of level
        // 3. The pick also decides how many storages a base has, because `outworks` leaves them
        // out and they stand only where a keep draws them. At level 4 the deep yard has two of m
        // and two of o, but the long yard has three of each.
        if (keep.centreLevel == centreLevel)
            drawings.push_back(keep.drawing);
    }
    // For level 2 the list runs from the single yard at index 0 to the pen with a drive at index
    // 5, so a draw of 3 gives the narrow yard.
    return drawings;
}

} // namespace server
