#pragma once

#include "platform/display/MovieClip.h"

/// The ring that stands for the units in the attack's bucket. It is dragged to a free place, and a tap drops them.
class DROPZONE : public platform::MovieClip {
public:
    enum Target { TARGET_UNITS = 1, TARGET_LRS /* only shows a place */ };

    DROPZONE();
    void Update(int size, Target target);

private:
    void onPress();
    void onRelease();
    void Drop();
    void Check();
    bool isBlocked() const;
    platform::Point mapPoint() const;

    int _size = 0;
    Target _target = TARGET_UNITS;
    std::optional<platform::Point> _pressedAt; ///< where it stood
};
