#pragma once

#include "ui/WindowArguments.h"

class SpecialFunction {
public:
    /// A new login id for this device: the moment, then a number that nobody can guess. It is a guest's only key.
    static std::string createOpenId();
    /// False for an id that holds the stand-in hardware address that many devices report alike.
    static bool macAddressCheck(std::string_view id);

    /// Opens the confirm window. It has a cancel button only if there is something to do on cancelling.
    static void showAlert(std::string title, std::string body, Action onOk = {}, Action onCancel = {});
    static void sendEmail(const std::string& to, const std::string& subject = {}, const std::string& body = {});
    /// Asks how many cards to use; some editions use a single one without asking.
    static void openUseCardWindow(const UseCardArguments& arguments);
};
