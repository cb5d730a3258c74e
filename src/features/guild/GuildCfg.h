#pragma once

#include "features/guild/rules/GuildTables.h"

/// The client's copy, read when it is first asked for.
const GuildTables& guildCfg();
