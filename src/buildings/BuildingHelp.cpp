// What holds a building's work back, and what shortens it: the deliveries of drones, and the help of friends.
#include "buildings/BuildingBase.h"

#include "base/yard/Saving.h"
#include "core/global/Formats.h"
#include "core/global/LoggedIn.h"
#include "core/global/Modes.h"
#include "core/text/Locales.h"
#include "platform/foundation/Strings.h"
#include "ui/Dialogs.h"

namespace {

// In seconds. A cut below this is thanked for only as some time, while one of exactly 300 is
// already named.
constexpr int secondsWorthNaming = 300;

} // namespace

// During catch-up no delivery is asked for.
void BuildingBase::DroneNeeded(Resource resource, std::int64_t amount) {
    if (!GLOBAL::_catchup)
        _trips.DroneNeeded(resource, amount);
}

// The last delivery to arrive sets _hasResources. DroneCollected counts a trip in the same way but
// leaves that flag alone.
void BuildingBase::DroneDropoff(Resource resource) {
    _trips.arrive(resource);
    if (_trips.allDelivered())
        _hasResources = true;
}

void BuildingBase::DroneCollected(Resource resource) {
    _trips.arrive(resource);
}

// A helper who is turned away is not recorded and cuts nothing. An accepted one goes on the list
// before HelpB, which saves the base.
void BuildingBase::Help() {
    if (!isUnderWork())
        return;
    if (std::ssize(_helpList) >= BuildingRules::mostHelpers)
        return GLOBAL::Message(Locales::Get("bdg_help_enough"));
    if (std::ranges::find(_helpList, LOGIN::_playerID) != _helpList.end())
        return GLOBAL::Message(Locales::Get("bdg_help_already"));

    _helpList.push_back(LOGIN::_playerID);
    const int saved = HelpB();
    const std::string time = saved < secondsWorthNaming ? Locales::Get("bdg_help_some_time")
                                                        : platform::trim(GLOBAL::ToTime(saved, {.seconds = false}));
    GLOBAL::Message(_countdownBuild > 0 ? Locales::Get("bdg_help_thanks_build", positional(time, name()))
                                        : Locales::Get("bdg_help_thanks_upgrade", positional(time, name())));
}

int BuildingBase::HelpB() {
    // A reference, so that the subtraction below lands in the field itself. With no build time
    // left the upgrade is taken unchecked, so the caller must know that work is under way.
    int& countdown = _countdownBuild > 0 ? _countdownBuild : _countdownUpgrade;
    const int cut = BuildingRules::helpCut(countdown);
    countdown -= cut;
    BASE::Save();
    return cut;
}
