#pragma once

#include <string>
#include <string_view>

/// Who the installed program is, by its descriptor `assets/application.xml`.
class ApplicationInfoDesc {
public:
    static const ApplicationInfoDesc& NativeInfo();

    /// A number that grows with the version: 1000000 for "1.0.0", 2005 for "2.5".
    static int handleVersionId(std::string_view version);
    /// False on the systems that forbid a program to quit by itself.
    static bool mayEndItself();

    std::string packageId;
    std::string versionNumber;
    int versionId = 0;
    std::string appName;
    std::string appXml;
};
