#pragma once

#include "core/Mode.h"
#include "platform/foundation/Json.h"

#include <functional>
#include <string>

struct SaveRecord;

/// The base on its way to and from the server: loading and saving it, collecting missions. A base that arrives is
/// announced as `GameEvent::EVENT_BASE_ARRIVED`; `game/session/LoadAnswer.cpp` hands it to all who keep a part of it.
namespace CommunicateWatcher {

void requestLoad(const std::string& baseId, Mode mode);
bool awaitsLoad();
/// The base will not come: tells the player in a box, every button of which leads home.
void abandonLoad(const std::string& title, const std::string& text);
/// The button of boxes that send the player back to the own base.
void goHome();

void requestSave(const SaveRecord& record);
/// Asks for the server's balances and timed updates; from the first load on, every 20 seconds.
void sendUpdateSave();
/// For `BASE::Page`. It sends nothing, since the next of those is on its way in any case.
inline void requestUpdateSave(const platform::Json& /*page*/) {}
void requestElectricPct(int percent);

/// `key` is a mission's, as "Q3".
void requestQuest(const std::string& key, std::function<void()> onGranted);

/// Its rows of the handler table.
void bindBaseHandlers();

} // namespace CommunicateWatcher

namespace GLOBAL {

inline int EnterBaseType_ = 0; ///< how the viewed base was reached

} // namespace GLOBAL
