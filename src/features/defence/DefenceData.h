#pragma once

#include "defence.pb.h"
#include "features/defence/rules/DefenceRules.h"
#include "features/defence/rules/DefenceTables.h"
#include "features/defence/rules/WaveList.h"
#include "features/store/GotItems.h"

#include <map>

/// What the client knows of the defence event. The server's answers fill it, by way of `DefenceClass`; all others read.
class DefenceData {
public:
    /// Those that the list "DefenceConfig" names; any other is empty.
    struct Tables {
        WaveList waves;
        Table<DefenceCoefficientData> waveCoefficientList;
        Table<DefenceRankGiftData> giftRankList;
        Table<DefencePassGiftData> giftPassList;
        Table<DefenceFindGiftData> findGiftList;
    };
    /// By place.
    using Ranking = std::map<int, wire::DefenseActiveRank>;

    static const Tables& tables();
    /// Both are null for a number that has no row.
    static const DefenceRankGiftData* rankGift(int place);
    static const DefenceFindGiftData* findGift(int offer);

    static void defenceActiveInfo(const wire::DefenseActiveInfo& info);
    static void defenceActiveBaseInfo(const wire::DefenseActiveCurInfo& run);
    static void defenceActiveRankList(const wire::DefenseActiveRankList& list);
    static void defenceActiveYesRankList(const wire::DefenseActiveRankList& list);
    static void updateBoxInfoList(const wire::RseDefenseActive& answer);
    static void setTimeLimitDiscountBaseInfo(const wire::TimeLimitDiscountPackageBaseInfo& period);
    static void setTimeLimitDiscountDetail(const wire::RseDefenseActive& answer);
    /// An unknown kind adds nothing.
    static void gainBonus(int kind, int amount);

    // ---- The seconds that are left ----

    static double startTime(); ///< negative once it has started
    static int endTime();
    static bool isOver() { return endTime() <= 0; }
    static double discountEndTime();

    // ---- Yesterday ----

    static inline int lastWave = 0; ///< 0 or less: the player took no part
    static inline int lastStar = 0;
    static inline int lastRank = 0; ///< 0 or less: no place
    static inline Ranking lastRankList;
    static inline bool lastGiftFlag = false; ///< its rewards have been bought back
    static inline bool buffFlag = false;     ///< the bonus for its stars has been taken

    // ---- Today's run ----

    static inline int nowWave = 0; ///< waves passed; a won wave counts only once the run has been asked for again
    static inline int nowAllStar = 0;
    static inline int nowCostStar = 0; ///< still to be spent
    static inline defence::Bonuses addBuffObj;
    static inline bool everyBFlag = false;  ///< this checkpoint's bonus has been bought
    static inline int strategy = 0;         ///< reinforcements used
    static inline int selectDif = 0;        ///< the difficulty of the wave
    static inline bool CurGiftFlag = false; ///< its rewards have been bought in place of fighting
    static inline Ranking rankList;
    static inline std::vector<wire::DefenseActiveBoxInfo> boxInfoList; ///< by their gates

    static inline bool isDiscountOpen = false;
    static inline std::vector<wire::TimeLimitDiscountPackageDetails> timeLimitDetailsArray;

private:
    // By the server's clock.
    static inline std::int64_t _startsAt = 0, _endsAt = 0;
    static inline double _discountEndsAt = 0;
};

/// What the wave that was won last has earned.
class DefenceRewardInfo {
public:
    static void setRewardInfo(const wire::RseDefenseActive& answer);
    static const std::vector<GotItem>& getRewardItemArray() { return _items; }
    static void clear() { _items.clear(); }

private:
    static inline std::vector<GotItem> _items;
};
