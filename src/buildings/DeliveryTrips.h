#pragma once

#include "base/rules/Resource.h"

#include <cstdint>
#include <optional>

/// The trips that drones owe one building, of metal and of oil: deliveries to it, and pick-ups from it.
class DeliveryTrips {
public:
    /// A pick-up starts only while fewer trips of its resource are under way than this.
    explicit DeliveryTrips(int maxUsage) : _maxUsage(maxUsage) {}

    /// Asks for deliveries, from 1 for a small amount to 5. Anything but metal and oil needs none.
    void DroneNeeded(Resource resource, std::int64_t amount);
    /// Offers pick-ups.
    void DroneBait(Resource resource, int trips);

    /// Each starts one trip, metal before oil: a delivery, or a pick-up. None if none can start.
    std::optional<Resource> DronePickup();
    std::optional<Resource> DroneCollect();

    /// A trip of either sort has ended.
    void arrive(Resource resource);
    /// A delivery was lost, and is asked for again.
    void DroneFail(Resource resource);

    bool allDelivered() const;
    bool allCollected() const;

private:
    struct Trips {
        int requested = 0;
        int pending = 0; ///< under way
        int pickups = 0;
    };

    Trips& of(Resource resource) { return resource == Resource::Metal ? _metal : _oil; }

    int _maxUsage;
    Trips _metal, _oil;
};
