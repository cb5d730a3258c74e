#include "platform/time/RealTime.h"

#include <ctime>

namespace platform {

Duration RealTime::sinceBoot() {
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time); // the steady clock stops while the machine sleeps
    return std::chrono::seconds(time.tv_sec) + Duration(time.tv_nsec / 1000);
}

} // namespace platform
