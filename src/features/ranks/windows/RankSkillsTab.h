#pragma once

#include "platform/foundation/Lifetime.h"

namespace platform {
class MovieClip;
class Sprite;
} // namespace platform

class Wnd_Base;
struct RankRow;

/// The page of the rank window with the five slots for rank skills, and the one for the marshal skill.
class RankSkillsTab : public platform::Tracked {
public:
    RankSkillsTab(Wnd_Base& window, platform::Sprite& page);

    void update(const RankRow& rank);
    void showMarshalSlot(int rank);

private:
    platform::MovieClip& placeOf(int slot) const;
    void connectSlot(int slot);
    void showSlot(int slot, int usableSlots);
    void onMarshalButton();

    Wnd_Base& _window;
    platform::Sprite& _page;
};
