#pragma once

#include "features/generals/windows/GeneralParts.h"

/// The three scenes in which generals are recruited. Where the operator may not sell chances, the window has a second
/// form, which speaks of each scene in words and names neither qualities nor soul.
class Wnd_GeneralVisit : public generals::Window {
public:
    static constexpr WindowManager::Name name = WindowManager::GENERAL_REFRESH_WINDOW;

    Wnd_GeneralVisit();

    void updateVisitState();

private:
    void excuteBeforeOpen() override;

    void describeScene(int scene, const AdmiralVisitData& row);
    void showFreeVisits(int scene, const AdmiralVisitData& row);
    void setUseItem(int scene, bool isOn);
    void showBuyTimes();
    platform::TextField& sceneField(std::string_view prefix, int scene) const {
        return field(generals::numbered(prefix, scene));
    }
};
