#pragma once

#include "core/NotBuiltYet.h"

#include <any>
#include <string>

/// Opens windows by name, one of each.
class WindowManager {
public:
    static constexpr std::string_view AlertWindow = "AlertWindow";
    static constexpr std::string_view LongTextInfoWindow = "LongTextInfoWindow";
    static constexpr std::string_view confirmWindow = "confirmWindow";
    static constexpr std::string_view UseCardWindow = "UseCardWindow";
    static constexpr std::string_view AnnouncementWindow = "AnnouncementWindow";
    static constexpr std::string_view VerifyQuestionWindow = "VerifyQuestionWindow";

    static WindowManager& getInstance() {
        static WindowManager instance;
        return instance;
    }

    void openWindow(std::string_view /*name*/, const std::any& /*arguments*/ = {}) {
        notBuiltYet("WindowManager::openWindow");
    }
    void closeWindow(std::string_view /*name*/) { notBuiltYet("WindowManager::closeWindow"); }
};
