#pragma once

struct NoticeData;

/// What the HUD's buttons ask of the server, and the wait that each shows. The answers are their features' business.
namespace CommunicateWatcher {

void requestPVEInfo();
void requestChatConfig();
/// The newcomer's targets.
void requestNewTask();
/// The reward for staying online.
void requetLuckyOnlineAward();
void sendReadNotice(const NoticeData& notice);

} // namespace CommunicateWatcher
