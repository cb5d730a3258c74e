/*
 * Gives the transport its address and login data from the game's shared state, and passes the
 * line's events on to the guide log and to BASE.
 */
#include "game/session/PlayerOnLine.h"

#include "base/yard/Saving.h"
#include "core/global/Launch.h"
#include "core/global/Player.h"
#include "launcher/EnvironmentParameter.h"
#include "launcher/operator/PlayerGuideLog.h"
#include "launcher/rules/ReconnectSecrets.h"

PlayerOnLine& PlayerOnLine::getInstance() {
    static PlayerOnLine player;
    return player;
}

std::string PlayerOnLine::host() const {
    return GLOBAL::_ip;
}

int PlayerOnLine::port() const {
    return GLOBAL::_port;
}

LoginLine PlayerOnLine::login(Attempt attempt) const {
    LoginLine line{BASE::_loginID, BASE::_secret, EnvironmentParameter::getPlatVerision()};
    // Swaps the secret in the returned line only; BASE::_secret keeps its value. A secret other
    // than the usual one goes out unchanged, even on the first attempt by hand.
    if (const ReconnectSecrets secrets; attempt == Attempt::FirstByHand && line.secret == secrets.usual)
        line.secret = secrets.byHand;
    return line;
}

std::string PlayerOnLine::loginId() const {
    return BASE::_loginID;
}

void PlayerOnLine::onReconnect() {
    // With no usual secret set, the present one stays in use.
    if (const ReconnectSecrets secrets; !secrets.usual.empty())
        BASE::_secret = secrets.usual;
}

void PlayerOnLine::onConnected() {
    PlayerGuideLog::getInstance().log("connectSocket", "finish");
}

void PlayerOnLine::onVerdict() {
    BASE::lineIsBack();
}
