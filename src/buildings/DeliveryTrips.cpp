/*
 * Moves drone trips between counters, kept apart for metal and oil. A trip asked for or offered
 * becomes pending when a drone starts, and leaves that count on arrival; a lost delivery goes back
 * to the requests. Deliveries and pick-ups share the pending count, so either sort under way keeps
 * both completion tests false.
 */
#include "buildings/DeliveryTrips.h"

#include "platform/foundation/Numbers.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int mostTripsForOneNeed = 5;
constexpr Resource carriedResources[] = {Resource::Metal, Resource::Oil};

} // namespace

void DeliveryTrips::DroneNeeded(Resource resource, std::int64_t amount) {
    if (amount <= 0 || (resource != Resource::Metal && resource != Resource::Oil))
        return;
    // An amount of 250000 has the root 500 and makes 1 trip; 1000000 makes 2. Beyond 4000000 it is
    // 5, the most for one call.
    const int trips = platform::wholePartInt(std::ceil(std::sqrt(amount) / 500));
    of(resource).requested += std::min(trips, mostTripsForOneNeed);
}

void DeliveryTrips::DroneBait(Resource resource, int trips) {
    of(resource).pickups += trips;
}

std::optional<Resource> DeliveryTrips::DronePickup() {
    for (const Resource resource : carriedResources)
        if (Trips& trips = of(resource); trips.requested > 0) {
            --trips.requested;
            ++trips.pending;
            return resource;
        }
    return std::nullopt;
}

std::optional<Resource> DeliveryTrips::DroneCollect() {
    // Deliveries under way use up this limit too, though `DronePickup` ignores it.
    for (const Resource resource : carriedResources)
        if (Trips& trips = of(resource); trips.pickups > 0 && trips.pending < _maxUsage) {
            --trips.pickups;
            ++trips.pending;
            return resource;
        }
    return std::nullopt;
}

void DeliveryTrips::arrive(Resource resource) {
    of(resource).pending = std::max(of(resource).pending - 1, 0);
}

void DeliveryTrips::DroneFail(Resource resource) {
    --of(resource).pending;
    ++of(resource).requested;
}

bool DeliveryTrips::allDelivered() const {
    return _metal.requested + _metal.pending + _oil.requested + _oil.pending == 0;
}

bool DeliveryTrips::allCollected() const {
    return _metal.pickups + _metal.pending + _oil.pickups + _oil.pending == 0;
}
