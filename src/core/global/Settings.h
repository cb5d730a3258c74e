#pragma once

#include "platform/foundation/Json.h"

#include <string>

/// The player's small settings, which travel with every save.
namespace GLOBAL {

bool StatExists(const std::string& key);
int StatGet(const std::string& key);
bool StatGetBoolean(const std::string& key);
enum class Save { No, Yes };
/// Does nothing before the own base was loaded.
void StatSet(const std::string& key, int value, Save save = Save::Yes);
void SetFlags(platform::Json flags);
/// 0 before the first base was loaded.
int FlagGet(const std::string& key);

inline platform::Json _otherStats; ///< null until the own base was loaded
inline platform::Json _flags;
inline bool Settings_VO_ = true, Settings_Bodies_ = true, Settings_Vehicles_ = true;

} // namespace GLOBAL
