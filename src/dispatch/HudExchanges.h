#pragma once

struct NoticeData;

/// What the HUD's buttons ask of the server, and the wait that each shows. The answers are their features' business.
class HudExchanges {
public:
    static void requestPVEInfo();
    static void requestChatConfig();
    /// The newcomer's targets.
    static void requestNewTask();
    /// The reward for staying online.
    static void requetLuckyOnlineAward();
    static void sendReadNotice(const NoticeData& notice);
};
