#pragma once

#include "platform/display/Sprite.h"
#include "platform/time/Clock.h"

struct BroadcastDataItem;

/// The strip near the top of the screen through which the news run, one after the other. It hides when there are none.
class BroadcastView : public platform::Tracked {
public:
    static BroadcastView& getInstance();

    const platform::SpritePtr& broadcastUI() const { return _sheet; }

    /// What a piece of news says, as markup; the chat shows the same (BroadcastTexts.cpp).
    static std::string broadcastContentDeal(const BroadcastDataItem& item);

private:
    BroadcastView();

    void showNext();
    void scroll();

    const platform::SpritePtr _sheet;
    platform::Timer _timer; ///< runs while a text does
};
