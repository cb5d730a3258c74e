/*
 * Checks small helpers that share no state with one another: text rules, link building, version
 * numbers, guest ids, the saved key store, listener bookkeeping and calls to the hosting page.
 * Most tests feed a few chosen inputs and compare exact results. Those for the store and the
 * listeners follow one object through a series of changes, so the order of their lines matters.
 */
#include "CoreSupport.h"
#include "core/global/Launch.h"
#include "core/rules/CheckBanWords.h"
#include "core/util/ApplicationInfoDesc.h"
#include "core/util/ListenerRegistry.h"
#include "core/util/MyMath.h"
#include "core/util/PersistentObj.h"
#include "features/store/ConvertFunc.h"
#include "launcher/EnvironmentParameter.h"
#include "launcher/account/SpecialFunction.h"
#include "launcher/edition/HostPage.h"
#include "platform/device/Device.h"
#include "platform/foundation/Random.h"

using namespace platform;
using testing::ElementsAre;

namespace {

// A wide character counts as two. "abc" with 3 and five wide characters with 10 are accepted; 2 is
// too short (-1) and 11 too long (1).
TEST(Utilities, NamesAreMeasuredInDoubleBytes) {
    const std::pair<std::string_view, int> cases[] = {
        {"ab", -1}, {"abc", 0}, {"坦", -1}, {"坦克大部队", 0}, {"坦克大部队a", 1}};
    for (const auto& [name, verdict] : cases)
        EXPECT_EQ(MyMath::availableName_Length(name), verdict) << name;
}

TEST(Utilities, BannedWordsAreStarredInTheOrderOfTheirList) {
    // "cat" comes first in the list and breaks up "catalog" before the longer word is tried. In
    // the reverse order the whole word is starred. Case matters, so "Cat" stays.
    EXPECT_EQ(WordList("cat\ncatalog").starOut("catalog"), "***alog");
    EXPECT_EQ(WordList("catalog\ncat").starOut("catalog Cat cat"), "******* Cat ***");
    // The byte order mark, the carriage returns and the blank line must not become part of a word.
    // The emoji takes two stars, as many as its UTF-16 units.
    const WordList fromAnotherEditor("\xEF\xBB\xBF坦克\r\n\r\n😀\r\n");
    EXPECT_EQ(fromAnotherEditor.starOut("a坦克b😀"), "a**b**");
    EXPECT_FALSE(fromAnotherEditor.isFoundIn(""));

    EXPECT_EQ(CheckBanWords::check("You bastard!"), "You *******!");
    EXPECT_FALSE(CheckBanWords::isBad("The assault class passed the cockpit"));
}

TEST(Utilities, LinksAreEncoded) {
    EXPECT_EQ(ConvertFunc::transGetargToString(Json::object()), "");
    // The arguments keep the order in which they were given, and the encoded & and = cannot be
    // taken for separators.
    EXPECT_EQ(ConvertFunc::transGetargToString({{"uid", 1}, {"a", "x&y=z"}}), "?uid=1&a=x%26y%3Dz");
    SpecialFunction::sendEmail("help@example.org");
    SpecialFunction::sendEmail("help@example.org", "a&cc=b", "$(x)");
    EXPECT_THAT(Device::openedAddresses(),
                ElementsAre("mailto:help@example.org", "mailto:help@example.org?subject=a%26cc%3Db&body=%24%28x%29"));
}

TEST(Utilities, VersionNumbers) {
    // Each part is worth a thousand times the next, so "2.5" gives 2 * 1000 + 5. The number of
    // parts counts: "2.5" ranks below "1.0.0". The unreadable part in "1.x.3" leaves 3, not
    // 1000003.
    const std::pair<std::string_view, int> cases[] = {{"1.0.0", 1000000}, {"2.5", 2005}, {"3", 3}, {"1.x.3", 3}};
    for (const auto& [text, number] : cases)
        EXPECT_EQ(ApplicationInfoDesc::handleVersionId(text), number);
    EXPECT_EQ(ApplicationInfoDesc::NativeInfo().appName, "Tavelk");
    EXPECT_GE(ApplicationInfoDesc::NativeInfo().versionId, 1000000);
}

TEST(Utilities, AGuestsIdCannotBeWorkedOutFromTheMomentAndTheSeed) {
    using namespace std::chrono;
    Clock::setDate(sys_days(March / 7 / 2024) + 9h + 5min + 3s + 7ms);
    const std::string id = SpecialFunction::createOpenId();
    // The id opens with the moment, unpadded: 2 fits March counted from zero, then come day 7,
    // hour 9, minute 5, second 3 and millisecond 7. The random tail must differ even after the
    // shared source has been given a known seed.
    EXPECT_THAT(id, testing::MatchesRegex("279537[1-9][0-9]{0,9}"));
    Random::shared() = Random(1);
    EXPECT_NE(SpecialFunction::createOpenId(), id);
}

TEST(Utilities, AStoreKeepsWhatCountsAsTrueForTheNextRun) {
    harness::inEarlierRun([] {
        PersistentObj store("notes");
        const Json values{{"z", Json::array()}, {"off", 0}, {"gone", 1}, {"a", "text"}};
        for (const auto& [key, value] : values.items())
            store.setVaule(key, value);
        store.deleteKey("gone");
        EXPECT_THAT(store.getKeyArray(), ElementsAre("z", "off", "a"));
        StoredRecord::named("PersistentObj.notes").set("broken", "{");
    });
    PersistentObj store("notes");
    // The 0 under "off" does not survive into the next run, but the empty array does. The
    // unparsable entry is skipped, and the order is that of insertion.
    EXPECT_THAT(store.getKeyArray(), ElementsAre("z", "a"));
    EXPECT_TRUE(store.getValueByKey("a") == "text");
    store.clear();
    EXPECT_TRUE(StoredRecord::named("PersistentObj.notes").values().empty());
}

TEST(Utilities, AnOwnerEndsItsListenersOneByOneOrAllAtOnce) {
    static constexpr EventType<> ping{"ping"};
    struct Listener : Tracked {
        void a() { heard += "a"; }
        void b() { heard += "b"; }
        void c(Event&) { heard += "c"; }
        std::string heard;
    } owner;
    std::array<EventDispatcher, 3> sources;
    const auto heard = [&] {
        for (EventDispatcher& source : sources)
            source.dispatchEvent(ping);
        return std::exchange(owner.heard, "");
    };
    GlobalFunction::addEventListener(&owner, &sources[0], ping, &Listener::a);
    GlobalFunction::addEventListener(&owner, &sources[1], ping, &Listener::b);
    GlobalFunction::addEventListener(&owner, &sources[2], ping, &Listener::c);
    // This dispatcher is destroyed at the end of the statement, so the removals below meet a
    // listener whose source is gone.
    GlobalFunction::addEventListener(&owner, std::make_unique<EventDispatcher>().get(), ping, &Listener::a);

    // Another event type leaves everything in place, even with a matching method. The source need
    // not be named for a removal.
    GlobalFunction::removeEventListener(&owner, EventType<>{"other"}, &Listener::b);
    EXPECT_EQ(heard(), "abc");
    GlobalFunction::removeEventListener(&owner, ping, &Listener::b);
    EXPECT_EQ(heard(), "ac");
    GlobalFunction::removeEventListener(&owner);
    EXPECT_EQ(heard(), "");
}

TEST(Utilities, CallsReachTheHostingPageUnderItsOwnNames) {
    GLOBAL::CallJS("nobodyListens");
    std::vector<std::string> calls;
    GLOBAL::_hostPage = [&](const std::string& function, const Json& arguments) {
        calls.push_back(function + arguments.dump());
        // An exception from the page must not reach the caller, or the calls below would not run.
        throw std::runtime_error("the page has no such function");
    };
    GLOBAL::_pf = "elsewhere";
    // A fixed name takes the place of the 0. The page gets three further arguments here, but two
    // on the story platform.
    GLOBAL::CallJS("sendFeed", {0, 1, 2, 3, 4});
    GLOBAL::_pf = EnvironmentParameter::storyPlatform;
    GLOBAL::CallJS("sendFeed", {0, 1, 2, 3, 4});
    GLOBAL::CallJS("reloadPage");
    GLOBAL::CallJS("invite", {1, 2});
    EXPECT_THAT(calls, ElementsAre(R"(sendShare["Skorvel",1,2,3])", R"(sendStory["Skorvel",1,2])", "reload[]",
                                   "invite[[1,2]]"));
}

} // namespace
