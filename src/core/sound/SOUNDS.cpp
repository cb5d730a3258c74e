/*
 * Plays effects by name or by pack and keeps them from piling up. No effect starts before `Setup`
 * or during `_catchup`. `Play` is the common path: it checks the muting, running loops and
 * `claimStart`, fetches the sound from the cache and returns its length in milliseconds, or 0 if
 * nothing was played. `Tick` has to run once a frame, as it frees the names that were started in
 * the last one.
 */
#include "core/sound/SOUNDS.h"

#include "core/global/Modes.h"
#include "core/global/Settings.h"
#include "core/sound/SoundPacks.h"
#include "platform/foundation/Random.h"
#include "platform/sound/Sound.h"
#include "platform/storage/Files.h"

#include <map>
#include <set>

using namespace platform;

namespace {

constexpr int loopRounds = 20;
/// Loops begin at different places, so that several of one kind do not sound like one.
constexpr int loopOffsetsInMilliseconds = 500;

// `length` is the least time between two starts of a name, `nextStart` the moment from which it
// may start again.
struct Gap {
    Duration length{};
    Duration nextStart{};
};

std::map<std::string_view, Gap> _gaps{
    {"attack_rifle", {50ms}}, {"attack_missile", {100ms}}, {"ui_drone", {1s}}, {"ui_drone_2", {1s}}};
// These two moments are shared by all units: one voice holds back every other voice, but no
// engine.
Duration voiceFreeAt{};
Duration engineFreeAt{};
std::set<std::string, std::less<>> startedInThisFrame;
// An empty entry marks a sound that could not be loaded, so that it is not tried again.
std::map<std::string, std::optional<Sound>, std::less<>> _soundCache;
/// A loop that has run out keeps its id until it is stopped.
std::map<int, SoundChannel> _loopCache;

/// Uses up the name's gap and its start of this frame, whether or not anything is heard in the end.
bool claimStart(std::string_view name) {
    if (const auto row = _gaps.find(name); row != _gaps.end()) {
        Gap& gap = row->second;
        if (Clock::now() < gap.nextStart)
            return false;
        gap.nextStart = Clock::now() + gap.length;
    }
    // `emplace` reports whether the name was new, so a second start in the same frame is refused.
    return startedInThisFrame.emplace(name).second;
}

const std::optional<Sound>& soundNamed(std::string_view name) {
    if (const auto known = _soundCache.find(name); known != _soundCache.end())
        return known->second;
    // A `std::map` leaves its elements in place, so the returned reference stays valid while more
    // sounds are added.
    return _soundCache[std::string(name)] = Files::isPlainName(name) ? Sound::load(soundFile(name)) : std::nullopt;
}

const std::string& anyOf(const SoundChoice& names) {
    // There must be at least one name; both callers turn away an empty choice first.
    return names[Random::shared().below(static_cast<int>(names.size()))];
}

} // namespace

void SOUNDS::Setup() {
    // `_setup` is already true when `MuteUnmute` plays its click below, so `Play` lets it through.
    if (std::exchange(_setup, true))
        return;
    setMusicMuted(GLOBAL::StatGet("mutemusic") == 1);
    _mutedSFX = GLOBAL::StatGet("mutesfx") == 1;
    MuteUnmute();
}

void SOUNDS::Tick() {
    if (!_setup)
        return;
    tickMusic();
    startedInThisFrame.clear();
}

int SOUNDS::Play(std::string_view name, EffectOptions options) {
    if (GLOBAL::_catchup || _mutedSFX || !_setup)
        return 0;
    // Id 0 means no loop and is never stored. A loop that is already known gives 1 and is not
    // started again, even if it has run out, until `Stop` or `StopAll` removes it.
    if (_loopCache.contains(options.loopId))
        return 1;
    if (!claimStart(name))
        return 0;
    const std::optional<Sound>& sound = soundNamed(name);
    if (!sound)
        return 0;

    Playback playback{.volume = options.volume, .pan = options.pan};
    if (options.loopId != 0) {
        playback.offset = std::chrono::milliseconds(Random::shared().below(loopOffsetsInMilliseconds));
        playback.rounds = loopRounds;
        _loopCache[options.loopId] = sound->play(playback);
    } else {
        sound->play(playback);
    }
    return static_cast<int>(sound->length() / 1ms);
}

void SOUNDS::Stop(int loopId) {
    // `extract` removes the entry and hands over its channel; for an unknown id it gives an empty
    // node, and nothing happens.
    if (auto loop = _loopCache.extract(loopId))
        loop.mapped().stop();
}

void SOUNDS::StopAll() {
    for (auto& [id, channel] : _loopCache)
        channel.stop();
    _loopCache.clear();
}

bool SOUNDS::PlayFromPack(int packId, WeaponSound event) {
    const SoundChoice& names = weaponSounds(packId, event);
    if (!_setup || GLOBAL::_catchup || names.empty())
        return false;
    // An empty name plays nothing, yet the result is true, as it is when `Play` refuses the name.
    if (const std::string& name = anyOf(names); !name.empty())
        Play(name);
    return true;
}

bool SOUNDS::PlayFromUnitPack(int unitType, UnitSound event) {
    const bool isVoice = event != UnitSound::Move;
    // This has to be a reference, so that the assignment below moves the chosen moment itself.
    Duration& freeAt = isVoice ? voiceFreeAt : engineFreeAt;
    if (!_setup || GLOBAL::_catchup || (isVoice && !GLOBAL::Settings_VO_) || Clock::now() < freeAt)
        return false;
    const SoundChoice names = unitSounds(unitType, event);
    if (names.empty())
        return false;
    // A voice of 1500 ms holds back the next for 1.5 seconds. If `Play` gives 0, for instance when
    // muted, the moment is now and nothing is held back.
    freeAt = Clock::now() + std::chrono::milliseconds(Play(anyOf(names)));
    return true;
}

void SOUNDS::setSoundStat(Muting muting, Apply apply) {
    if (muting.music != _mutedMUSIC)
        setMusicMuted(muting.music);
    _mutedSFX = muting.effects;
    if (apply == Apply::Yes)
        MuteUnmute();
}

void SOUNDS::MuteUnmute() {
    GLOBAL::StatSet("mutesfx", _mutedSFX);
    GLOBAL::StatSet("mutemusic", _mutedMUSIC);
    // The click is heard only with effects on, as `Play` checks `_mutedSFX`.
    Play("ui_click");
}

std::string SOUNDS::DamageSoundIDForLevel(int level) {
    // Level 2 still gives "damage1", 3 to 5 give "damage2", and 6 is the first with "damage3".
    return level < 3 ? "damage1" : level < 6 ? "damage2" : "damage3";
}

std::string SOUNDS::DestroySoundIDForLevel(int level) {
    // Levels 2 to 4 give "destroy2", 5 to 7 "destroy3", and 8 or more "destroy4".
    return level < 2 ? "destroy1" : level < 5 ? "destroy2" : level < 8 ? "destroy3" : "destroy4";
}
