/*
 * Connects the three buttons of the hub to the windows they lead to, and each click closes the hub
 * first.
 */
#include "features/generals/windows/Wnd_GeneralMain.h"

#include "features/generals/AdmiralStaff.h"

void Wnd_GeneralMain::excuteBeforeOpen() {
    constexpr std::pair<std::string_view, WindowManager::Name> ways[] = {
        {"btn_1", WindowManager::GENERAL_REFRESH_WINDOW},
        {"btn_2", WindowManager::GENERAL_MY_GENERALS_WINDOW},
        {"btn_3", WindowManager::GENERAL_LIST_WINDOW}};
    for (const auto& way : ways) {
        onClick(way.first, [this, next = way.second] {
            // Until the visit data has loaded, a click does nothing and the hub stays open.
            if (AdmiralSystem::visitDataLoaded())
                giveWayTo(next);
        });
    }
    offerHelp("general_title", "general_help_0");
}
