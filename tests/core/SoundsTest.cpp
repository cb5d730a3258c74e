/*
 * Plays sounds and music against a clock that the tests move by hand, and compares the file names
 * of what is playing. Effects are requested by name, by weapon pack or by unit pack, and the
 * return value tells whether the request was accepted. The music is chosen by a tick on each
 * frame, from the mode, the raid and drill flags and the tutorial state, so time has to advance
 * before a change is heard. Settings, flags and the sound state are global, and the setup has to
 * come before the first sound.
 */
#include "battle/drills/DrillRun.h"
#include "battle/drills/WMATTACK.h"
#include "battle/rules/UnitTypes.h"
#include "core/global/Modes.h"
#include "core/global/Settings.h"
#include "core/global/TutorialProgress.h"
#include "core/sound/SoundPacks.h"
#include "game/Connections.h"
#include "platform/sound/Music.h"
#include "platform/sound/Sound.h"

#include <gmock/gmock.h>
#include <set>

using namespace platform;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

std::vector<std::string> effects() {
    std::vector<std::string> names;
    for (const auto& file : Sound::nowPlaying())
        names.push_back(file.stem());
    return names;
}

std::string music() {
    return Music::nowPlaying().stem();
}

/// Set up as the game does it: at the end of a catch-up.
struct Sounds : testing::Test {
    // The settings must be in place before the setup, as a stored muting applies from the start.
    // Listening to the frame event lets the advancing clock drive the tick.
    void start(Json settings = Json::object()) {
        GLOBAL::_otherStats = std::move(settings);
        GLOBAL::_catchup = true;
        SOUNDS::Setup();
        GLOBAL::_catchup = false;
        connectRooms();
        Clock::events().addEventListener(Clock::frame, &SOUNDS::Tick);
    }
};

TEST_F(Sounds, AreSilentBeforeTheSetupAndInACatchUp) {
    const auto expectSilence = [] {
        EXPECT_EQ(SOUNDS::Play("ui_click"), 0);
        EXPECT_FALSE(SOUNDS::PlayFromPack(SOUNDS::PACK_SNIPER, WeaponSound::Fire));
        EXPECT_FALSE(SOUNDS::PlayFromUnitPack(Units::UNIT_FOOT_RIFLE, UnitSound::VoSelect));
        EXPECT_THAT(effects(), IsEmpty());
    };
    SOUNDS::Tick();
    EXPECT_EQ(music(), "");
    expectSilence();
    start();
    // Being set up is not enough: a later catch-up silences the effects again.
    GLOBAL::_catchup = true;
    expectSilence();
}

TEST_F(Sounds, ANameStartsOnceAFrameAndKeepsItsGap) {
    start();
    // A result above 1 means that the sound has started, 0 that it has not. The same name is
    // refused within a frame, while another name still gets through.
    EXPECT_GT(SOUNDS::Play("ui_click"), 1);
    EXPECT_EQ(SOUNDS::Play("ui_click"), 0);
    EXPECT_GT(SOUNDS::Play("attack_rifle"), 1);
    // After 49 ms the click may sound again but the rifle may not; its gap ends at 50 ms.
    Clock::advance(49ms);
    EXPECT_GT(SOUNDS::Play("ui_click"), 1);
    EXPECT_EQ(SOUNDS::Play("attack_rifle"), 0);
    Clock::advance(1ms);
    EXPECT_GT(SOUNDS::Play("attack_rifle"), 1);
    EXPECT_EQ(SOUNDS::Play("nothing_of_the_kind"), 0);
    // The plain name ui_open can be played, but not with a path in front of it.
    EXPECT_EQ(SOUNDS::Play("../sounds/ui_open"), 0);
}

TEST_F(Sounds, ALoopHoldsItsIdUntilItIsStopped) {
    start();
    constexpr int id = -1; // which all have who belong to no army
    // A started loop returns the length of one pass in milliseconds; asking again while the id is
    // held returns 1 and starts no second sound.
    const int length = SOUNDS::Play("attack_flame", {.loopId = id});
    Clock::advance(std::chrono::milliseconds(2 * length));
    EXPECT_EQ(SOUNDS::Play("attack_flame", {.loopId = id}), 1);
    EXPECT_THAT(effects(), ElementsAre("attack_flame"));

    // After 21 lengths in all the loop has run out, yet its id stays taken. Without the stop
    // below, the same id would remain silent.
    Clock::advance(std::chrono::milliseconds(19 * length));
    EXPECT_EQ(SOUNDS::Play("attack_flame", {.loopId = id}), 1);
    EXPECT_THAT(effects(), IsEmpty());

    SOUNDS::Stop(id);
    EXPECT_EQ(SOUNDS::Play("attack_flame", {.loopId = id}), length);
    SOUNDS::Play("ui_open");
    // This ends the loop and lets the single effect play on.
    SOUNDS::StopAll();
    EXPECT_THAT(effects(), ElementsAre("ui_open"));
}

TEST_F(Sounds, WeaponPacks) {
    start();
    EXPECT_FALSE(SOUNDS::PlayFromPack(SOUNDS::PACK_FLAME, WeaponSound::Fire));
    EXPECT_FALSE(SOUNDS::PlayFromPack(SOUNDS::PACK_SNIPER, WeaponSound::HitSoft));
    EXPECT_FALSE(SOUNDS::PlayFromPack(18, WeaponSound::Fire));
    EXPECT_TRUE(SOUNDS::PlayFromPack(SOUNDS::PACK_TECH, WeaponSound::HitGround));
    EXPECT_TRUE(SOUNDS::PlayFromPack(17, WeaponSound::Fire));
    // A true answer does not promise a sound of its own: two calls returned true, and one effect
    // is playing.
    EXPECT_THAT(effects(), ElementsAre("attack_mortar"));
}

TEST_F(Sounds, AllUnitsShareOneVoiceAndOneEngine) {
    start();
    EXPECT_TRUE(SOUNDS::PlayFromUnitPack(Units::UNIT_VEHICLE_GOLDMEGATANK, UnitSound::VoCreate));
    EXPECT_TRUE(SOUNDS::PlayFromUnitPack(Units::UNIT_WORKER, UnitSound::Move));
    // The engine is busy with the worker's move, whichever unit asks. The voice is separate, so
    // the creation line could start beside it.
    EXPECT_FALSE(SOUNDS::PlayFromUnitPack(Units::UNIT_VEHICLE_BUGGY, UnitSound::Move));
    EXPECT_THAT(effects(), ElementsAre("units_21_1", "units_move_tank1"));

    // The voice is held for the real length of the recording: 2 ms before its end an order is
    // refused, at its end the voice is free.
    Clock::advance(Sound::load(soundFile("units_21_1"))->length() - 2ms);
    EXPECT_FALSE(SOUNDS::PlayFromUnitPack(Units::UNIT_FOOT_RIFLE, UnitSound::VoOrder));
    Clock::advance(2ms);
    // These two are refused although the voice is free, and they must not occupy it, or the
    // rifleman's order would fail.
    EXPECT_FALSE(SOUNDS::PlayFromUnitPack(Units::UNIT_WORKER, UnitSound::VoSelect));
    EXPECT_FALSE(SOUNDS::PlayFromUnitPack(Units::UNIT_DRONE, UnitSound::VoOrder));
    EXPECT_TRUE(SOUNDS::PlayFromUnitPack(Units::UNIT_FOOT_RIFLE, UnitSound::VoOrder));
}

TEST_F(Sounds, ThePacksNameOnlySoundsThatShip) {
    std::set<std::string> names;
    // Asks for ids with and without a pack, so both lookups must cope with unknown ids. The set
    // drops repeated names and sorts them as text, which puts units_12_5 before units_7_1.
    for (int id = 0; id <= 40; ++id) {
        for (int event = 0; event < 5; ++event) {
            std::ranges::copy(weaponSounds(id, WeaponSound(event)), std::inserter(names, names.end()));
            std::ranges::copy(unitSounds(id, UnitSound(event)), std::inserter(names, names.end()));
        }
    }
    std::erase_if(names, [](const std::string& name) { return name.empty() || exists(soundFile(name)); });
    // These two lines are not among the recordings: when chance picks one, the unit keeps quiet.
    EXPECT_THAT(names, ElementsAre("units_12_5", "units_7_1"));
}

TEST_F(Sounds, TheMusicFollowsTheMapOnceTheTutorialIsOver) {
    start();
    GLOBAL::_mode = Mode::Attack;
    Clock::advance(2s);
    // While the tutorial is unfinished the attack mode has no effect on the track.
    EXPECT_EQ(music(), "music_base_1");

    TUTORIAL::_completed = true;
    // The order of precedence shows in the cases: a raid changes the track in both View and Build,
    // to a different one in each, and a drill overrides the raid.
    const struct {
        Mode mode;
        bool isRaided, isDrilling;
        std::string_view track;
    } cases[] = {{Mode::WmAttack, false, false, "music_base_3"},
                 {Mode::View, true, false, "music_base_2"},
                 {Mode::Build, true, false, "music_base_3"},
                 {Mode::Build, true, true, "music_GOGO"},
                 {Mode::Build, false, false, "music_base_1"}};
    for (const auto& [mode, isRaided, isDrilling, track] : cases) {
        GLOBAL::_mode = mode;
        WMATTACK::_inProgress = isRaided;
        GOGOBAR::_attacking = isDrilling;
        Clock::advance(1s);
        EXPECT_EQ(music(), track);
    }
}

TEST_F(Sounds, OnlyThePlayersOwnMutingIsStored) {
    start({{"mutemusic", 1}});
    TUTORIAL::_completed = true;
    Clock::advance(1s);
    EXPECT_EQ(music(), "");

    // By default the change is stored and confirmed with a click. The music itself returns only
    // after the clock has moved.
    SOUNDS::setSoundStat({});
    EXPECT_THAT(effects(), ElementsAre("ui_click"));
    EXPECT_FALSE(GLOBAL::StatGetBoolean("mutemusic"));
    Clock::advance(1s);
    EXPECT_EQ(music(), "music_base_1");

    // Without applying, the muting works at once, even before the next tick, but the stored
    // settings stay as they were.
    SOUNDS::setSoundStat({.music = true, .effects = true}, SOUNDS::Apply::No);
    EXPECT_EQ(music(), "");
    EXPECT_EQ(SOUNDS::Play("ui_open"), 0);
    EXPECT_FALSE(GLOBAL::StatGetBoolean("mutesfx"));
}

TEST_F(Sounds, UnmutedInTheTutorialTheMusicWaitsForItsNextRequest) {
    start();
    Clock::advance(1s);
    SOUNDS::MusicIntensity(2);
    SOUNDS::setSoundStat({.music = true}, SOUNDS::Apply::No);
    SOUNDS::setSoundStat({}, SOUNDS::Apply::No);
    Clock::advance(1s);
    EXPECT_EQ(music(), "");
    // Unmuting alone has not brought the track back. Asking for the same level as before the
    // muting must still count as a new request.
    SOUNDS::MusicIntensity(2);
    EXPECT_EQ(music(), "music_base_3");
}

} // namespace
