/*
 * Gives the windows fixed names that serve as keys in both maps of `WindowManager`, which inherits
 * them. Each is a view of a literal, and literals last as long as the program, so the maps can
 * keep the views without copying the text. A name alone opens nothing: without a class in the
 * pool, `openWindow` logs a warning and returns null. Two constants with the same text would share
 * one entry, so each text has to be unique.
 */
#pragma once

#include <string_view>

/// The names by which windows are opened, used as `WindowManager::AlertWindow`.
struct WindowNames {
    using Name = std::string_view;

    // Dialogs
    static constexpr Name LONG_TEXT_WINDOW = "LongTextInfoWindow";
    // Keys are compared letter by letter, capitals included: "ConfirmWindow" as a text would find
    // nothing. Using the constant avoids the difference. What it opens with is a
    // `ConfirmArguments`, and the compiler cannot check that, because the data passes through
    // `std::any`.
    static constexpr Name ConfirmWindow = "confirmWindow";
    static constexpr Name AnnouncementWindow = "AnnouncementWindow";
    static constexpr Name AlertWindow = "AlertWindow";
    // The spelling is part of the key. Wherever this name is written as text, it has to be the
    // same, letter for letter.
    static constexpr Name commom_alert_panel_lp = "commom_alert_panel_lp";

    // Login
    static constexpr Name FastLoginWindow = "FastLoginWindow";
    // Names are sorted by character code, so those that begin with a small letter come after all
    // the capitals, both in `names()` and in the order in which `clear` closes windows.
    static constexpr Name NewLoginWindow = "newLoginWindow";
    static constexpr Name NewRegisterWindow = "newRegisterWindow";
    static constexpr Name AgreementWindow = "AgreementWindow";
    // Standing in this group does not make a window a login window. `gameWindowCount` and the
    // sounds go by `isLogin` of the window itself.
    static constexpr Name ServerLoginWindow = "ServerLoginWindow";
    static constexpr Name ServerChooseWindow = "ServerChooseWindow";

    // The base and its army
    static constexpr Name BuildingInfoPopUpWindow = "BuildingInfoPopUpWindow";
    static constexpr Name BuildingWindow = "BuildingWindow";
    static constexpr Name YanxiWindow = "YanxiWindow";
    static constexpr Name ZaobingWindow = "ZaobingWindow";
    static constexpr Name MineWindow = "MineWindow";
    static constexpr Name AcademyPopupWindow = "AcademyPopupWindow";
    static constexpr Name AcademySelectedWindow = "AcademySelectedWindow";
    static constexpr Name BunkerPopupWindow = "BunkerPopupWindow";
    static constexpr Name PaibingWindow = "PaibingWindow";
    static constexpr Name UnitInfoWindow = "UnitInfoWindow";
    // A key of its own beside "UnitInfoWindow". The limit of one open window holds for each name,
    // so neither of the two keeps the other from opening.
    static constexpr Name UnitDetail_Yanxi = "UnitDetail_Yanxi";
    static constexpr Name LightTowerWindow = "LightTowerWindow";

    // Generals
    static constexpr Name GENERAL_LIST_WINDOW = "GeneralListWindow";
    // The constant and its text are spelled differently. Code uses the constant, while the warning
    // in `openWindow` prints the text, so a search for one does not find the other.
    static constexpr Name GENERAL_MAIN_WINDW = "GeneralMainWindow";
    static constexpr Name GENERAL_MY_GENERALS_WINDOW = "GeneralMyGeneralsWindow";
    static constexpr Name GENERAL_REFRESH_WINDOW = "GeneralRefreshWindow";
    static constexpr Name GENERAL_SELECT_WINDOW = "GeneralSelectWindow";
    static constexpr Name GENERAL_ADD_PROPERTY_WINDOW = "GeneralAddPropertyWindow";
    static constexpr Name GENERAL_CENTER_WINDOW = "GeneralCenterWindow";
    static constexpr Name GENERAL_GET_WINDOW = "GeneralGetWindow";
    static constexpr Name GENERAL_BANISH_WINDOW = "GeneralBanishWindow";
    static constexpr Name GENERAL_ADDEXP_WINDOW = "GeneralAddExpWindow";
    // Here the text says "Info" where the constant says "SELECT". Lookups go by the text alone.
    static constexpr Name GENERAL_SKILLBOOK_SELECT_WINDOW = "GeneralSkillBookInfoWindow";
    static constexpr Name GENERAL_SKILL_DELETE_WINDOW = "GeneralSkillDeleteWindow";
    static constexpr Name GENERAL_SKILL_UP_WINDOW = "GeneralSkillUpWindow";
    static constexpr Name CheakBattleGeneralWindow = "CheakBattleGeneralWindow";

    // Guilds
    static constexpr Name QVGuildList = "QVGuildList";
    static constexpr Name QVGuildFight = "QVGuildFight";
    static constexpr Name QVGuildLevelUp = "QVGuildLevelUp";
    static constexpr Name QVGuildWelfare = "QVGuildWelfare";
    static constexpr Name QVGuildDonate = "QVGuildDonate";
    static constexpr Name GuildMainWindow = "GuildMainWindow";
    static constexpr Name GuildMemberApplyDealWindow = "GuildMemberApplyDealWindow";
    static constexpr Name GuildMemberDealWindow = "GuildMemberDealWindow";
    static constexpr Name OfficerUnlockWindow = "OfficerUnlockWindow";
    static constexpr Name DismissOfficerWindow = "DismissOfficerWindow";
    // Constant and text agree in their spelling, so changing the text alone would break any place
    // that holds the name as a plain string.
    static constexpr Name AppiontOfficerWindow = "AppiontOfficerWindow";
    static constexpr Name UnlockLimitWindow = "UnlockLimitWindow";

    // Defence event and drawings
    static constexpr Name DefenceMainWindow = "DefenceMainWindow";
    static constexpr Name DefenceCureWindow = "DefenceCureWindow";
    static constexpr Name DefenceRankWindow = "DefenceRankWindow";
    static constexpr Name DefenceProgressWindow = "DefenceProgressWindow";
    static constexpr Name DefenceModeWindow = "DefenceModeWindow";
    static constexpr Name DefenceDiscountWindow = "DefenceDiscountWindow";
    static constexpr Name MainDefenceDrawingWindow = "MainDefenceDrawingWindow";
    static constexpr Name EquipDrawingWindow = "EquipDrawingWindow";
    static constexpr Name LevelUpDrawingWindow = "LevelUpDrawingWindow";
    static constexpr Name ChooseDrawingWindow = "ChooseDrawingWindow";

    // Ranks, gems and heroes
    static constexpr Name MilitaryRankWindow = "MilitaryRankWindow";
    static constexpr Name MilitaryFeastWindow = "MilitaryFeastWindow";
    static constexpr Name MilitaryRankLevelUpWindow = "MilitaryRankLevelUpWindow";
    static constexpr Name MilitaryRankSkillRefreshWindow = "MilitaryRankSkillRefreshWindow";
    static constexpr Name marshalSkillWindow = "marshalSkillWindow";
    static constexpr Name SuperHeroWindow = "SuperHeroWindow";
    static constexpr Name SuperHeroComposePanel = "SuperHeroComposePanel";
    static constexpr Name ShiLianYingWindow = "ShiLianYingWindow";
    static constexpr Name ShiLianYingBuyTili = "ShiLianYingBuyTili";
    // Ends in "Panel" and yet is a key like the rest: the manager draws no distinction by the form
    // of a name.
    static constexpr Name marshalSkillRefreshPanel = "marshalSkillRefreshPanel";
    static constexpr Name jewelComposeWindow = "jewelComposeWindow";

    // Weapon centre and tech
    static constexpr Name AIGO_CHANGE_WINDOW = "aigo_change_window";
    static constexpr Name AigoChangeAutoUpgradeWindow = "AigoChangeAutoUpgradeWindow";
    static constexpr Name TECH_WINDOW = "techWindow";
    // Not to be confused with "techWindow": the manager matches whole names and never a part of
    // one.
    static constexpr Name TECH_UP_WINDOW = "techUpWindow";
    static constexpr Name WeaponAwardWindow = "WeaponAwardWindow";

    // Festivals
    static constexpr Name ShengdanWindow = "ShengdanWindow";
    static constexpr Name FestivalActivityWindow = "FestivalActivityWindow";
    static constexpr Name FestivalSnowRankWindow = "FestivalSnowRankWindow";
    static constexpr Name FestivalSnowAwardWindow = "FestivalSnowAwardWindow";

    // Activities
    static constexpr Name ShouchongWindow = "ShouchongWindow";
    static constexpr Name DYInnerActivityWindow = "DYInnerActivityWindow";
    static constexpr Name QVSinglePay = "QVSinglePay";
    static constexpr Name QVTowerShop = "QVTowerShop";

    // Store, bag and VIP
    static constexpr Name ShopWindow = "ShopWindow";
    static constexpr Name ShopNewWindow = "ShopNewWindow";
    // Separate from the names of the shop windows, so it can be opened while one of them stays
    // open.
    static constexpr Name ShopNewBuyWindow = "ShopNewBuyWindow";
    // The text begins with a small letter, the constant with a capital.
    static constexpr Name Chongzhi_new = "chongzhi_new";
    static constexpr Name UserDrelkSubmitWindow = "UserDrelkSubmitWindow";
    static constexpr Name BagWindow = "BagWindow";
    static constexpr Name UseCardWindow = "UseCardWindow";
    static constexpr Name ThrowCardWindow = "ThrowCardWindow";
    static constexpr Name ExpendBagWindow = "ExpendBagWindow";
    static constexpr Name QVVipClub = "QVVipClub";
    static constexpr Name QVVipStore = "QVVipStore";
    static constexpr Name BuyCardWindow = "BuyCardWindow";

    // World, campaigns and arena
    static constexpr Name SpyWindow = "SpyWindow";
    static constexpr Name ZhanyiWindow = "ZhanyiWindow";
    // Only the text matters to the maps, so the mixed styles of the constants in this group have
    // no effect on lookup or order.
    static constexpr Name ZHENGZHAN_WINDOW = "Zhengzhan_Window";
    static constexpr Name NPC_GROUP_WINDOW = "NPCGroupWindow";
    static constexpr Name PVE_WINDOW = "pveWindow";
    static constexpr Name ARENA_WINDOW = "arenaWindow";
    static constexpr Name ARENA_RANK_WINDOW = "arenaRankWindow";
    static constexpr Name ARENA_REWARD_GET_WINDOW = "arenaRewardGetWindow";
    static constexpr Name WorldBossWindow = "WorldBossWindow";
    static constexpr Name WorldBossAwardWindow = "WorldBossAwardWindow";
    static constexpr Name RankListWindow = "RankListWindow";

    // Social
    static constexpr Name GiftWindow = "GiftWindow";
    static constexpr Name VELMAR_WINDOW = "VelmarWindow";
    static constexpr Name FriendWindow = "FriendWindow";
    static constexpr Name ChatWindow = "ChatWindow";
    // Differs from "ChatWindow" by two letters in the middle and is a different key. With one of
    // them open, `getCurrentWindowOpened` still returns null for the other.
    static constexpr Name ChatWinUidow = "ChatWinUidow";

    // Tutorial and tasks
    static constexpr Name MissionWindow = "MissionWindow";
    // The text cannot be guessed from the constant: it is all in small letters and ends
    // differently. A log line with "freshtargetloopup" refers to this name.
    static constexpr Name FreshTargetWindow = "freshtargetloopup";

    // Account
    static constexpr Name RenameWindow = "RenameWindow";
    static constexpr Name ZhanghaoWindow = "ZhanghaoWindow";
    static constexpr Name ModifyNameWindow = "ModifyNameWindow";
    static constexpr Name VerifyQuestionWindow = "VerifyQuestionWindow";
};
