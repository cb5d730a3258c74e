#pragma once

#include "platform/events/EventDispatcher.h"

/// The hub on which windows and the map hear that something has changed. The events carry no data.
class ViewControl : public platform::EventDispatcher {
public:
    static constexpr platform::EventType<> DAILYGIFTRECEIVED{"dailyGiftReceived"};
    static constexpr platform::EventType<> DAILYGIFTSucc{"dailyGiftSucc"};
    static constexpr platform::EventType<> DAILYGIFTERROR{"dailyGiftError"};
    static constexpr platform::EventType<> LEVELGIFTSucc{"levelGiftSucc"};
    static constexpr platform::EventType<> LEVELGIFTERROR{"levelGiftError"};
    static constexpr platform::EventType<> CREDITCHANGE{"creditChange"};
    static constexpr platform::EventType<> RESUMETEXTURE{"resumeTexture"};
    static constexpr platform::EventType<> TEXTUREREBUILD{"textureRebuild"};

    static ViewControl& getInstance() {
        static ViewControl instance;
        return instance;
    }
};
