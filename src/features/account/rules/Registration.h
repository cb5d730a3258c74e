#pragma once

#include <string>

/// What a player fills in to give a guest's account a name.
struct Registration {
    enum class Fault { None, EmailFormat, PasswordFormat, PasswordMatch, PasswordLong, PasswordShort };

    static constexpr std::size_t shortestPassword = 6, longestPassword = 15;

    std::string email;
    std::string password;
    std::string confirmation;

    /// The first, in the order of the enumeration.
    Fault fault() const;
};
