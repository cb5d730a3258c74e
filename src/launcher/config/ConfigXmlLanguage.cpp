#include "launcher/config/ConfigXmlLanguage.h"

#include "launcher/GMainLoader.h"
#include "launcher/config/ConfigDecoder.h"

std::string ConfigXmlLanguage::getLanguage(const std::string& key) {
    const bool isConfigured = GLOBAL::_mainLoader && GLOBAL::_mainLoader->cfg;
    return isConfigured ? GLOBAL::_mainLoader->cfg->getLanguage(key) : key;
}
