/*
 * Asks the device to open a web page or a mail, and shows a tip with the address if nothing
 * opened.
 */
#include "ui/Outside.h"

#include "core/text/Locales.h"
#include "platform/device/Device.h"
#include "ui/TextTipManager.h"

using platform::Device;

namespace {

void tellIfNothingOpened(bool hasOpened, std::string_view key, const std::string& address) {
    if (!hasOpened)
        TextTipManager::getInstance().addTip(Locales::Get(key, positional(address)));
}

} // namespace

void outside::openPage(const std::string& address) {
    tellIfNothingOpened(Device::openWebAddress(address), "outside_noBrowser", address);
}

void outside::writeMail(const std::string& to, const std::string& subject, const std::string& body) {
    // The tip names only the recipient; subject and text are not shown.
    tellIfNothingOpened(Device::openMail(to, subject, body), "outside_noMail", to);
}
