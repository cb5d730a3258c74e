/*
 * Keeps what the server grants and several screens read: the online reward, top-up times, function
 * flags, extra building limits and the watch for uncaught errors. Setters store a value and, for
 * top-ups, announce it through `dispatcher`. The error watch takes two steps: `setErrExitFun`
 * permits it, then `startListeningErr` turns it on.
 */
#include "core/GlobalReference.h"

#include "base.pb.h"
#include "buildings.pb.h"
#include "core/GlobalFunction.h"
#include "core/tables/AssetManager.h"
#include "core/text/Locales.h"
#include "core/util/ApplicationInfoDesc.h"
#include "features/store/VIPManager.h"
#include "features/tutorial/rules/FreshTargetConfig.h"
#include "platform/foundation/Log.h"
#include "platform/foundation/Strings.h"
#include "tutorial.pb.h"
#include "ui/GlobalConsts.h"
#include "ui/POPUPS.h"
#include "ui/TextTipManager.h"
#include "ui/dialogs/GameErrorPanel.h"
#include "ui/hud/MainUIs.h"

#include <limits>

using namespace platform;

namespace {

std::optional<wire::LuckyOnlineInfo> onlineAward;
// Starts at the largest 32-bit time, in 2038, so that nothing counts as due before a reward has
// set it.
std::int64_t onlineAwardDue = std::numeric_limits<std::int32_t>::max();
std::map<int, int> extraBuildingLimits;
bool exitsOnError = false;
// The handler stays installed once it is registered; this flag is what pauses it.
bool isListeningForErrors = false;

// The listening flag is tested first, so an error that arrives while the watch is off does not set
// `ErrOccured` and the panel can still appear later.
void onUncaughtError(const std::string&) {
    // What fails in every frame would otherwise bury the screen under panels.
    if (isListeningForErrors && !std::exchange(GlobalReference::ErrOccured, true))
        GameErrorPanel::Show();
}

} // namespace

void GlobalReference::setOnlineAwardInfo(const wire::LuckyOnlineInfo* info) {
    onlineAward = info ? std::optional(*info) : std::nullopt;
    // Turns the countdown into a point in server time: 60 received at 1000 is due at 1060. A
    // negative countdown counts as 0.
    if (onlineAward)
        onlineAwardDue = GlobalFunction::getServerSecond() + std::max(onlineAward->countdown(), 0);
    if (MainUIs::UITop_)
        MainUIs::UITop_->setOnlineRewardIconVisible(hasOnlineAward());
}

const wire::LuckyOnlineInfo* GlobalReference::onlineAwardInfo() {
    return onlineAward ? &*onlineAward : nullptr;
}

// Compares times only; `hasOnlineAward` tells whether there is a reward.
bool GlobalReference::onlineAwardCanGet() {
    return GlobalFunction::getServerSecond() > onlineAwardDue;
}

std::int64_t GlobalReference::onlineAwardCanGetTime() {
    if (!onlineAward)
        return -1;
    // The extra second matches the strict comparison in `onlineAwardCanGet`. Due at 1060, the wait
    // at 1000 is 61, and at 1061 it is 0.
    return onlineAwardCanGet() ? 0 : onlineAwardDue - GlobalFunction::getServerSecond() + 1;
}

void GlobalReference::showOnlineAward() {
    if (!onlineAward)
        return;
    std::vector<std::string> items;
    for (const wire::LuckyReward& reward : onlineAward->rewards())
        items.push_back(GlobalFunction::getCardNameByID(reward.cardid()) + Locales::joint("x") +
                        std::to_string(reward.cardnum()));
    const std::string text = Locales::Get("qv_IA_activity_reward_tip2", positional(join(items, Locales::joint(","))));
    // The text is copied into the action, which can run after this method has returned. Both ways
    // of closing share it, so the tip appears either way.
    const auto close = [text] {
        POPUPS::Next();
        TextTipManager::getInstance().addTip(text);
    };
    POPUPS::DisplayZerlbot(Locales::Get("qv_onlinereward"), text,
                           {.button = Locales::Get("btn_ok"), .action = close, .closeAction = close});
}

// The first call fixes the result for the rest of the run. If the XML is not available by then,
// the default configuration stays, so the assets have to be loaded first.
const FreshTargetConfig& GlobalReference::freshTargetConfig() {
    static const FreshTargetConfig config = [] {
        FreshTargetConfig read;
        if (const auto xml = AssetManager::getXml(GlobalConsts::FRESH_TARGET_CONFIG_NAME))
            read.initWithXml(xml->document_element());
        return read;
    }();
    return config;
}

// The status is stored before the event goes out, so a listener that reads it back gets the new
// one.
void GlobalReference::setFirstPayStatus(int status) {
    _firstPayStatus = status;
    dispatcher.dispatchEvent(GameEvent::FIRST_PAY_STATUS_CHANGED);
}

void GlobalReference::setLastSinglePayGetAwardTime(std::int64_t time) {
    _lastSinglePayGetAwardTime = time;
    dispatcher.dispatchEvent(GameEvent::SINGLE_PAY_VALUE_CHANGED);
}

void GlobalReference::setEndSinglePayGetAwardTime(std::int64_t time) {
    _endSinglePayGetAwardTime = time;
    dispatcher.dispatchEvent(GameEvent::SINGLE_PAY_VALUE_CHANGED);
}

void GlobalReference::initFuncFlags(const wire::FuncFlags* flags) {
    if (flags)
        VIPManager::VIPLock = isVipFuncOn = flags->isvipon();
}

void GlobalReference::noteLastLogin(std::int64_t time) {
    lastLoginTime = time;
    // Compares whole days since 1970: 86399 falls on day 0 and 86400 on day 1, so one second
    // across midnight makes a first login.
    todayFirstLogin = GlobalFunction::getServerSecond() / GlobalConsts::SecsPerDay != time / GlobalConsts::SecsPerDay;
}

// Merges into the limits already held. A type that is not listed keeps its old limit, and for a
// repeated type the last entry wins.
void GlobalReference::initBldLimit(const google::protobuf::RepeatedPtrField<wire::ExtraBld>& limits) {
    for (const wire::ExtraBld& limit : limits)
        setBldExtraLimit(limit.bid(), limit.num());
}

void GlobalReference::setBldExtraLimit(int type, int count) {
    extraBuildingLimits[type] = count;
}

int GlobalReference::getBldExtraLimit(int type) {
    const auto found = extraBuildingLimits.find(type);
    return found == extraBuildingLimits.end() ? 0 : found->second;
}

// Switching this off does not end a watch that is already running; `stopListeningErr` does.
void GlobalReference::setErrExitFun(bool on) {
    exitsOnError = on && ApplicationInfoDesc::mayEndItself();
}

void GlobalReference::startListeningErr() {
    if (!exitsOnError)
        return;
    // Each error message calls this method, so the handler is registered just once and later calls
    // only raise the flag.
    static bool isWatching = false;
    if (!std::exchange(isWatching, true))
        watchUncaughtErrors(onUncaughtError);
    isListeningForErrors = true;
}

void GlobalReference::stopListeningErr() {
    isListeningForErrors = false;
}
