/*
 * Drives the game as a person at the screen would: it finds objects by path among what shows,
 * reads their texts and sends touches and keys through the input. Time passes only by waiting, and
 * the gestures run frames in between so that the game can respond. An object that is missing, or
 * covered when it is to be tapped, ends the step with an exception that names it. Two helpers
 * stand apart from this: one compares pictures, the other runs code in a process of its own.
 */
#include "harness/Player.h"

#include "platform/foundation/Log.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"
#include "platform/text/TextField.h"

#include <numeric>
#include <ranges>
#include <sys/wait.h>
#include <unistd.h>

using namespace platform;

namespace harness {
namespace {

// Children are searched from last to first, as later ones are drawn on top, and deeper matches go
// before the sprite's own. A path may therefore start at any visible sprite, and of two equal ones
// the upper is found.
DisplayObject* topmost(const Sprite& sprite, std::string_view path) {
    for (const auto& child : sprite.children() | std::views::reverse)
        if (const auto* inner = dynamic_cast<Sprite*>(child.get()); inner && inner->visible())
            if (DisplayObject* found = topmost(*inner, path))
                return found;
    DisplayObject* own = sprite.find(path);
    return own && own->isShowing() ? own : nullptr;
}

// Names run from the root down, with a question mark for an object that has none.
std::string pathOf(const DisplayObject& object) {
    return (object.parent() ? pathOf(*object.parent()) + "." : "") + (object.name().empty() ? "?" : object.name());
}

/// Of the running test. A forked process begins with its parent's.
int failureCount() {
    // There is a current test only while one runs, so this must not be called from outside.
    return testing::UnitTest::GetInstance()->current_test_info()->result()->total_part_count();
}

// An object also holds itself.
bool holds(const DisplayObject& outer, const DisplayObject& inner) {
    return &outer == &inner || (inner.parent() && holds(outer, *inner.parent()));
}

} // namespace

Player::Player(Size screen) : _runtime({.title = "Test", .size = screen}) {}

DisplayObject* Player::find(std::string_view path) {
    return topmost(stage(), path);
}

DisplayObject& Player::require(std::string_view path) {
    DisplayObject* found = find(path);
    if (!found)
        throw std::runtime_error("nothing called \"" + std::string(path) + "\" shows");
    return *found;
}

Point Player::centerOf(std::string_view path) {
    return require(path).boundsIn(stage()).center();
}

std::string Player::textOf(std::string_view path) {
    // Gives the first text in drawing order and throws if the object contains none.
    return textsIn(require(path)).at(0);
}

std::vector<std::string> Player::texts() {
    return textsIn(stage());
}

bool Player::reads(std::string_view words) {
    return std::ranges::any_of(texts(), [=](const std::string& text) { return text.find(words) != text.npos; });
}

void Player::savePicture(const std::string& name) {
    EXPECT_TRUE(Files::write(Folders::application() / "build/pictures" / (name + ".png"), picture()->encodePng()));
}

void Player::tap(std::string_view path) {
    // The position is worked out anew after the wait, since the object may have moved while frames
    // passed.
    waitOutDoubleTap([&] { return centerOf(path); });
    const DisplayObject& wanted = require(path);
    const DisplayObject& met = stage().targetAt(centerOf(path));
    // The touch may meet a part of the wanted object, or a parent that handles touches for it.
    // Meeting the stage itself means that nothing there takes the tap.
    if (!holds(wanted, met) && (!holds(met, wanted) || &met == &stage()))
        throw std::runtime_error("a tap on " + pathOf(wanted) + " meets " + pathOf(met));
    tapAt(centerOf(path));
}

// A press too close to the last one would be ignored, so frames pass until it counts. The position
// is a function because its object may be moving.
void Player::waitOutDoubleTap(const std::function<Point()>& position) {
    while (input().ignoresPress(position()))
        waitFrames();
}

void Player::tapAt(Point position) {
    waitOutDoubleTap([=] { return position; });
    input().move(position);
    input().press(position);
    // A frame between press and release lets the game see the two as separate states.
    waitFrames();
    input().release(position);
    waitFrames();
}

void Player::drag(Point from, Point to, Duration time) {
    // One move per frame: half a second at 60 frames makes 30 steps. At least one step is made, so
    // a drag of no duration still reaches its end.
    const int steps = std::max(1, int(toSeconds(time) * Clock::frameRate()));
    input().move(from);
    input().press(from);
    for (int step = 1; step <= steps; ++step) {
        waitFrames();
        input().move(from + (to - from) * (double(step) / steps));
    }
    input().release(to);
}

void Player::type(std::string_view text) {
    while (!text.empty()) {
        std::size_t length = 1;
        // Bytes of the form 10xxxxxx continue a UTF-8 character. They are sent with their first
        // byte, so that a two-byte letter arrives as one input.
        while (length < text.size() && (text[length] & 0xc0) == 0x80)
            ++length;
        input().typeText(std::string(text.substr(0, length)));
        text.remove_prefix(length);
    }
}

void Player::press(Key key) {
    KeyboardEvent event;
    event.key = key;
    input().pressKey(event);
    input().releaseKey(event);
    waitFrames();
}

void Player::waitFrames(int count) {
    wait(Duration(int(1e6 / Clock::frameRate())) * count);
}

bool Player::waitUntil(const std::function<bool()>& condition, Duration limit) {
    // The condition is tested before the time, so one that already holds costs no frame, and one
    // met during the last frame still counts.
    for (const Duration end = Clock::now() + limit; !condition(); waitFrames())
        if (Clock::now() >= end)
            return false;
    return true;
}

void Player::waitFor(std::string_view path, Duration limit) {
    if (!waitUntil([&] { return sees(path); }, limit))
        require(path);
}

std::vector<std::string> textsIn(const DisplayObject& object) {
    if (const auto* field = dynamic_cast<const TextField*>(&object))
        return {field->text()};
    std::vector<std::string> found;
    if (const auto* sprite = dynamic_cast<const Sprite*>(&object)) {
        // Hidden children are left out with all they contain; the object passed in is not itself
        // tested.
        for (const DisplayObjectPtr& child : sprite->children())
            if (child->visible())
                std::ranges::move(textsIn(*child), std::back_inserter(found));
    }
    return found;
}

double difference(const Image& one, const Image& other, int tolerance) {
    if (one.size() != other.size())
        return 1;
    const auto differs = [&](Pixel a, Pixel b) {
        // A pixel differs if any of its four channels is off by more than the tolerance: with 2, a
        // gap of 2 passes and 3 counts. The result is the share of such pixels, so 4 in 400 give
        // 0.01.
        return a != b && std::ranges::any_of(std::array{0, 8, 16, 24}, [&](int shift) {
                   return std::abs(int(a >> shift & 0xff) - int(b >> shift & 0xff)) > tolerance;
               });
    };
    const auto pixels = one.pixels();
    return std::transform_reduce(pixels.begin(), pixels.end(), other.pixels().begin(), 0.0, std::plus(), differs) /
           double(pixels.size());
}

// What the run changes in memory ends with the child process; only what it writes to files is
// there for the caller afterwards.
void inEarlierRun(const std::function<void()>& run) {
    const int failuresBefore = failureCount();
    // Text still in the buffers would be copied into the child and printed twice.
    std::fflush(nullptr);
    const pid_t child = fork();
    if (child == 0) {
        guarded(run);
        Files::finishWriting();
        std::fflush(nullptr);
        // Leaves without running the destructors and exit handlers inherited from the parent,
        // which is why files and output are finished beforehand. Failures from before the fork are
        // not counted again.
        _exit(failureCount() > failuresBefore ? EXIT_FAILURE : EXIT_SUCCESS);
    }
    // Stays at -1 if waiting fails, so that this is reported as a failure too.
    int status = -1;
    waitpid(child, &status, 0);
    EXPECT_EQ(status, 0) << "the earlier run failed";
}

} // namespace harness
