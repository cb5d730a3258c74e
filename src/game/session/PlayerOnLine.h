/*
 * Declares the single object that answers the transport's questions about address and login, and
 * hears of its reconnects, connections and verdicts.
 */
#pragma once

#include "net/LineUser.h"

/// The game as the transport sees it.
class PlayerOnLine final : public LineUser {
public:
    static PlayerOnLine& getInstance();

    std::string host() const override;
    int port() const override;
    LoginLine login(Attempt attempt) const override;
    std::string loginId() const override;

    void onReconnect() override;
    void onConnected() override;
    void onVerdict() override;
};
