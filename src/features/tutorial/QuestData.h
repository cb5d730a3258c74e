#pragma once

#include "base/rules/Mission.h"

/// The table of missions, and their texts.
class QuestData {
public:
    /// Those that are in play.
    static Missions getQuestObj();
    /// In play or not. Null if the table lacks it.
    static const Mission* getQuestDataByID(int id);

    /// What is to be done, and the adviser's word on it. Empty where the language pack has none.
    static std::string description(const Mission& mission);
    static std::string rubi_pre(const Mission& mission);
};
