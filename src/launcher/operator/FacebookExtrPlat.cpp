/*
 * Carries the player's social account through login, binding, posting and the plea for a like,
 * with one shared object between the game and the network's implementation. init has to run first,
 * with suportFacebook already set by the edition. Login, binding and sharing all go through logIn,
 * which stores the account before the next step uses it, and their outcomes are dispatched as
 * events. hasLogin lets the player post without a new login and log out, while DengluFacebook
 * marks the game session itself as social and is what the plea depends on.
 */
#include "launcher/operator/FacebookExtrPlat.h"

#include "core/global/TutorialProgress.h"
#include "core/rules/Values.h"
#include "core/text/Locales.h"
#include "launcher/EnvironmentParameter.h"
#include "launcher/PlatformManager.h"
#include "launcher/account/LoginRecord.h"
#include "launcher/account/ServerInfo.h"
#include "launcher/account/SpecialFunction.h"
#include "launcher/operator/DeviceTime.h"
#include "launcher/operator/network/FacebookConfig.h"
#include "launcher/web/AccountServer.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Random.h"
#include "platform/foundation/Strings.h"
#include "ui/Outside.h"
#include "ui/TextTipManager.h"

using namespace platform;

namespace {

constexpr Duration FirstLike = 300s;
constexpr std::chrono::milliseconds LikeOffsetTime = std::chrono::days(5);
constexpr int feedPictures = 3;

void askOperator(const std::string& script, const Json& question, HttpRequest::Callback callback = {}) {
    Json fields{{"u", ServerInfo::onlyId}, {"uid", ServerInfo::uid}, {"serverid", ServerInfo::getNowServerId()}};
    // Members of the question replace those of the same name above.
    fields.update(question);
    HttpRequest::getRequest(EnvironmentParameter::gamePreUrl() + script, fields, Owner::none(), std::move(callback));
}

/// Where the login record keeps the time of the last plea. An id that is no number could name one of its other members.
std::string pleaKeyOf(const std::string& openId) {
    // The id "facebook", for example, would overwrite the login flag that setLoginFromFacebookFlag
    // keeps; it becomes "like:facebook", while "12345" stays as it is.
    return parseInteger(openId) ? openId : "like:" + openId;
}

} // namespace

FacebookExtrPlat& FacebookExtrPlat::instance() {
    static FacebookExtrPlat facade;
    return facade;
}

void FacebookExtrPlat::init() {
    // A repeated call keeps the implementation already chosen.
    if (!suportFacebook || _network)
        return;
    _network = FacebookAdapt::getFacebookObj();
    suportFacebook = _network != nullptr;
    if (!_network)
        return;
    _network->setAppId(FacebookConfig::appId());
    _network->init();
}

// ---- Logging in and out ----

void FacebookExtrPlat::loginGame() {
    // Success here does not yet make the session social; setLoginWithFacebookComplete does that.
    if (isUsable())
        logIn([this] { dispatchEvent(loginGameOk); }, loginGameError);
}

void FacebookExtrPlat::logIn(std::function<void()> then, EventType<> failure) {
    // The fields are filled before `then` runs, because binding sends openId and token from them.
    const auto onComplete = [this, then](const SocialAccount& account) {
        openId = account.openId;
        token = account.token;
        name = account.name;
        then();
    };
    _network->login(onComplete, [this, failure] {
        result = "error on facebook login";
        dispatchEvent(failure);
    });
}

void FacebookExtrPlat::setLoginFromFacebookFlag(bool flag) {
    LoginRecord::record().set("facebook", flag);
}

void FacebookExtrPlat::setLoginWithFacebookComplete() {
    hasLogin = DengluFacebook = true;
    setLoginFromFacebookFlag(true);
}

void FacebookExtrPlat::dropSession() {
    hasLogin = DengluFacebook = false;
    openId = name = token = "";
}

void FacebookExtrPlat::logout() {
    if (!isUsable() || !hasLogin)
        return;
    // The session is dropped before the event goes out, so listeners already find openId and token
    // empty.
    _network->loginOut([this] {
        dropSession();
        setLoginFromFacebookFlag(false);
        PlatformManager::showWaitAfterLogout();
        dispatchEvent(logoutGameOk);
    });
}

// ---- Binding ----

bool FacebookExtrPlat::needBindFacebook() const {
    return suportFacebook && !DengluFacebook && !ServerInfo::uid.empty() && ServerInfo::bindFacebook.empty();
}

void FacebookExtrPlat::bindFacebook(const std::string& uniqueId) {
    if (!isUsable() || uniqueId.empty())
        return;
    // Runs after the login and reads openId and token at that moment, so the server gets those of
    // the account just logged in; uniqueId is the one given at the call.
    const auto askToBind = [this, uniqueId] {
        HttpRequest::postRequest(GLOBAL::webUrl(),
                                 {{"source", "facebook"}, {"bind", uniqueId}, {"openid", openId}, {"token", token}},
                                 Owner::none(), [this](const std::string& reply) { onBindReply(reply); });
    };
    logIn(askToBind, bindError);
}

void FacebookExtrPlat::onBindReply(const std::string& reply) {
    // The order matters: the text for an account bound elsewhere also contains "error", and tested
    // later it would be stored as a plain reply that offerBoundAccount does not recognise.
    if (HttpRequest::codeOf(reply) != 0)
        result = "error on http";
    else if (contains(reply, "error on account is bound"))
        result = boundElsewhere;
    else
        result = contains(reply, "error") ? reply : "ok";
    if (result != "ok") {
        dispatchEvent(bindError);
        return;
    }
    // DengluFacebook stays as it was: binding permits posting and logout, but does not turn the
    // current session into a social one.
    hasLogin = true;
    dispatchEvent(bindOk);
    setLoginFromFacebookFlag(true);
}

// A later login failure overwrites `result`, so this belongs directly after bindError.
void FacebookExtrPlat::offerBoundAccount(std::function<void()> enter) const {
    if (result == boundElsewhere)
        SpecialFunction::showAlert(Locales::Get("fbBindError_bound"), Locales::Get("fb_bound_tip"), std::move(enter),
                                   [] {});
}

// ---- Sharing ----

void FacebookExtrPlat::share(const std::string& comment, const std::string& summary) {
    if (!isUsable())
        return;
    // A login made just for a post does not set hasLogin, so the next post logs in again.
    if (hasLogin)
        post(comment, summary);
    else
        logIn([=, this] { post(comment, summary); }, shareError);
}

void FacebookExtrPlat::post(const std::string& comment, const std::string& summary) {
    // The remainder is taken before the 1 is added, which gives 1 to 3: a draw of 500 leaves 2 and
    // picks picture 3.
    const std::string picture = std::to_string(1 + Random::shared().below(1000) % feedPictures);
    const FeedEntry entry{.title = Locales::Get("facebookShareTitle"),
                          .comment = comment,
                          .summary = summary,
                          .link = FacebookConfig::shareLink(),
                          .picture =
                              EnvironmentParameter::gamePreUrl() + "share/share_facebook_en_" + picture + ".png"};
    _network->share(
        entry, [this] { onPosted(); }, [this] { dispatchEvent(shareError); });
}

void FacebookExtrPlat::onPosted() {
    // The tip waits for the server's "ok", but shareOk does not, since the post itself has already
    // succeeded.
    askOperator("sendFreed.php", Json::object(), [](const std::string& reply) {
        if (contains(reply, "ok"))
            TextTipManager::getInstance().addTip(Locales::Get("fbShareCompleteTip"));
    });
    dispatchEvent(shareOk);
}

// ---- The plea for a like ----

void FacebookExtrPlat::startLike() {
    if (!mayPlead())
        return;
    askOperator("sendLike.php", {{"type", "chklike"}}, [this](const std::string& reply) {
        // Checked again because the session may have ended while the server was being asked.
        if (reply == "0" && mayPlead())
            schedulePlea();
    });
}

bool FacebookExtrPlat::mayPlead() const {
    return TUTORIAL::_completed && DengluFacebook && !openId.empty();
}

/// The first time only starts the five days.
void FacebookExtrPlat::schedulePlea() {
    const Json lastPlea = LoginRecord::record().get(pleaKeyOf(openId));
    // With no time stored, the current one is written and no plea follows. Later the gap must
    // exceed 432,000,000 ms: after four days nothing happens, after six a plea is set for 300
    // seconds ahead.
    if (!countsAsTrue(lastPlea))
        LoginRecord::record().set(pleaKeyOf(openId), unixMilliseconds());
    else if (unixMilliseconds() - numberIn(lastPlea) > LikeOffsetTime.count())
        Clock::after(FirstLike, &_pleas, [this] { plead(); });
}

void FacebookExtrPlat::plead() {
    // The session may have been dropped during the 300 seconds of delay.
    if (!mayPlead())
        return;
    // Written before the player answers, so declining also starts a new five days.
    LoginRecord::record().set(pleaKeyOf(openId), unixMilliseconds());
    SpecialFunction::showAlert(
        Locales::Get("fbLike_title"), Locales::Get("fbLike_message"), [this] { like(); }, [] {});
}

void FacebookExtrPlat::like() {
    // Ends the owner of the scheduled pleas, so that others left by repeated calls of startLike do
    // not follow an accepted one. The page is opened without an owner and is not affected.
    _pleas.endLifetime();
    askOperator("sendLike.php", {{"type", "inlike"}});
    Clock::after(1s, Owner::none(), [] { outside::openPage(FacebookConfig::likeLink()); });
}
