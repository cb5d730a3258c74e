#pragma once

/// The switches of this edition.
class GlobalConfig {
public:
    static inline bool Chat_Func_On = true;
    static inline bool FUNC_GUIBIN_ON = true;
    static inline bool SuperHeroSwtich = false;
};
