// Which class serves which name.
#include "ui/WindowManager.h"

#include "base/defences/windows/Wnd_AigoChange.h"
#include "base/defences/windows/Wnd_AigoChangeAutoUpgrade.h"
#include "base/defences/windows/Wnd_BunkerPopup.h"
#include "base/defences/windows/Wnd_LightTower.h"
#include "base/defences/windows/Wnd_Mine.h"
#include "base/windows/Wnd_Building.h"
#include "base/windows/Wnd_BuildingInfoPopUp.h"
#include "battle/army/windows/Wnd_AcademyPopup.h"
#include "battle/army/windows/Wnd_AcademySelected.h"
#include "battle/army/windows/Wnd_UnitInfo.h"
#include "battle/army/windows/Wnd_Zaobing.h"
#include "battle/drills/windows/Wnd_UnitDetail_Yanxi.h"
#include "battle/drills/windows/Wnd_Yanxi.h"
#include "battle/units/windows/Wnd_ChooseDefenceMode.h"
#include "features/account/windows/Wnd_Announcement.h"
#include "features/account/windows/Wnd_Settings.h"
#include "features/account/windows/Wnd_Verifyquestion.h"
#include "features/activities/windows/Wnd_InnerActivity.h"
#include "features/activities/windows/Wnd_QVSinglePay.h"
#include "features/activities/windows/Wnd_QVTowerShop.h"
#include "features/defence/windows/DrawingPickers.h"
#include "features/defence/windows/Wnd_DefenceCure.h"
#include "features/defence/windows/Wnd_DefenceDiscount.h"
#include "features/defence/windows/Wnd_DefenceMain.h"
#include "features/defence/windows/Wnd_DefenceProgress.h"
#include "features/defence/windows/Wnd_DefenceRank.h"
#include "features/defence/windows/Wnd_LevelUpDrawing.h"
#include "features/defence/windows/Wnd_MainDefenceDrawing.h"
#include "features/festivals/windows/Wnd_FestivalActivityWindow.h"
#include "features/festivals/windows/Wnd_FestivalRank.h"
#include "features/festivals/windows/Wnd_FestivalSnowAwardpanel.h"
#include "features/festivals/windows/Wnd_Shengdan.h"
#include "features/generals/windows/Wnd_GeneralCenter.h"
#include "features/generals/windows/Wnd_GeneralGet.h"
#include "features/generals/windows/Wnd_GeneralList.h"
#include "features/generals/windows/Wnd_GeneralMain.h"
#include "features/generals/windows/Wnd_GeneralSelect.h"
#include "features/generals/windows/Wnd_GeneralVisit.h"
#include "features/generals/windows/roster/Wnd_GeneralAddExp.h"
#include "features/generals/windows/roster/Wnd_GeneralAddProperty.h"
#include "features/generals/windows/roster/Wnd_GeneralBanish.h"
#include "features/generals/windows/roster/Wnd_GeneralMyGenrals.h"
#include "features/generals/windows/skills/Wnd_GeneralSkillBookSelect.h"
#include "features/generals/windows/skills/Wnd_GeneralSkillDelete.h"
#include "features/generals/windows/skills/Wnd_GeneralSkillUp.h"
#include "features/guild/windows/MemberDialogs.h"
#include "features/guild/windows/OfficerWindows.h"
#include "features/guild/windows/Wnd_AllGuilds.h"
#include "features/guild/windows/Wnd_GuildDonate.h"
#include "features/guild/windows/Wnd_GuildFight.h"
#include "features/guild/windows/Wnd_GuildLevelUp.h"
#include "features/guild/windows/Wnd_GuildMain.h"
#include "features/guild/windows/Wnd_GuildWelfare.h"
#include "features/ranks/windows/Wnd_MarshalSkill.h"
#include "features/ranks/windows/Wnd_MilitaryFeast.h"
#include "features/ranks/windows/Wnd_MilitaryRank.h"
#include "features/ranks/windows/Wnd_MilitaryRankLevelUp.h"
#include "features/ranks/windows/Wnd_MilitaryRankSkillRefresh.h"
#include "features/ranks/windows/Wnd_ShiLianYing.h"
#include "features/ranks/windows/Wnd_SuperHero.h"
#include "features/ranks/windows/Wnd_jewelSystem.h"
#include "features/ranks/windows/Wnd_marshalSkillReset.h"
#include "features/social/windows/Wnd_Chat.h"
#include "features/social/windows/Wnd_ChatUi.h"
#include "features/social/windows/Wnd_Friend.h"
#include "features/social/windows/Wnd_Gift.h"
#include "features/social/windows/Wnd_UserDrelkSubmit.h"
#include "features/social/windows/Wnd_Velmar.h"
#include "features/store/windows/BagDialogs.h"
#include "features/store/windows/Wnd_Bag.h"
#include "features/store/windows/Wnd_BuyCard.h"
#include "features/store/windows/Wnd_Chongzhi_New.h"
#include "features/store/windows/Wnd_FirstChongzhi.h"
#include "features/store/windows/Wnd_Shop.h"
#include "features/store/windows/Wnd_VipClub.h"
#include "features/store/windows/Wnd_VipStore.h"
#include "features/store/windows/Wnd_newShopBuyWindow.h"
#include "features/store/windows/Wnd_shopNew.h"
#include "features/tutorial/windows/Wnd_FreshTargetLoopup.h"
#include "features/tutorial/windows/Wnd_Mission.h"
#include "features/tutorial/windows/Wnd_Rename.h"
#include "features/weapons/windows/TechWindows.h"
#include "features/weapons/windows/Wnd_WeaponAwardPanel.h"
#include "features/world/windows/Wnd_Arena.h"
#include "features/world/windows/Wnd_ArenaRank.h"
#include "features/world/windows/Wnd_ArenaRewardGet.h"
#include "features/world/windows/Wnd_NPCGroup.h"
#include "features/world/windows/Wnd_PVE.h"
#include "features/world/windows/Wnd_RankList.h"
#include "features/world/windows/Wnd_Spy.h"
#include "features/world/windows/Wnd_WorldBoss.h"
#include "features/world/windows/Wnd_WorldBossAwardPanel.h"
#include "features/world/windows/Wnd_Zhanyi.h"
#include "features/world/windows/Wnd_Zhengzhan.h"
#include "launcher/windows/Wnd_FastLogin.h"
#include "launcher/windows/Wnd_NewLogin.h"
#include "launcher/windows/Wnd_NewRegister.h"
#include "launcher/windows/Wnd_ServerChoose.h"
#include "launcher/windows/Wnd_ServerLogin.h"
#include "ui/dialogs/Wnd_Alert.h"
#include "ui/dialogs/Wnd_CommonAlertPanelLP.h"
#include "ui/dialogs/Wnd_Confirm.h"
#include "ui/dialogs/Wnd_LongText.h"

// Fills the pool that leads from a window's name to the class behind it, so that code which opens
// a window, such as openWindow(WindowManager::AnnouncementWindow), needs only the name and not the
// header of Wnd_Announcement. A new window needs its header included above and a row here. Some
// classes share a header with a related one and have none of their own name in the list, as with
// Wnd_ShiLianYingBuyTili and Wnd_SuperHeroCompose, so look for the class before adding an include.
WindowManager::WindowManager() {
    // The assignment replaces whatever the pool held, so the whole table belongs in this one list.
    // make is entered without being called: filling the table builds no window. Names and classes
    // do not always match, so look up the row instead of deriving one from the other:
    // ZhanghaoWindow leads to Wnd_Settings, GENERAL_REFRESH_WINDOW to Wnd_GeneralVisit and
    // QVGuildList to Wnd_AllGuilds. Some names differ by little yet lead to separate classes:
    // ChatWindow and ChatWinUidow, or ShopWindow, ShopNewWindow and ShopNewBuyWindow. The group
    // headings serve the reader alone.
    WindowClassPool = {
        // Army
        {AcademyPopupWindow, make<Wnd_AcademyPopup>},
        {AcademySelectedWindow, make<Wnd_AcademySelected>},
        {UnitInfoWindow, make<Wnd_UnitInfo>},
        {ZaobingWindow, make<Wnd_Zaobing>},

        // Building
        {BuildingInfoPopUpWindow, make<Wnd_BuildingInfoPopUp>},
        {BuildingWindow, make<Wnd_Building>},

        // Dialogs
        {AlertWindow, make<Wnd_Alert>},
        {AnnouncementWindow, make<Wnd_Announcement>},
        {commom_alert_panel_lp, make<Wnd_CommonAlertPanelLP>},
        {ConfirmWindow, make<Wnd_Confirm>},
        {LONG_TEXT_WINDOW, make<Wnd_LongText>},

        // Activities
        {DYInnerActivityWindow, make<Wnd_InnerActivity>},
        {QVSinglePay, make<Wnd_QVSinglePay>},
        {QVTowerShop, make<Wnd_QVTowerShop>},

        // Festivals
        {FestivalActivityWindow, make<Wnd_FestivalActivityWindow>},
        {FestivalSnowAwardWindow, make<Wnd_FestivalSnowAwardpanel>},
        {FestivalSnowRankWindow, make<Wnd_FestivalRank>},
        {ShengdanWindow, make<Wnd_Shengdan>},

        // Defences
        {AIGO_CHANGE_WINDOW, make<Wnd_AigoChange>},
        {AigoChangeAutoUpgradeWindow, make<Wnd_AigoChangeAutoUpgrade>},
        {BunkerPopupWindow, make<Wnd_BunkerPopup>},
        {LightTowerWindow, make<Wnd_LightTower>},
        {MineWindow, make<Wnd_Mine>},

        // Defence event and drawings
        {ChooseDrawingWindow, make<Wnd_ChooseDrawing>},
        {DefenceCureWindow, make<Wnd_DefenceCure>},
        {DefenceDiscountWindow, make<Wnd_DefenceDiscount>},
        {DefenceMainWindow, make<Wnd_DefenceMain>},
        {DefenceProgressWindow, make<Wnd_DefenceProgress>},
        {DefenceRankWindow, make<Wnd_DefenceRank>},
        {EquipDrawingWindow, make<Wnd_EquipDrawing>},
        {LevelUpDrawingWindow, make<Wnd_LevelUpDrawing>},
        {MainDefenceDrawingWindow, make<Wnd_MainDefenceDrawing>},

        // Defenders
        {DefenceModeWindow, make<Wnd_ChooseDefenceMode>},

        // Guilds
        {AppiontOfficerWindow, make<Wnd_AppiontOfficer>},
        {DismissOfficerWindow, make<Wnd_DismissOfficer>},
        {GuildMainWindow, make<Wnd_GuildMain>},
        {GuildMemberApplyDealWindow, make<Wnd_GuildMemberApplyDeal>},
        {GuildMemberDealWindow, make<Wnd_GuildMemberDeal>},
        {OfficerUnlockWindow, make<Wnd_OfficerUnlock>},
        {QVGuildDonate, make<Wnd_GuildDonate>},
        {QVGuildFight, make<Wnd_GuildFight>},
        {QVGuildLevelUp, make<Wnd_GuildLevelUp>},
        {QVGuildList, make<Wnd_AllGuilds>},
        {QVGuildWelfare, make<Wnd_GuildWelfare>},
        {UnlockLimitWindow, make<Wnd_UnlockLimit>},

        // Account
        {VerifyQuestionWindow, make<Wnd_Verifyquestion>},
        {ZhanghaoWindow, make<Wnd_Settings>},

        // Drills
        {UnitDetail_Yanxi, make<Wnd_UnitDetail_Yanxi>},
        {YanxiWindow, make<Wnd_Yanxi>},

        // Generals
        {CheakBattleGeneralWindow, make<Wnd_CheckBattleGeneral>},
        {GENERAL_ADD_PROPERTY_WINDOW, make<Wnd_GeneralAddProperty>},
        {GENERAL_ADDEXP_WINDOW, make<Wnd_GeneralAddExp>},
        {GENERAL_BANISH_WINDOW, make<Wnd_GeneralBanish>},
        {GENERAL_CENTER_WINDOW, make<Wnd_GeneralCenter>},
        {GENERAL_GET_WINDOW, make<Wnd_GeneralGet>},
        {GENERAL_LIST_WINDOW, make<Wnd_GeneralList>},
        {GENERAL_MAIN_WINDW, make<Wnd_GeneralMain>},
        {GENERAL_MY_GENERALS_WINDOW, make<Wnd_GeneralMyGenrals>},
        {GENERAL_REFRESH_WINDOW, make<Wnd_GeneralVisit>},
        {GENERAL_SELECT_WINDOW, make<Wnd_GeneralSelect>},
        {GENERAL_SKILL_DELETE_WINDOW, make<Wnd_GeneralSkillDelete>},
        {GENERAL_SKILL_UP_WINDOW, make<Wnd_GeneralSkillUp>},
        {GENERAL_SKILLBOOK_SELECT_WINDOW, make<Wnd_GeneralSkillBookSelect>},

        // Social
        {ChatWindow, make<Wnd_Chat>},
        {ChatWinUidow, make<Wnd_ChatUi>},
        {FriendWindow, make<Wnd_Friend>},
        {GiftWindow, make<Wnd_Gift>},
        {UserDrelkSubmitWindow, make<Wnd_UserDrelkSubmit>},
        {VELMAR_WINDOW, make<Wnd_Velmar>},

        // Ranks, gems and heroes
        {jewelComposeWindow, make<Wnd_jewelSystem>},
        {marshalSkillRefreshPanel, make<Wnd_marshalSkillReset>},
        {marshalSkillWindow, make<Wnd_MarshalSkill>},
        {MilitaryFeastWindow, make<Wnd_MilitaryFeast>},
        {MilitaryRankLevelUpWindow, make<Wnd_MilitaryRankLevelUp>},
        {MilitaryRankSkillRefreshWindow, make<Wnd_MilitaryRankSkillRefresh>},
        {MilitaryRankWindow, make<Wnd_MilitaryRank>},
        {ShiLianYingBuyTili, make<Wnd_ShiLianYingBuyTili>},
        {ShiLianYingWindow, make<Wnd_ShiLianYing>},
        {SuperHeroComposePanel, make<Wnd_SuperHeroCompose>},
        {SuperHeroWindow, make<Wnd_SuperHero>},

        // Store, bag and VIP
        {BagWindow, make<Wnd_Bag>},
        {BuyCardWindow, make<Wnd_BuyCard>},
        {Chongzhi_new, make<Wnd_Chongzhi_New>},
        {ExpendBagWindow, make<Wnd_ExpendBag>},
        {ModifyNameWindow, make<Wnd_ModifyName>},
        {QVVipClub, make<Wnd_VipClub>},
        {QVVipStore, make<Wnd_VipStore>},
        {ShopNewBuyWindow, make<Wnd_newShopBuyWindow>},
        {ShopNewWindow, make<Wnd_shopNew>},
        {ShopWindow, make<Wnd_Shop>},
        {ShouchongWindow, make<Wnd_FirstChongzhi>},
        {ThrowCardWindow, make<Wnd_ThrowCard>},
        {UseCardWindow, make<Wnd_UseCard>},

        // Tutorial and tasks
        {FreshTargetWindow, make<Wnd_FreshTargetLoopup>},
        {MissionWindow, make<Wnd_Mission>},
        {RenameWindow, make<Wnd_Rename>},

        // Weapon centre and tech
        {TECH_UP_WINDOW, make<Wnd_TechUpgrade>},
        {TECH_WINDOW, make<Wnd_Tech>},
        {WeaponAwardWindow, make<Wnd_WeaponAwardPanel>},

        // World
        {ARENA_RANK_WINDOW, make<Wnd_ArenaRank>},
        {ARENA_REWARD_GET_WINDOW, make<Wnd_ArenaRewardGet>},
        {ARENA_WINDOW, make<Wnd_Arena>},
        {NPC_GROUP_WINDOW, make<Wnd_NPCGroup>},
        {PVE_WINDOW, make<Wnd_PVE>},
        {RankListWindow, make<Wnd_RankList>},
        {SpyWindow, make<Wnd_Spy>},
        {WorldBossAwardWindow, make<Wnd_WorldBossAwardPanel>},
        {WorldBossWindow, make<Wnd_WorldBoss>},
        {ZhanyiWindow, make<Wnd_Zhanyi>},
        {ZHENGZHAN_WINDOW, make<Wnd_Zhengzhan>},

        // Login
        {FastLoginWindow, make<Wnd_FastLogin>},
        {NewLoginWindow, make<Wnd_NewLogin>},
        {NewRegisterWindow, make<Wnd_NewRegister>},
        {ServerChooseWindow, make<Wnd_ServerChoose>},
        {ServerLoginWindow, make<Wnd_ServerLogin>},
    };
}
