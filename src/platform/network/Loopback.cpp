/*
 * Keeps a table from listening ports to local socket names, counts the calls being set up, and
 * checks who owns the other end of a connection. A listener enters its port when it opens and
 * removes it when it closes; callers look it up in between. For a local connection the check asks
 * the socket itself, for TCP it asks the kernel over netlink.
 */
#include "platform/network/Loopback.h"

#include "platform/foundation/Crypto.h"
#include "platform/foundation/Log.h"

#include <linux/inet_diag.h>
#include <linux/netlink.h>
#include <linux/sock_diag.h>
#include <map>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

namespace platform {
namespace {

// Goes up and down with the `Call` objects, which cannot be copied, so it is back at 0 once they
// are gone.
int calls = 0;

/// Never destroyed: a static listener may still close while the program ends.
std::map<int, std::string>& shortCuts() {
    static auto& byPort = *new std::map<int, std::string>;
    return byPort;
}

sockaddr_in addressOf(int socket) {
    sockaddr_in address{};
    socklen_t size = sizeof address;
    getsockname(socket, reinterpret_cast<sockaddr*>(&address), &size);
    return address;
}

/// What the kernel knows of the TCP socket that is connected from `from` to `to`; nothing if there is none.
std::optional<inet_diag_msg> socketBetween(const sockaddr_in& from, const sockaddr_in& to) {
    struct {
        nlmsghdr head;
        inet_diag_req_v2 body;
    } question{.head = {.nlmsg_len = sizeof question, .nlmsg_type = SOCK_DIAG_BY_FAMILY, .nlmsg_flags = NLM_F_REQUEST},
               .body = {.sdiag_family = AF_INET, .sdiag_protocol = IPPROTO_TCP, .idiag_states = ~0u}};
    // Ports and addresses stay in network byte order, as the kernel wants them here.
    question.body.id = {.idiag_sport = from.sin_port,
                        .idiag_dport = to.sin_port,
                        .idiag_src = {from.sin_addr.s_addr},
                        .idiag_dst = {to.sin_addr.s_addr},
                        .idiag_cookie = {INET_DIAG_NOCOOKIE, INET_DIAG_NOCOOKIE}};
    struct {
        nlmsghdr head;
        inet_diag_msg body;
        char rest[4096];
    } answer{};

    const int kernel = socket(AF_NETLINK, SOCK_DGRAM | SOCK_CLOEXEC, NETLINK_SOCK_DIAG);
    const bool isAnswered = send(kernel, &question, sizeof question, 0) == sizeof question &&
                            recv(kernel, &answer, sizeof answer, 0) >= ssize_t(sizeof answer.head + sizeof answer.body);
    close(kernel);
    // An error reply quotes the question and can be as long as an answer, so the size alone does
    // not tell them apart. If no netlink socket could be opened, sending has failed and nothing is
    // returned.
    return isAnswered && answer.head.nlmsg_type == SOCK_DIAG_BY_FAMILY ? std::optional(answer.body) : std::nullopt;
}

bool tellsWhoCalls(const sockaddr_in& listener) {
    // This listener has just accepted a connection, so not finding it means that the kernel does
    // not answer such questions.
    const bool isTold = socketBetween(listener, {}).has_value();
    if (!isTold)
        warn("the system does not tell whose programs connect, so those of other users are served too");
    return isTold;
}

} // namespace

bool Loopback::isThisMachine(const std::string& host) {
    return host == "127.0.0.1" || host == "localhost";
}

std::string Loopback::openShortCut(int port) {
    return shortCuts()[port] = toHex(secureRandomBytes(12));
}

void Loopback::closeShortCut(int port) {
    shortCuts().erase(port);
}

std::optional<std::string> Loopback::shortCutTo(const std::string& host, int port) {
    // `contains` comes first, because `[]` would enter an empty name for an unknown port.
    if (!isThisMachine(host) || !shortCuts().contains(port))
        return std::nullopt;
    return shortCuts()[port];
}

bool Loopback::isFromOwnUser(int connection) {
    const sockaddr_in here = addressOf(connection); // which is the listener's, too
    if (here.sin_family == AF_UNIX) { // everybody can read the names of short cuts
        ucred caller{};
        socklen_t size = sizeof caller;
        return getsockopt(connection, SOL_SOCKET, SO_PEERCRED, &caller, &size) == 0 && caller.uid == getuid();
    }
    static const bool isTold = tellsWhoCalls(here);
    if (!isTold)
        return true;
    sockaddr_in there{};
    socklen_t size = sizeof there;
    getpeername(connection, reinterpret_cast<sockaddr*>(&there), &size);
    const auto caller = socketBetween(there, here);
    // A socket that no process holds any more shows inode 0 and user 0, which would pass for the
    // own user if this program ran as root.
    return caller && caller->idiag_inode != 0 && caller->idiag_uid == getuid();
}

Loopback::Call::Call() {
    ++calls;
}

Loopback::Call::~Call() {
    --calls;
}

bool Loopback::isAnyoneCalling() {
    return calls > 0;
}

} // namespace platform
