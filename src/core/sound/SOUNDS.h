#pragma once

#include <optional>
#include <string>
#include <string_view>

enum class WeaponSound { Fire, HitGround, HitSoft, HitVehicle, HitBuilding };
enum class UnitSound { Move, VoCreate, VoSelect, VoOrder, VoAttack };

struct EffectOptions {
    double volume = 1; ///< from 0 to 1
    double pan = 0;    ///< from -1 (left) to 1 (right)
    int loopId = 0;    ///< unless it is 0 the effect repeats, and `SOUNDS::Stop` knows it by this id
};

/// All that is heard: effects by name (`assets/sounds/<name>.ogg`), weapons, unit voices and the music.
///
/// Three limits keep a battle from turning into noise: a name starts once a frame at most, some names need a gap
/// between two starts, and all units share one voice and one engine. It is silent before `Setup` and in a catch-up.
class SOUNDS {
public:
    enum WeaponPack {
        PACK_BULLETSINGLE = 1,
        PACK_BULLETMULTI,
        PACK_MISSILESLOW,
        PACK_MISSILEFAST,
        PACK_FLAME,
        PACK_SNIPER,
        PACK_BOMB,
        PACK_TECH,
        PACK_MEDIC,
        PACK_SHELLSMALL,
        PACK_SHELLMEDIUM,
        PACK_SHELLLARGE,
        PACK_SHELLMEGA,
        PACK_LASER,
        PACK_JAMMER,
        PACK_AA,
        PACK_GRENADE
    };
    static constexpr int MUSIC_GOGO_BAR_ID = 4;

    struct Muting {
        bool music = false;
        bool effects = false;
    };
    /// Whether a change is the player's own, to be stored and confirmed with a click.
    enum class Apply { No, Yes };

    /// Reads the player's mute settings; later calls do nothing.
    static void Setup();
    static void Tick();
    /// The track for what happens now, or none to leave the music alone. The game knows it (`game/Music.h`).
    static inline std::optional<int> (*fittingTrack)() = [] { return std::optional<int>(); };

    /// The sound's length in milliseconds; 0 if nothing started, 1 if the loop's id is taken.
    static int Play(std::string_view name, EffectOptions options = {});
    static void Stop(int loopId);
    /// Stops the loops; other effects run to their end.
    static void StopAll();
    /// True if the pack has something for the event, even if that is silence or a limit holds it back.
    static bool PlayFromPack(int packId, WeaponSound event);
    /// False also while another unit is still being heard.
    static bool PlayFromUnitPack(int unitType, UnitSound event);

    /// Switches to track 0 (at home), 1 (scouting), 2 (battle), 3 or `MUSIC_GOGO_BAR_ID` (drill).
    static void MusicIntensity(int level);

    static void setSoundStat(Muting muting, Apply apply = Apply::Yes);
    /// Stores what is muted in the player's settings.
    static void MuteUnmute();
    static bool mutedMUSIC() { return _mutedMUSIC; }
    static bool mutedSFX() { return _mutedSFX; }

    static std::string DamageSoundIDForLevel(int level);
    static std::string DestroySoundIDForLevel(int level);

private:
    static void setMusicMuted(bool muted);
    static void tickMusic();

    static inline bool _setup = false;
    static inline bool _mutedMUSIC = false;
    static inline bool _mutedSFX = false;
};
