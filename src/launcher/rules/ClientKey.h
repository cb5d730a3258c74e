#pragma once

/// Any program on the machine can have the game's own server check a password, and waits in line for it. The own client
/// posts a key that is new in every run, and so never waits behind those who guess. Other operators give none.
struct ClientKey {
    static constexpr const char* name = "clientKey"; ///< of the setting, and of the field that is posted
};
