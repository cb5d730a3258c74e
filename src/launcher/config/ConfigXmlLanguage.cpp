/*
 * Passes each lookup to the configuration that is current at that moment.
 */
#include "launcher/config/ConfigXmlLanguage.h"

#include "launcher/GMainLoader.h"
#include "launcher/config/ConfigDecoder.h"

std::string ConfigXmlLanguage::getLanguage(const std::string& key) {
    return GLOBAL::configuration().getLanguage(key);
}
