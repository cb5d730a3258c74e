/*
 * Checks which window size is opened from the size last stored and the room on the screen.
 */
#include "program/WindowSize.h"

#include <gmock/gmock.h>

using platform::Size;

TEST(WindowSize, IsTheLastOneIfTheGameCanBePlayedInItOnThisScreen) {
    // At least 960 by 640 is opened, even in a smaller room, and at most 4096 in width. Unreadable
    // text gives 1280 by 720, cut to the room: 1024 by 768 leaves 1024 by 720.
    constexpr struct {
        const char* left;
        Size room, opened;
    } cases[] = {
        {"1600x900", {1920, 1050}, {1600, 900}},
        {"2560x1400", {1920, 1050}, {1920, 1050}},
        {"500x300", {1920, 1050}, {960, 640}},
        {"1900x1000", {1050, 1900}, {1050, 1000}},
        {"700x1000", {1920, 1050}, {1280, 720}},
        {"1600x", {1920, 1050}, {1280, 720}},
        {"", {1024, 768}, {1024, 720}},
        {"1600x900", {800, 600}, {960, 640}},
        {"5120x1440", {5120, 1440}, {4096, 1440}},
    };
    for (const auto& [left, room, opened] : cases)
        EXPECT_EQ(WindowSize::toOpen(left, room), opened) << left;
}
