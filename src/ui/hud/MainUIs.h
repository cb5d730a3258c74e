#pragma once

#include "core/NotBuiltYet.h"
#include "ui/hud/UIRight.h"
#include "ui/hud/UITop.h"

#include <memory>

/// The HUD.
class MainUIs {
public:
    static void Update() { notBuiltYet("MainUIs::Update"); }

    /// Null until the HUD is set up.
    static inline std::shared_ptr<UITop> UITop_;
    static inline std::shared_ptr<UIRight> UIRight_;
};
