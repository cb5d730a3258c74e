#pragma once

#include "launcher/edition/IplatConfig.h"

/// The switches of this build's edition; `IplatConfig` says what each does.
class GlobalConfig {
public:
    /// Applies the edition: sets the switches here, and tells the address, login and social parts of theirs.
    static void init();

    /// The edition's choices. Unlike the switches below, they can be read before `init`.
    static IplatConfig& platConfig();

    static inline bool FUNC_FRESH_TARGET_ON = false;
    static inline bool IS_DEBUG_VERSION = false;
    static inline bool FUNC_GUIBIN_ON = false;
    static inline bool FUNC_YAOQINGMA_ON = false;
    static inline bool isSandBoxPayTest = false;
    static inline bool isOpenEvaluateFunc = false;
    static inline bool GuideDefense = false;
    static inline bool DynamicAddressOn = false;
    static inline bool Chat_Func_On = false;
    static inline bool DefenceChangeOn = true;

    // Choices of the build, whatever the edition.
    static inline bool UseNewLogin = false;    ///< newcomers meet the login window, not the quick start
    static inline bool DefenseDrawings = true; ///< defensive buildings offer their drawings

    /// From each init answer: the main menu shows the super heroes.
    static inline bool SuperHeroSwtich = false;
};
