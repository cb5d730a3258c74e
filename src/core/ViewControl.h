#pragma once

#include "platform/events/EventDispatcher.h"

/// Tells whoever shows something that it has changed. The events carry nothing: a listener asks the owner.
class ViewControl : public platform::EventDispatcher {
public:
    /// A window opens: whoever holds a selection on the map lets go of it.
    static constexpr platform::EventType<> WINDOWOPENS{"windowOpens"};
    static constexpr platform::EventType<> POPUPOPENS{"popupOpens"};
    /// Something has opened, begun or ended for which the HUD makes room.
    static constexpr platform::EventType<> SCENECHANGE{"sceneChange"};
    /// The panel that covers a load is gone.
    static constexpr platform::EventType<> WAITEND{"waitEnd"};
    /// A figure, a name or a badge that the HUD shows is no longer what it was.
    static constexpr platform::EventType<> STANDINGCHANGE{"standingChange"};

    /// They travel with the next save.
    static constexpr platform::EventType<> SETTINGSCHANGE{"settingsChange"};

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
