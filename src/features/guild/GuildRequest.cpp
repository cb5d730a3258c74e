/*
 * Builds guild requests and hands them to `PendingRequests` with a record that says which answer
 * belongs to them and whom to tell. An answer is matched by its operation and, where both sides
 * name one, by the player it concerns. A refusal and a lost answer both end in the sender's
 * `onFailure`.
 */
#include "features/guild/GuildRequest.h"

#include "launcher/GMainLoader.h"
#include "net/PendingRequests.h"

#include <algorithm>

namespace {

// Decides between `send` and `order` below. Looking for an enemy is a question, but asking for
// another one in its place is not, though both use the same operation.
bool isQuestion(const wire::RceGuildOp& request) {
    constexpr GuildOperation questions[] = {OPT_GET_GUILD_LIST, OPT_SEARCH_GUILD, OPT_GUILD_DETAIL_INFO,
                                            OPT_GUILD_FIGHT_INFO, OPT_UNLOCK_END};
    const bool looksForEnemy = request.guildop() == OPT_DETECT_ENEMY && !request.changeenemy();
    return looksForEnemy || std::ranges::count(questions, request.guildop()) > 0;
}

/// What other members do comes under the same codes, unasked.
bool isAnswerTo(const wire::RceGuildOp& request, const wire::RseGuildOp& answer) {
    // A request for another enemy goes out as OPT_DETECT_ENEMY but may be answered under its own
    // code, so the two count as one.
    const int operation = answer.guildop() == OPT_GUILD_CHANGE_ENEMY ? OPT_DETECT_ENEMY : answer.guildop();
    // Only two different ids rule an answer out: a request about "7" ignores an answer about "8".
    // If either side names nobody, the operation alone decides.
    const bool isAboutAnother = request.has_uid() && answer.has_targetuid() && answer.targetuid() != request.uid();
    return operation == request.guildop() && !isAboutAnother;
}

} // namespace

wire::RceGuildOp guildRequest(GuildOperation operation) {
    wire::RceGuildOp request;
    request.set_guildop(operation);
    return request;
}

void sendGuildRequest(const wire::RceGuildOp& request, const GuildSender& sender) {
    // The sender is captured by value, because the callbacks run after this function has returned
    // and its reference may be gone.
    const auto fail = [sender] {
        if (sender.onFailure)
            sender.onFailure();
    };
    const auto passOn = [sender, fail](const wire::RseGuildOp& answer) {
        if (answer.err() != 0)
            fail();
        else if (sender.onSuccess)
            sender.onSuccess(answer);
    };
    using Tell = PendingRequests::Tell;
    PendingRequests::Record<wire::RseGuildOp> record{.owner = sender.owner,
                                                     .wait = sender.isSilent ? nullptr : &GMainLoader::cover,
                                                     .fits = std::bind_front(isAnswerTo, request),
                                                     .then = passOn,
                                                     .otherwise = [fail](PendingRequests::Failure) { fail(); },
                                                     .ofFailure = sender.isSilent ? Tell::Nobody : Tell::Player};
    // A silent request goes by `send` whatever its operation is.
    if (sender.isSilent || isQuestion(request))
        PendingRequests::send(request, std::move(record));
    else
        PendingRequests::order(request, std::move(record));
}

void requestGuildSimpleInfo(const GuildSender& sender) {
    sendGuildRequest(guildRequest(OPT_GUILD_DETAIL_INFO), sender);
}
