#include "net/Transport.h"

#include "core/NotBuiltYet.h"

bool Transport::Send(const wire::Message&) {
    notBuiltYet("Transport::Send");
    return false;
}
