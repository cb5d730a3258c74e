#pragma once

namespace platform {
class DisplayObject;
}

/// The open build catalogue, as the tutorial steers it:
///
///     WindowManager::getInstance().getCurrentWindowOpened<BuildCatalogue>(WindowManager::BuildingWindow)
class BuildCatalogue {
public:
    /// 1 resources, 2 military, 3 defence; any other number counts as 1.
    virtual void gotoTab(int tab) = 0;
    /// From the step at which the barracks is to be built, nothing else can be chosen.
    virtual void tutorialHack(int step) = 0;
    /// The button that builds the barracks; null until that step has been recorded and the military tab shown.
    virtual platform::DisplayObject* tutorialButton() const = 0;

protected:
    ~BuildCatalogue() = default;
};
