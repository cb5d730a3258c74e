#pragma once

#include "core/NotBuiltYet.h"

/// The texts that players share.
class Notify {
public:
    static void Setup() { notBuiltYet("Notify::Setup"); }

    enum Kind { BUILDINGS };
    struct Subject {
        int uid = 0; ///< a type of building
        int lvl = 0;
    };
    /// Offers to share the news, if there is a text for it.
    static void Popup(Kind, Subject) { notBuiltYet("Notify::Popup"); }
};
