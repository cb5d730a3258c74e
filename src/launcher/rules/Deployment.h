#pragma once

#include <map>
#include <string>

/// What differs from one operator to the next: hosts, and the constants that client and server have agreed on.
/// The settings stand in `assets/deployment.json`; a launch parameter of the same name replaces one.
class Deployment {
public:
    /// The setting that holds the operator's base address, with its closing slash.
    static constexpr const char* operatorAddress = "operatorAddress";
    /// Not empty if players have been on this device before. Only its own server knows.
    static constexpr const char* hasPlayers = "hasPlayers";
    /// The version of the client that is built here, as the servers hear it.
    static constexpr int clientVersion = 20151230;

    /// Empty if there is none of this name.
    static std::string setting(const std::string& name);
    /// Replaces settings for this run, as launch parameters do.
    static void replace(std::map<std::string, std::string> settings);
    /// A path on the operator's web server, as a whole address.
    static std::string address(const std::string& path) { return setting(operatorAddress) + path; }
};
