/*
 * Lists the samples of the activities: one for each panel in the hub and one for each of the two
 * offers with a window of its own. A hub sample opens the hub at its activity, and adds a suffix
 * to the window's name because all the panels share that window. An offer goes by its window's
 * name alone and takes over the opening action of the plain window sample.
 */
#include "features/activities/InnerActivitySystem.h"
#include "ui/WindowManager.h"
#include "ui/samples/Samples.h"

namespace {

Sample hubSample(const std::string& variant, ActivityType type) {
    return Sample::onVeteran(std::string(WindowManager::DYInnerActivityWindow) + variant,
                             [type] { InnerActivitySystem::openInnerActivityWindow(type); });
}

Sample offerSample(WindowManager::Name name) {
    return Sample::onVeteran(std::string(name), Sample::window(name).open);
}

// The monthly sign-in has no suffix, so it stands for the hub itself.
const Samples activitySamples{
    hubSample("", ActivityType::ACTIVITY_TYPE_MONTH_SIGNED),
    hubSample(".rollCall", ActivityType::ACTIVITY_TYPE_LOGIN),
    hubSample(".wheel", ActivityType::ACTIVITY_TYPE_WHEELING),
    hubSample(".cards", ActivityType::ACTIVITY_TYPE_CARD),
    hubSample(".resourceCards", ActivityType::ACTIVITY_TYPE_RES_CARD),
    hubSample(".reels", ActivityType::ACTIVITY_TYPE_LUCKY),
    hubSample(".eggs", ActivityType::ACTIVITY_TYPE_KNOCK_EGG),
    hubSample(".lottery", ActivityType::ACTIVITY_TYPE_LOTTERY),
    hubSample(".magicBox", ActivityType::ACTIVITY_TYPE_MAGIC_BOX),
    hubSample(".monthCard", ActivityType::ACTIVITY_TYPE_MONTHCARD),
    hubSample(".firstTopUp", ActivityType::ACTIVITY_TYPE_FIRST_PAY),
    offerSample(WindowManager::QVSinglePay),
    offerSample(WindowManager::QVTowerShop),
};

} // namespace
