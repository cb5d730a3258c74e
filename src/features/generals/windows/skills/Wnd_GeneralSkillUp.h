#pragma once

#include "features/generals/windows/GeneralParts.h"
#include "features/generals/windows/skills/SkillOfGeneral.h"
#include "ui/controls/Tabs.h"

struct BagItemData;

/// Raises a skill, with soul or with a book. It is opened with a `SkillOfGeneral`, and stays for the next attempt.
class Wnd_GeneralSkillUp : public generals::Window {
public:
    static constexpr WindowManager::Name name = WindowManager::GENERAL_SKILL_UP_WINDOW;

    Wnd_GeneralSkillUp() : Window("General_SkillUpWindow") {}

    /// Closes the window if the general has lost the skill.
    void updateAfterSkillChanged();

private:
    enum Tab { WithSoul = 1, WithBook };

    void excuteBeforeOpen() override;

    void update();
    void updateSoulPanel();
    void updateBookPanel();
    void showChance(double chance);

    void openSelectWindow();
    void attempt();

    bool isMaxLv() const { return _skill.dataBase->checkIsMaxLv(_skill.level); }
    /// Null if none is chosen, or the last of its kind was spent.
    const BagItemData* bookRecord() const;

    AdmiralSkillOptData _skill;
    std::optional<SkillBookInfoData> _book;
    Tabs _tabs{material(), {"labelBtn_0", "labelBtn_1"}, [this](int) { update(); }};
};
