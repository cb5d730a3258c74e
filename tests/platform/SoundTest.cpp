/*
 * Plays one half-second file, first against the clock alone and then through SDL's disk driver,
 * which writes the mixed output to a file instead of a device. The first way checks how long
 * sounds last, the second what samples come out.
 */
#include "platform/sound/Sound.h"
#include "platform/sound/Music.h"
#include "platform/sound/Speakers.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"
#include "platform/storage/TemporaryFolder.h"

#include <SDL_mixer.h>
#include <cstring>
#include <gmock/gmock.h>
#include <thread>

using namespace platform;

namespace {

/// A quarter of a second of silence, then a quarter of a tone at half of the full level.
std::filesystem::path toneFile() {
    return Folders::application() / "tests/platform/fixtures/silence_then_tone.ogg";
}

TEST(Sound, RunsItsCourseByTheClockWithoutADevice) {
    const Sound sound = Sound::load(toneFile()).value();
    EXPECT_EQ(sound.length(), 500ms);
    SoundChannel once = sound.play();
    SoundChannel stopped = sound.play({.rounds = 20});
    // The offset is skipped in every round, so this lasts 3 * (500 - 100) = 1200 ms: still playing
    // at 1199, over at 1200.
    const SoundChannel thrice = sound.play({.offset = 100ms, .rounds = 3});

    Clock::advance(499ms);
    stopped.stop();
    EXPECT_TRUE(once.isPlaying());
    EXPECT_FALSE(stopped.isPlaying());
    Clock::advance(700ms);
    // This one ended at 500 ms; stopping it now must not disturb the other.
    once.stop();
    EXPECT_THAT(Sound::nowPlaying(), testing::ElementsAre(toneFile()));
    Clock::advance(1ms);
    EXPECT_FALSE(thrice.isPlaying());
}

TEST(Sound, WhatIsNoSoundPlaysNothing) {
    EXPECT_FALSE(Sound::load(Folders::application() / "CMakeLists.txt"));
    EXPECT_TRUE(Music::play(toneFile()));
    EXPECT_EQ(Music::nowPlaying(), toneFile());
    EXPECT_FALSE(Music::play("missing.ogg"));
    // A failed play also ends the music before it.
    EXPECT_TRUE(Music::nowPlaying().empty());
}

TEST(Sound, ReachesTheSpeakersWithItsVolumePanOffsetAndRounds) {
    const TemporaryFolder folder;
    const auto output = folder.path() / "speakers.raw";
    // SDL reads these when the device is opened, so they must be set first.
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", output.c_str(), 1);
    setenv("SDL_DISKAUDIODELAY", "1", 1);
    ASSERT_TRUE(Speakers::open());
    Sound::load(toneFile())->play({.volume = 0.5, .pan = -1, .offset = 400ms, .rounds = 2});
    while (Mix_Playing(-1) > 0)
        std::this_thread::yield();
    Speakers::close();

    const std::string bytes = Files::read(output).value();
    std::vector<std::array<std::int16_t, 2>> samples(bytes.size() / 4);
    std::memcpy(samples.data(), bytes.data(), samples.size() * 4);
    const auto left = [](const auto& sample) { return sample[0]; };
    // Half volume of a tone at half level is about a quarter of 32768, or 8192.
    EXPECT_NEAR(left(std::ranges::max(samples, {}, left)), 8000, 1000);
    // Each of the two rounds plays the last 100 ms, all tone, so about 0.2 s of samples are not
    // zero.
    EXPECT_NEAR(std::ranges::count_if(samples, left) / 44100.0, 0.2, 0.01);
    EXPECT_TRUE(std::ranges::none_of(samples, [](const auto& sample) { return sample[1]; }));
}

} // namespace
