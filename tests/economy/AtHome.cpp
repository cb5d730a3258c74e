/*
 * Plays the own base by taps, for the tests of the economy. The constructor enters the base and
 * keeps the building requests that reach the server; the helpers then tap by path or by a point on
 * the map and leave time for an answer. A building is brought into view before it is tapped, and
 * openCatalogue has to come before showCard, whose result the caller extends by the name of a
 * button.
 */
#include "AtHome.h"
#include "base/GRID.h"
#include "base/yard/Buildings.h"
#include "base/yard/EnterMode.h"
#include "base/yard/Placing.h"
#include "base/yard/Saving.h"
#include "base/yard/Switching.h"
#include "buildings/MoveBar.h"
#include "core/global/Handling.h"
#include "display/GMainDisplay.h"
#include "display/MAP.h"
#include "display/MapCamera.h"
#include "ui/PopupQueue.h"

using namespace platform;

namespace {

constexpr Point middleOfHome{480, 320};

} // namespace

AtHome::AtHome() {
    // Set before the base is entered. A test that puts in its own hook replaces this one, and
    // operations stops growing.
    server.onRequest = [this](const wire::Message& request) {
        if (const auto* operation = dynamic_cast<const wire::RceBuildingModify*>(&request))
            operations.push_back(*operation);
    };
    enterBase();
    player.wait(2s);
    closeBoxes();
}

void AtHome::reload() {
    server::score(record());
    GLOBAL::Setup();
    BASE::Load();
    ASSERT_TRUE(player.waitUntil([] { return !BASE::_loading && BASE::isSaved(); }));
    player.wait(2s);
    closeBoxes();
}

void AtHome::tap(std::string_view path) {
    player.tap(path);
    player.wait(500ms);
}

void AtHome::tapBuilding(int id) {
    const BuildingBase& target = building(id);
    lookAt(target.footprintCentre());
    player.tapAt(GMainDisplay::mapToStage(target.footprintCentre()));
    // Something else may lie over the building. Throwing here keeps later taps from going to the
    // wrong pop-up.
    if (!(GLOBAL::_selectedBuilding == &target))
        throw std::runtime_error("the tap has missed building " + std::to_string(id));
    player.wait(500ms);
}

void AtHome::use(int id, std::string_view action) {
    tapBuilding(id);
    tap("buttons." + std::string(action) + ".btn");
}

void AtHome::letGo() {
    player.tapAt({40, 320});
    player.wait(500ms);
}

void AtHome::closeBoxes() {
    // Either condition alone is not enough: a box can be open with the queue done, and a queued
    // one can lack a close button, in which case Next moves on.
    while (!POPUPS::Done() || player.sees("close_btn")) {
        if (player.sees("close_btn"))
            player.tap("close_btn");
        else
            POPUPS::Next();
        player.wait(1s);
    }
}

void AtHome::openCatalogue(Point place) {
    lookAt(GRID::ToISO(place));
    if (!player.sees("build"))
        tap("mainMenuBtn");
    tap("build");
}

std::string AtHome::showCard(int tab, const std::string& title) {
    constexpr int cardsInView = 3, mostCards = 12;
    tap("tab" + std::to_string(tab));
    for (int index = 0; index < mostCards; ++index) {
        // Three cards are in view, so the strip is turned before cards 3, 6 and 9 are read.
        if (index > 0 && index % cardsInView == 0) {
            tap("nextBtn");
            player.wait(100ms);
        }
        const std::string card = "card" + std::to_string(index);
        if (textOf(card + ".title") == title)
            return card;
    }
    throw std::runtime_error("no card reads " + title);
}

void AtHome::confirmPlace() {
    player.tapAt(GMainDisplay::mapToStage(GLOBAL::_newBuilding->moveBar()->okBounds().center()));
    player.wait(500ms);
}

AtHome::Names AtHome::actions() {
    Names names;
    for (const auto& button : player.get<Sprite>("buttons").children())
        names.push_back(button->name());
    return names;
}

void AtHome::lookAt(Point onMap) {
    // Shifts the ground by what the point is away from the middle: one that is seen at (600, 320)
    // moves it by -120 across.
    MAP::Focus(GMainDisplay::GROUND_->position() + middleOfHome - GMainDisplay::mapToStage(onMap));
    player.waitFrames(2);
}
