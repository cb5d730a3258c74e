#pragma once

#include "platform/storage/StoredRecord.h"

/// How this device logs in, kept from run to run. The password is not in it but in the protected credential store.
class LoginRecord {
public:
    /// Other rooms keep members of their own here: `evaluateInfo`, `chatFilter`.
    static platform::StoredRecord& record();

    /// It cannot be read, or is gone from a device on which somebody has played.
    static bool isLost();

    /// The guest's id, and only credential. Empty before the first login.
    static std::string openid();
    /// Whether the next start logs in through the social network.
    static bool facebook();
    /// The registered account's name; empty if there is none.
    static std::string username();

    /// From now on the device logs in under this name.
    static void keepAccount(const std::string& name, const std::string& password);
    /// Forgets name and password.
    static void forgetAccount();

    /// Gives the device a local id unless it has a usable one, and moves a password out of a record that holds it.
    /// False if the new id cannot be kept beyond this run.
    static bool prepare();

    /// Whether a guest has entered a base under the local id.
    static bool hasBase();
    static void noteBase();
    static void forgetBase();
};

namespace GLOBAL {

inline constexpr const char* sharePath = "tavelk_loginInfomation"; ///< the record's name on the device

} // namespace GLOBAL
