// What holds for every window, box, wait and tip. A new one is tested here as soon as it has a sample.

#include "base/BuildingInfo.h"
#include "core/ViewControl.h"
#include "core/global/GameClock.h"
#include "harness/Matchers.h"
#include "platform/foundation/Log.h"
#include "platform/foundation/Strings.h"
#include "support/WithGame.h"
#include "ui/Blockers.h"
#include "ui/Layers.h"
#include "ui/OnTheGlass.h"
#include "ui/PopupQueue.h"
#include "ui/dialogs/PLEASEWAIT.h"

#include <set>

using namespace platform;

namespace {

constexpr double smallestLetters = 12;

// Walks down through the children of sprites and takes in hidden objects too, as nothing here asks
// whether an object shows.
void collect(DisplayObject& object, std::set<DisplayObject*>& all) {
    all.insert(&object);
    if (auto* sprite = dynamic_cast<Sprite*>(&object))
        for (const DisplayObjectPtr& child : sprite->children())
            collect(*child, all);
}

// Repeats the last half of the letters, rounded down: "Tower" becomes "Towerer", and a single
// letter stays as it is. It cuts between code points, since a cut between bytes could split a
// letter in UTF-8.
std::string halfAsLongAgain(const std::string& text) {
    const std::u32string letters = toCodePoints(text);
    return text + toUtf8(letters.substr(letters.size() - letters.size() / 2));
}

class EachSample : public Game, public testing::TestWithParam<std::string> {
protected:
    // `sample` is a member, so it is already set when this body reads it. The watch on warnings
    // starts last, so that only those after the stage is set fail the test.
    EachSample() : Game({1136, 640}) {
        if (sample.needsVeteran) {
            startAsVeteran();
            player.wait(5s);
        } else {
            Samples::setStage();
        }
        watchWarnings([](const std::string& warning) { ADD_FAILURE() << "Warning: " << warning; });
    }

    /// Gives all that has appeared.
    std::vector<Weak<DisplayObject>> open() {
        // Both sets are sorted by address, as set_difference requires. The result holds weak
        // references, because strong ones would keep alive the very objects that the test later
        // expects to be gone.
        std::set<DisplayObject*> before, after;
        collect(player.stage(), before);
        sample.open();
        player.wait(Samples::timeToSettle);
        player.picture();
        collect(player.stage(), after);
        std::vector<Weak<DisplayObject>> appeared;
        std::ranges::set_difference(after, before, std::back_inserter(appeared));
        return appeared;
    }

    static void expectRoomForTextsHalfAsLongAgain(const std::vector<Weak<DisplayObject>>& objects) {
        for (const Weak<DisplayObject>& object : objects) {
            // An object that has gone meanwhile gives null here and is skipped like one that is no
            // text field.
            auto* field = dynamic_cast<TextField*>(object.get());
            if (!field || !field->isShowing() || field->text().empty())
                continue;
            SCOPED_TRACE(field->name() + ": " + field->text());

            // The longer text stays in the field, so the window is also closed with it.
            field->setText(halfAsLongAgain(field->text()));

            EXPECT_FALSE(field->isCutShort());
            EXPECT_GE(field->shownFontSize(), smallestLetters);
            // A field that the player types into may hold more than it shows, so only the others
            // must fit, with one unit to spare for rounding. A maxScrollY of 1 means that no line
            // lies below the visible ones.
            if (!field->takesText()) {
                EXPECT_LE(field->textWidth(), field->bounds().width + 1);
                EXPECT_TRUE(field->numLines() == 1 || field->maxScrollY() <= 1) << "its last lines are cut off";
            }
        }
    }

    /// The friends window lies behind a backdrop while one of its boxes, or its menu, is open.
    void closeWhatLiesOverTheWindow() {
        for (const char* button : {"friendSearch.search.close_bt", "friendSearch.result.close_bt"})
            if (player.sees(button))
                player.tap(button);
        if (player.sees("friendsPage.menu"))
            player.tapAt(player.centerOf("exit_bt"));
    }

    /// With the back key, which must close every box and window but the one that has to be answered. What is none of
    /// these goes as the load of a base would have it.
    void close() {
        constexpr int mostLayersOfOneWindow = 3;
        player.wait(4s); // while its effect plays, a window takes no input
        const auto isAnythingOpen = [this] { return windows.gameWindowCount() > 0 || GLOBAL::BlockerActive(); };
        if (GetParam() != WindowManager::VerifyQuestionWindow) {
            // Each press may close just one layer, so it is repeated, but at most three times: a
            // window that ignores the key fails the check below instead of hanging the test.
            for (int press = 0; press < mostLayersOfOneWindow && isAnythingOpen(); ++press)
                player.press(Key::Back);
            EXPECT_EQ(windows.gameWindowCount(), 0);
        }
        // This comes after the check, as clearing the windows first would hide one that the back
        // key had left open. It also removes the window that was exempt from the key.
        BuildingInfo::Hide();
        windows.clear();
        POPUPS::Next();
        PLEASEWAIT::Hide();
        PLEASEWAIT::SmallWaitingHide();
        player.wait(2s);
    }

    // A listener left on one of these three would outlive the window, so the counts are compared
    // as a whole before and after.
    std::vector<int> listenerCounts() {
        return {player.stage().listenerCount(), GLOBAL::TimeTick.listenerCount(),
                ViewControl::getInstance().listenerCount()};
    }

    const Sample& sample = Samples::named(GetParam());
    WindowManager& windows = WindowManager::getInstance();
};

TEST_P(EachSample, OpensWithoutAWarningHasRoomForLongerTextsAndLeavesNothingBehind) {
    const std::vector<int> listeners = listenerCounts();
    const auto appeared = open();
    ASSERT_THAT(appeared, Not(IsEmpty()));
    expectRoomForTextsHalfAsLongAgain(appeared);
    if (sample.isFinal)
        return;

    closeWhatLiesOverTheWindow();
    close();

    // The name is read only when the assertion fails, and then the weak reference still holds an
    // object.
    for (const Weak<DisplayObject>& object : appeared)
        ASSERT_FALSE(object) << "\"" << object->name() << "\" is still there";
    EXPECT_EQ(listenerCounts(), listeners);
    EXPECT_FALSE(GLOBAL::BlockerActive());
    EXPECT_TRUE(GLOBAL::_layerUI->visible());
}

// Test names may hold only letters, digits and underscores, so dots in a sample's name are
// replaced.
INSTANTIATE_TEST_SUITE_P(Samples, EachSample, testing::ValuesIn(Samples::names()),
                         [](const auto& row) { return replaceAll(row.param, ".", "_"); });

// There may be samples that are no windows, hence a superset and not equality.
TEST(Samples, CoverEveryWindow) {
    EXPECT_THAT(Samples::names(), IsSupersetOf(WindowManager::getInstance().names()));
}

TEST(Samples, ListTheirNamesToWhoAsksForAnother) {
    EXPECT_THAT([] { Samples::named("alert"); }, ThrowsMessage<std::invalid_argument>(HasSubstr("AlertWindow")));
}

} // namespace
