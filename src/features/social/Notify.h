#pragma once

#include "core/NotBuiltYet.h"
#include "platform/foundation/Json.h"

/// The texts that players share.
class Notify {
public:
    static void Setup() { notBuiltYet("Notify::Setup"); }

    enum Kind { BUILDINGS, UNITS, MINE };
    struct Subject {
        int uid = 0; ///< a type of building or unit
        int lvl = 0;
    };
    /// Offers to share the news, if there is a text for it.
    static void Popup(Kind, Subject) { notBuiltYet("Notify::Popup"); }

    enum Feed { LEVEL = 2, BATTLE = 3 };
    /// Posts to the player's feed, on a platform that has one.
    static void StreamPost(Feed, const platform::Json& /*values*/) { notBuiltYet("Notify::StreamPost"); }
};
