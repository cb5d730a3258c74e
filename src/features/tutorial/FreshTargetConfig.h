#pragma once

#include "core/NotBuiltYet.h"

#include <pugixml.hpp>

/// The newcomer's targets, day by day.
class FreshTargetConfig {
public:
    void initWithXml(pugi::xml_node /*config*/) { notBuiltYet("FreshTargetConfig::initWithXml"); }
};
