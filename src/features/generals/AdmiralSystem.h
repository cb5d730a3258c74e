#pragma once

#include "battle/rules/UnitTypes.h"
#include "features/generals/AdmiralOptData.h"

namespace wire {
class AdmiralInuse;
class RseAdmiralOpen;
class RseAdmiralOpt;
class RseAdmiralSkillOp;
class RseAdmiralVisit;
} // namespace wire

/// The player's generals, and those whom other players have posted. The server keeps them all: nothing changes here
/// but by its answers. Each topic's code is in the file that its heading names.
class AdmiralSystem : public AdmiralTypes {
public:
    using Records = std::vector<std::shared_ptr<wire::AdmiralData>>;

    // ---- Who has posted whom, and what that does in battle (AdmiralLineUps.cpp) ----

    /// Replaces the line-up of that player; "0" is the one who is logged in.
    static void processAdmiralData(const std::string& userId, const wire::AdmiralInuse& lineUp);
    /// In the order of the slots. Null until that player's base was loaded.
    static const Records* getAdmiralDataById(const std::string& userId);
    static const Records* getMyAdmiralData();
    static bool checkHasPostion(int admiralId);
    static int getPosAdmiralCount();
    static int getAllowedPosCount();

    /// These three leave out generals who are disabled.
    static Generals getPosAdmiralListByUid(const std::string& userId);
    static Generals getPosAdmiralList();
    static Generals getAdmiralList_Ranklist(const std::vector<wire::AdmiralData>& records);

    /// The sums over the own posted generals, without what weapon books add.
    static ByAbility getAllAdmiralAbility();
    /// The share by which that side's posted generals outdo the other's; 0 or more. It is worked out anew only after a
    /// line-up has come.
    static double calcuAdmiralAbilityAdd(BattleAbility ability, TargetKind target, Side side);
    /// Has all that stands on the map read its stats again.
    static void updateProperties();

    // ---- What a general is worth (AdmiralValues.cpp) ----

    /// With what that player's weapon books add to a posted general. The empty id is the own.
    static std::int64_t getFinalAbility(const AdmiralOptData& general, BattleAbility ability,
                                        const std::string& userId = {});
    static int getAddAbility(const AdmiralOptData& general, BattleAbility ability);
    /// Whether so many more points exist, and the soul is enough for them.
    static bool checkSoulCost(int already, int count);
    static int calcuSoulDel(const AdmiralOptData& general);

    static int calcuScore(const AdmiralOptData& general);
    /// The best of the own generals.
    static std::optional<AdmiralOptData> getTopScoreAdmiralData();
    struct NumAndScore {
        int admiralNum = 0;
        std::int64_t score = 0;
    };
    /// Of that player's posted generals.
    static NumAndScore getAdmiralNumAndScore(const std::string& userId);

    // ---- The own generals, known once the hub or the command centre was opened (AdmiralStaff.cpp) ----

    static bool visitDataLoaded() { return _isLoaded; }
    static int getAdmiralCount() { return static_cast<int>(_own.size()); }
    /// Those who are posted first; then by quality, experience and id.
    static Generals getAdmiralList();
    static Generals getAdmiralListWithOutPos();
    static std::optional<AdmiralOptData> getAdmiralOptDataByGeneralId(int id);
    /// All of the table, without records; those whom the player has ever had are open.
    static Generals getCollectList();

    static int getVisitCurCountByIndex(int scene);
    /// By the game clock.
    static std::int64_t getVisitFinishTimeByIndex(int scene);
    static bool getScene3HasCreditExplore() { return _visits.hasCreditVisit; }
    /// The price of a general in soul.
    static int getChargeSoul() { return _soul4Admiral; }

    /// Whether a paid visit to that scene spends a ticket first.
    static inline std::array<bool, sceneCount> selectItemList{true, true, true};

    // ---- What the player can do (AdmiralActions.cpp) ----

    static void opeAdmiralWindow();
    static void openAdmiralCenterWindow();
    static void openAdmiralDelWindow(const AdmiralOptData& general);

    /// These two do nothing while one of them waits for its answer.
    static void exploreAdmiral(int scene);
    static void chargeAdmiral();

    static void post(const AdmiralOptData& general);
    static void takeOff(const AdmiralOptData& general);
    static void admiralChangeOrPos(const AdmiralOptData& general, const std::optional<AdmiralOptData>& onTheSlot);
    static void admiralDel(const AdmiralOptData& general);
    static void transAdniral(const AdmiralOptData& giver, const AdmiralOptData& receiver);
    static void addExp(const AdmiralOptData& general, int itemId);
    static void addAdmiralAbility(const AdmiralOptData& general, BattleAbility ability, int points, int soul);

    /// Books are named by their records in the bag. These two tell the player if the general's level is too low.
    static void learnSkill(const AdmiralOptData& general, const SkillBookInfoData& book, int bookRecord);
    static void raiseSkill(const AdmiralOptData& general, const AdmiralSkillOptData& skill, int bookRecord = 0);

    /// The panel that sets both sides' generals against each other. A second start only closes it.
    static void openAttackPanel();
    static void closeAttackPanel();

    // ---- What the server says (AdmiralAnswers.cpp) ----

    static void processAdmiralOpen(const wire::RseAdmiralOpen& answer);
    static void processAdmiralVisit(const wire::RseAdmiralVisit& answer);
    static void processAdmiralOpt(const wire::RseAdmiralOpt& answer);
    static void processAdmiralSkillOpt(const wire::RseAdmiralSkillOp& answer);

private:
    struct Visits {
        std::vector<int> freeVisitCnt, finishVisitTime; ///< by scene
        bool hasCreditVisit;
    };

    /// Those whom the table knows, also if they are disabled.
    static Generals known(const Records* records);
    static Generals enabled(const Records* records);

    static void storeOwnGenerals(const wire::RseAdmiralOpen& answer);
    template <class Answer>
    static void storeVisits(const Answer& answer);
    static void append(const wire::AdmiralData& record);
    /// Into the own list and the own line-up, where they hold that general.
    static void merge(const wire::AdmiralData& record);
    static void remove(int admiralId);
    static void showOperation(AdmiralOpt type);

    static inline bool _isLoaded = false;
    static inline Records _own;
    static inline std::vector<int> _collectLst;
    static inline Visits _visits{};
    static inline int _soul4Admiral = 0;
};
