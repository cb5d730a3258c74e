#pragma once

#include "features/generals/windows/PickerWindow.h"
#include "features/store/BagInfo.h"

/// Picks one of the skill books that lie in the bag.
class Wnd_GeneralSkillBookSelect : public PickerWindow {
public:
    using Callback = std::function<void(const SkillBookInfoData& book, const BagItemData& record)>;

    /// Those of the books that the bag lacks are left out.
    static void offer(const std::vector<SkillBookInfoData>& books, Callback callback);

private:
    struct Arguments {
        std::vector<std::pair<SkillBookInfoData, BagItemData>> held;
        Callback callback;
    };

    void excuteBeforeOpen() override;
    void fillCard(platform::MovieClip& card, int index) override;
    void onMarked(platform::MovieClip& card, int index) override;
    std::function<void()> answerTo(int index) const override;
};
