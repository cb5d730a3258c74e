#pragma once

#include "platform/display/Sprite.h"

#include <string>

/// The launcher: the sprite on which the whole game stands.
class GMainLoader : public platform::Sprite {
public:
    struct {
        std::string platform;
        std::string version;
    } cfg;
};
