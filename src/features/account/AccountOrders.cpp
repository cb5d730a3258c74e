/*
 * Carries out the account orders of the running game, over two routes. Switching, enrolling and
 * feedback go through `postUnderCover`, which posts one request at a time, judges the reply and
 * tells the window if it still lives. The social orders go through `awaitNetwork`, which listens
 * for the network's success or failure event before the order is given. New credentials are
 * written to the login record, and the social orders may end the game so that the next start logs
 * in differently.
 */
#include "features/account/AccountOrders.h"

#include "base/yard/PlayerLevel.h"
#include "core/global/Player.h"
#include "core/text/Locales.h"
#include "features/account/rules/Registration.h"
#include "launcher/GMainLoader.h"
#include "launcher/account/LoginRecord.h"
#include "launcher/account/ServerInfo.h"
#include "launcher/account/SpecialFunction.h"
#include "launcher/operator/FacebookExtrPlat.h"
#include "launcher/rules/Deployment.h"
#include "launcher/web/AccountServer.h"
#include "platform/foundation/Strings.h"
#include "ui/GameExitPlatform.h"

using namespace platform;

namespace {

/// `take` applies the reply, and says whether it was a yes. While one request is under way, another is ignored.
void postUnderCover(const std::string& address, const Json& fields, std::function<bool(const std::string&)> take,
                    Owner owner, AccountOrders::Done done) {
    // Shared by all orders that post. An order given in the meantime returns here, and its `done`
    // is not called.
    static bool isUnderWay = false;
    if (std::exchange(isUnderWay, true))
        return;
    GLOBAL::_mainLoader->startWaiting(GMainLoader::Cover::Yes);
    // The request has no owner, so the reply is handled even if the window has closed. Otherwise
    // the flag would stay set and the wait would not end. The window's own owner is tested only
    // before `done`.
    HttpRequest::postRequest(address, fields, Owner::none(), [=](const std::string& reply) {
        isUnderWay = false;
        GLOBAL::_mainLoader->endWaiting();
        // `take` runs only for a reply with code 0, so a refused request changes nothing in the
        // account.
        const bool isAccepted = HttpRequest::codeOf(reply) == 0 && take(reply);
        if (owner.isAlive())
            done(isAccepted);
    });
}

void adoptAccount(const std::string& name, const std::string& password) {
    LoginRecord::keepAccount(name, password);
    FacebookExtrPlat::instance().setLoginFromFacebookFlag(false); // it is still set after a social login that failed
    GLOBAL::emailStr = name;
}

void leaveForSocialStart() {
    // The flag is set before the exit, for the next start to find.
    FacebookExtrPlat::instance().setLoginFromFacebookFlag(true);
    GameExitPlatform::exitGame();
}

/// In place of those that waited for an earlier request.
void awaitNetwork(EventType<> success, Action onSuccess, EventType<> failure, Action onFailure) {
    static Tracked request;
    // Ending the lifetime drops the listeners of the earlier request, so that an old action does
    // not run on the new request's event. The same object then serves as owner again.
    request.endLifetime();
    FacebookExtrPlat::instance().addEventListener(success, &request, std::move(onSuccess));
    FacebookExtrPlat::instance().addEventListener(failure, &request, std::move(onFailure));
}

} // namespace

void AccountOrders::switchTo(const std::string& name, const std::string& password, Owner owner, Done done) {
    const auto take = [=](const std::string& reply) {
        // A yes has at least three parts between commas: "a,b,c" is accepted, "a,b" is not.
        if (split(reply, ",").size() <= 2)
            return false;
        adoptAccount(name, password);
        return true;
    };
    postUnderCover(GLOBAL::webUrl(), {{"openid", name}, {"source", "regist"}, {"token", password}}, take, owner, done);
}

void AccountOrders::enrol(const Registration& form, Owner owner, Done done) {
    // The form is captured by value, because the reply comes after this function has returned and
    // the caller's form may be gone.
    const auto take = [form](const std::string& reply) {
        if (reply != "ok")
            return false;
        adoptAccount(form.email, form.password);
        GLOBAL::notZhuced = false;
        return true;
    };
    const Json fields{{"name", form.email},
                      {"pass", form.password},
                      {"bind", BASE::_myOnlyUid},
                      {"serverid", ServerInfo::getNowServerId()}};
    postUnderCover(GLOBAL::registerUrl(), fields, take, owner, done);
}

void AccountOrders::bindSocialAccount() {
    FacebookExtrPlat& network = FacebookExtrPlat::instance();
    // The listeners are in place before `bindFacebook` is called, so that no outcome is missed.
    awaitNetwork(
        FacebookExtrPlat::bindOk, [&network] { network.setLoginWithFacebookComplete(); }, FacebookExtrPlat::bindError,
        [&network] { network.offerBoundAccount(leaveForSocialStart); });
    network.bindFacebook(ServerInfo::onlyId);
}

void AccountOrders::logInThroughNetwork() {
    GLOBAL::_mainLoader->startWaiting();
    // Success leaves the game and so needs no end of the wait; a failure must end it, or the
    // player could not go on.
    awaitNetwork(FacebookExtrPlat::loginGameOk, leaveForSocialStart, FacebookExtrPlat::loginGameError,
                 [] { GLOBAL::_mainLoader->endWaiting(); });
    FacebookExtrPlat::instance().loginGame();
}

void AccountOrders::writeHelpMail(const std::string& serverName) {
    const TextValues writer = positional(BASE::_loginID, BASE::_myPlayerName, BASE::levelNow().level, serverName);
    SpecialFunction::sendEmail(Locales::Get("help_emailAddress"), Locales::Get("help_mail_title"),
                               Locales::Get("help_mail_body", writer));
}

void AccountOrders::sendFeedback(const std::string& title, const std::string& content, Owner owner, Done done) {
    postUnderCover(
        Deployment::address("feedback.php"), {{"openid", BASE::_myOnlyUid}, {"title", title}, {"content", content}},
        [](const std::string& reply) { return !reply.starts_with("error"); }, owner, done);
}
