#pragma once

#include <string>

/// Where one version of the game module lies. The same names hold in the application folder, in the storage folder
/// and below the asset address.
struct ModuleFiles {
    /// The outer launcher's configuration, which names the version. It lies below the asset address.
    static constexpr const char* configXmlUrl = "config_global_EnRs.xml";
    static constexpr const char* root = "modules/";

    static std::string folder(const std::string& version) { return root + version; }
    static std::string module(const std::string& version) { return folder(version) + "/main.so"; }
    static std::string signature(const std::string& version) { return module(version) + ".sig"; }
    /// Parts count from 0; joined in order, they are the file.
    static std::string part(const std::string& file, int number) { return file + ".part" + std::to_string(number); }
};
