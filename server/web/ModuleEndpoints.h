#pragma once

#include "server/module/ModuleRelease.h"

namespace server {

class Endpoints;

/// Offers a release to the outer launcher: its files, and the configuration that announces them.
void addModuleEndpoints(Endpoints& endpoints, ModuleRelease release);

} // namespace server
