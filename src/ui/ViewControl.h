#pragma once

#include "platform/events/EventDispatcher.h"

/// Tells whoever shows something that it has changed. The events carry nothing: a listener asks the owner.
class ViewControl : public platform::EventDispatcher {
public:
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
};
