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
    /// In the lesson of the barracks nothing else can be chosen.
    virtual void tutorialHack(int lesson) = 0;
    static constexpr int lessonOfBarracks = 7;
    /// The button that builds the barracks; null before its lesson, and until the military tab shows.
    virtual platform::DisplayObject* tutorialButton() const = 0;

protected:
    ~BuildCatalogue() = default;
};
