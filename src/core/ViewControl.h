#pragma once

#include "platform/events/EventDispatcher.h"

/// What the rooms below have to say to those above, which they do not know. The events carry nothing: a listener asks
/// the owner. `game/Connections.cpp` has the table of what follows from them.
class ViewControl : public platform::EventDispatcher {
public:
    /// A window opens: whoever holds a selection on the map lets go of it.
    static constexpr platform::EventType<> WINDOWOPENS{"windowOpens"};
    static constexpr platform::EventType<> POPUPOPENS{"popupOpens"};
    /// Something must not be lost: a setting has changed, or the player goes off to fetch a new version.
    static constexpr platform::EventType<> SAVEDUE{"saveDue"};

    /// Something has opened, begun or ended for which the HUD makes room.
    static constexpr platform::EventType<> SCENECHANGE{"sceneChange"};
    /// A figure, a name or a badge that the HUD shows is no longer what it was.
    static constexpr platform::EventType<> STANDINGCHANGE{"standingChange"};

    /// The wait panel has gone.
    static constexpr platform::EventType<> WAITEND{"waitEnd"};

    /// A base takes its place on the map, and the layers above it are new.
    static constexpr platform::EventType<> NEWBASE{"newBase"};
    /// The base that was asked for will not come.
    static constexpr platform::EventType<> LOADFAILED{"loadFailed"};
    /// The own base has caught up with the server's time, and the player has it in hand.
    static constexpr platform::EventType<> HOMECOMING{"homecoming"};
    /// The player has reached a level at home: `BASE::_baseLevel`.
    static constexpr platform::EventType<> NEWLEVEL{"newLevel"};
    /// The computer's attack on the own base is over.
    static constexpr platform::EventType<> RAIDEND{"raidEnd"};
    /// The attacker's panel has come up, or has sent a wave.
    static constexpr platform::EventType<> WAVECHANGE{"waveChange"};

    static constexpr platform::EventType<> DAILYGIFTRECEIVED{"dailyGiftReceived"};
    static constexpr platform::EventType<> DAILYGIFTSucc{"dailyGiftSucc"};
    static constexpr platform::EventType<> DAILYGIFTERROR{"dailyGiftError"};
    static constexpr platform::EventType<> LEVELGIFTSucc{"levelGiftSucc"};
    static constexpr platform::EventType<> LEVELGIFTERROR{"levelGiftError"};
    /// The credits were set, perhaps to what they were.
    static constexpr platform::EventType<> CREDITCHANGE{"creditChange"};
    /// The textures were lost, and their rebuild begins.
    static constexpr platform::EventType<> RESUMETEXTURE{"resumeTexture"};
    /// They can be fetched again.
    static constexpr platform::EventType<> TEXTUREREBUILD{"textureRebuild"};

    static ViewControl& getInstance() {
        static ViewControl hub;
        return hub;
    }
    static void tell(platform::EventType<> news) { getInstance().dispatchEvent(news); }
};
