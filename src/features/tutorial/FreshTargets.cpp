/*
 * Loads the configuration of the newcomer's targets once and shares it.
 */
#include "features/tutorial/FreshTargets.h"

#include "core/GlobalConsts.h"
#include "core/tables/AssetManager.h"
#include "features/tutorial/rules/FreshTargetConfig.h"

const FreshTargetConfig& GlobalReference::freshTargetConfig() {
    static const FreshTargetConfig config = [] {
        FreshTargetConfig read;
        // Without the XML the configuration stays as constructed, and it is not read again later.
        if (const auto xml = AssetManager::getXml(GlobalConsts::FRESH_TARGET_CONFIG_NAME))
            read.initWithXml(xml->document_element());
        return read;
    }();
    return config;
}
