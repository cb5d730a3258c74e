#pragma once

#include "features/generals/windows/GeneralParts.h"

class PagedStrip;

/// Pages of cards, of which the player marks one and confirms it. The window closes first, and then hands the choice
/// on; closed without one, it calls nobody.
class PickerWindow : public generals::Window {
protected:
    PickerWindow() : Window("General_selectWindow") {}

    struct Look {
        const char* card; ///< its symbol
        const char* titleKey;
        const char* emptyKey;
    };
    void showChoices(int count, Look look);

    virtual void fillCard(platform::MovieClip& card, int index) = 0;
    virtual void onMarked(platform::MovieClip& /*card*/, int /*index*/) {}
    /// What is to be done about that choice once the window is gone.
    virtual std::function<void()> answerTo(int index) const = 0;

private:
    void mark(platform::MovieClip& card, int index);
    void confirm();

    PagedStrip& _pages = generals::makePages(material());
    std::optional<int> _marked;
};
