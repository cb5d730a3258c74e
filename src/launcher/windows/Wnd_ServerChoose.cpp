/*
 * Lists the servers in the order of `ServerInfo` and keeps a marker on the chosen row. A tap only
 * changes the choice; entering and going back have their own buttons.
 */
#include "launcher/windows/Wnd_ServerChoose.h"

#include "launcher/GMainLoader.h"
#include "launcher/windows/ServerList.h"
#include "ui/WindowManager.h"

using namespace platform;

Wnd_ServerChoose::Wnd_ServerChoose() : Wnd_Base({.windowClassName = "FENFU_ITEM2", .isLogin = true}) {}

void Wnd_ServerChoose::excuteBeforeOpen() {
    ServerList::Init(
        part("mask2"), *this,
        {.rowSymbol = "FENFU_FUWUQI", .servers = ServerInfo::getServerArray(), .glideTime = 300ms, .onChosen = [this] {
             markChosenServer();
         }});
    // Needs the rows, so it follows `Init`.
    markChosenServer();
    onClick("fanhui_bt", &Wnd_ServerChoose::goBack);
    onClick("jinru_bt", [] { GLOBAL::_mainLoader->enterGame(); });
}

void Wnd_ServerChoose::markChosenServer() {
    // There is a single marker, and adding it to a row takes it off the former one. The list
    // answers to the name of the viewport it replaced.
    if (const ServerRecord* server = ServerList::chosen())
        part<ServerList>("mask2").rowOf(*server).addChild(_marker);
}

void Wnd_ServerChoose::goBack() {
    closeWindow();
    WindowManager::getInstance().openWindow(WindowManager::ServerLoginWindow);
}
