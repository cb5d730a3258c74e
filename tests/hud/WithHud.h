#pragma once

#include "base/WithBase.h"
#include "harness/Matchers.h"
#include "platform/layout/Controls.h"
#include "ui/WindowManager.h"
#include "ui/hud/MainUIs.h"

/// Stands in for a feature's window, so that the button which leads there shows.
class AnyWindow : public Wnd_Base {
public:
    AnyWindow() : Wnd_Base({.windowClassName = "LONGTEXTWINDOW"}) {}

    /// Those that the game has keep their own class.
    static void standInForAll() {
        using W = WindowManager;
        for (const W::Name name :
             {W::MissionWindow, W::PVE_WINDOW, W::SpyWindow, W::ZhanghaoWindow, W::QVVipClub, W::RankListWindow,
              W::ShopWindow, W::Chongzhi_new, W::ShopNewWindow, W::DYInnerActivityWindow, W::GiftWindow, W::ChatWindow,
              W::FestivalActivityWindow, W::FreshTargetWindow, W::FriendWindow, W::ShengdanWindow, W::QVTowerShop,
              W::VELMAR_WINDOW, W::ZaobingWindow, W::AcademyPopupWindow, W::BagWindow, W::WeaponAwardWindow,
              W::QVGuildList, W::GENERAL_MAIN_WINDW, W::TECH_WINDOW, W::MilitaryRankWindow, W::BuildingWindow,
              W::SuperHeroWindow})
            W::getInstance().addNewWidowPool(name, W::make<AnyWindow>);
    }

private:
    void excuteBeforeOpen() override {}
};

/// The whole game on written bases, with every button of the HUD leading somewhere.
class WithHud : public WithBase {
protected:
    WithHud() { AnyWindow::standInForAll(); }

    /// Until the HUD has had its tick and its figures have come to rest.
    void letHudSettle() { player.wait(2100ms); }
    std::string textOf(std::string_view path) { return player.get<platform::TextField>(path).text(); }
    double fillOf(std::string_view path) { return player.get<platform::Bar>(path).value(); }
    static bool isOpen(WindowManager::Name window) { return WindowManager::getInstance().getWindowLabel(window); }

    /// Those of the names that show.
    std::vector<std::string> seenOf(std::initializer_list<const char*> names) {
        std::vector<std::string> seen;
        std::ranges::copy_if(names, std::back_inserter(seen), [this](const char* name) { return player.sees(name); });
        return seen;
    }
};
