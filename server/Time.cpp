#include "server/Time.h"

#include "server/Server.h"
#include "server/players/Moments.h"

namespace server {
namespace {

/// Whatever was under way has ended by then, and the stores are full: more would change nothing.
constexpr std::int64_t longestAbsence = 100 * secondsInADay;

/// The seconds, at least one, for which everything in the record goes on as it does now.
std::int64_t steadySpan(const Answers& answers, const Player& player, std::int64_t longest) {
    std::int64_t span = longest;
    for (const Hooks& hooks : answers.hooks()) {
        if (hooks.nextChange)
            span = std::min(span, hooks.nextChange(player));
    }
    return std::max<std::int64_t>(span, 1);
}

} // namespace

bool intervalFilled(const Player& player, std::int64_t seconds, std::int64_t length) {
    const std::int64_t played = player.clock() - player.last_login();
    return (played + seconds) / length > std::max<std::int64_t>(played, 0) / length;
}

void catchUp(Server& server, Player& player) {
    if (server.isExpectedBack(player.id()))
        return;
    const std::int64_t now = unixTime();
    if (player.clock() > now)
        moveMomentsBack(player, player.clock(), now);
    const std::int64_t start = player.has_clock() ? std::max(player.clock(), now - longestAbsence) : now;
    player.set_clock(start);

    while (player.clock() < now) {
        const std::int64_t span = steadySpan(server.answers(), player, now - player.clock());
        server.answers().run(&Hooks::passTime, server, player, span);
        player.set_clock(player.clock() + span);
    }
    if (dayOf(start) != dayOf(now))
        server.answers().run(&Hooks::newDay, server, player);
}

} // namespace server
