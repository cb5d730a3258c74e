#pragma once

#include "features/generals/windows/GeneralParts.h"

/// Five slots with posted generals, each of whom shows a tip when tapped.
class LineUpWindow : public generals::Window {
protected:
    LineUpWindow() : Window("General_CenterPanel") {}

    /// Fills all slots; those beyond the list are vacant.
    void showLineUp(Generals posted);
    void offerTips(const std::optional<std::string>& booksOf);
    platform::Sprite& slot(int index) const { return part<platform::Sprite>(generals::numbered("lite_", index)); }
    std::optional<AdmiralOptData> generalOn(int index) const;

private:
    Generals _posted;
};

/// The command centre, where the player posts and swaps generals.
class Wnd_GeneralCenter : public LineUpWindow {
public:
    static constexpr WindowManager::Name name = WindowManager::GENERAL_CENTER_WINDOW;

    void updateList();

private:
    void excuteBeforeOpen() override;

    void chooseFor(int index);
};

/// The posted generals of a player who was picked from a rank list.
class Wnd_CheckBattleGeneral : public LineUpWindow {
private:
    void excuteBeforeOpen() override;
};
