/*
 * Declares the picker for generals, which is opened through offer with the choices and a callback.
 */
#pragma once

#include "features/generals/windows/PickerWindow.h"

/// Picks one of several generals.
class Wnd_GeneralSelect : public PickerWindow {
public:
    using Callback = std::function<void(const AdmiralOptData&)>;

    static void offer(Generals choices, Callback callback);

private:
    // Private, so that other classes cannot build it and have to go through offer.
    struct Arguments {
        Generals choices;
        Callback callback;
    };

    void excuteBeforeOpen() override;
    void fillCard(platform::MovieClip& card, int index) override;
    std::function<void()> answerTo(int index) const override;
};
