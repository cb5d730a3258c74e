#pragma once

// What the buttons of all bars have in common.

#include "core/Action.h"
#include "platform/foundation/Geometry.h"
#include "ui/WindowNames.h"

#include <initializer_list>

namespace platform {
class DisplayObject;
} // namespace platform

/// The codes under which the usage log counts taps.
enum class TapCode {
    None = 0,
    MilitaryRank = 1,
    Newcomer = 2,
    WorldButton = 3,
    WorldMap = 4,
    Missions = 5,
    Zoom = 7,
    Activities = 8,
    Generals = 17,
    Vip = 19,
    FirstPay = 20,
    Lamps = 21,
    Invitation = 22,
    Announcement = 23,
    Gifts = 24,
    OnlineReward = 25,
    Credits = 26,
    Airfield = 28,
    WarFactory = 29,
    Barracks = 30,
    Academy = 31,
    TechCentre = 32,
    Build = 33,
    WeaponCentre = 34,
    Bag = 36,
    Friends = 37,
    Shop = 39,
    Membership = 40,
};

/// The statistics hear of it under its label, or else under its code.
void countTap(TapCode code, std::string_view label = {});

/// Whether the tutorial is over, or stands at one of these steps.
bool tutorialAllows(std::initializer_list<int> steps = {});

/// For as long as the button lives: the rule for nearly all of them.
void onTapAfterTutorial(platform::DisplayObject& button, Action action);

/// An action that opens a window.
Action opens(WindowNames::Name window);
/// The friends window at its tab of invitations.
void openInvitations();

/// A bar comes in from `sideways` to a place above the tutorial's text box, and later sinks to where it belongs.
void slideInForTutorial(platform::DisplayObject& bar, platform::Point restingPlace, double sideways, Action done);
void slideBackFromTutorial(platform::DisplayObject& bar, platform::Point restingPlace);
