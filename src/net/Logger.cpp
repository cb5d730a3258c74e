/*
 * Implements both logging calls as empty bodies that discard their arguments.
 */
#include "net/Logger.h"

void Logger::log(std::string_view, std::string_view, std::uint32_t) {}

void Logger::dataManager(std::string_view, std::string_view, bool) {}
