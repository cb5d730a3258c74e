#pragma once

// The pages that both account windows have. Each function brings one symbol of account.xml to life, for as long as
// that lives.

#include "core/Action.h"

namespace platform {
class Sprite;
} // namespace platform

namespace AccountPages {

/// Who the player is. What its button "qieHuan" does is the window's business.
void setUpCard(platform::Sprite& card);
/// The edition's two lines on where to get help.
void setUpHelpTexts(platform::Sprite& texts);
void setUpSoundSwitches(platform::Sprite& switches);

/// Whether the message that ends the run after a switch can be closed without leaving.
enum class Staying { Impossible, Allowed };

/// `back` is called for the back button, and after a success.
void setUpSwitchForm(platform::Sprite& form, const Action& back, Staying staying);
void setUpRegisterForm(platform::Sprite& form, const Action& back);

/// Where the edition has its own way to change the account, takes that and answers true.
bool switchInEditionsWay();
/// Saves and leaves, if the player confirms.
void offerExit(const Action& beforeLeaving = {});

} // namespace AccountPages
