/*
 * Checks the filled-in form step by step and returns the first fault found. An empty password
 * counts as PasswordFormat, not PasswordShort, since the pattern needs at least one character.
 */
#include "features/account/rules/Registration.h"

#include <regex>

Registration::Fault Registration::fault() const {
    static const std::regex address(R"([\w.-]@([\w-]+\.)+\w\w)"), lettersAndDigits("[A-Za-z0-9]+");
    if (!std::regex_search(email, address))
        return Fault::EmailFormat;
    if (!std::regex_match(password, lettersAndDigits))
        return Fault::PasswordFormat;
    if (confirmation != password)
        return Fault::PasswordMatch;
    if (password.size() > longestPassword)
        return Fault::PasswordLong;
    return password.size() < shortestPassword ? Fault::PasswordShort : Fault::None;
}
