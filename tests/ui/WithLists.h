#pragma once

#include "harness/Player.h"
#include "platform/layout/Layouts.h"
#include "ui/controls/Cards.h"

/// A board with the slot "list", 300 × 200, on a screen that stretches it unevenly. Fingers move in the slot's units.
class WithLists : public testing::Test {
protected:
    WithLists() {
        platform::Layouts::add("board.xml", R"(<layouts>
            <symbol name="board" size="400 400">
              <slot name="list" at="50 100 300 200"/>
              <button name="back" at="0 b0 40"/> <button name="forward" at="50 b0 40"/> <text name="page" at="99 b0"/>
            </symbol>
            <symbol name="row" size="300 40"><stripe><button name="buy" at="0 0 200 *"/></stripe></symbol>
            <symbol name="tile" size="90 90"><card><button name="buy" at="0 0 * *"/></card></symbol>
            <symbol name="shelf" size="300 200"><slot name="inner"/></symbol>
          </layouts>)");
        board = &player.stage().addChild(platform::Layouts::make("board"));
        board->setScaleX(2.5);
        board->setScaleY(1.5);
    }

    /// Cards that note in `taps` who was clicked, and in `releases` on whom a finger was lifted.
    Cards cards(std::string symbol, int count) {
        return {.symbol = std::move(symbol), .count = count, .connect = [this](platform::MovieClip& card, int index) {
                    card.addEventListener(platform::MouseEvent::click, [this, index] { taps.push_back(index); });
                    card.addEventListener(platform::MouseEvent::mouseUp, [this, index] { releases.push_back(index); });
                }};
    }

    platform::Point at(platform::Point inSlot) { return board->localToGlobal(inSlot + platform::Point{50, 100}); }

    /// Moves slowly and keeps the finger down.
    void pull(platform::Point from, platform::Point by) {
        constexpr int steps = 100;
        player.input().press(at(from));
        for (int step = 1; step <= steps; ++step) {
            player.waitFrames(2);
            player.input().move(at(from + by * (double(step) / steps)));
        }
    }
    void letGo() { player.input().release(player.input().pointer()); }
    /// Pulls, stops, lets go, and waits until all is at rest.
    void drag(platform::Point from, platform::Point by) {
        using namespace std::chrono_literals;
        pull(from, by);
        player.wait(200ms);
        letGo();
        player.wait(1s);
    }
    void turnWheel(double steps) {
        player.input().move(at({150, 100}));
        player.input().turnWheel(steps);
    }

    harness::Player player{{1000, 600}};
    platform::MovieClip* board = nullptr;
    std::vector<int> taps;
    std::vector<int> releases;
};
