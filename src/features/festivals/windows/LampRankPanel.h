#pragma once

#include "features/festivals/windows/LampPanel.h"
#include "ui/controls/Tabs.h"

namespace wire {
class RseLoadLampRank;
}

/// The day's ranking by candies, the festival's by socks, and the rewards for the day's lightings. It asks for them
/// when it opens, and shows no page until then.
class LampRankPanel : public LampPanel {
public:
    explicit LampRankPanel(platform::Sprite& window);

    void initPaihang(const wire::RseLoadLampRank& answer);

private:
    void switchPage(int tab);
    void showTangguo(const wire::RseLoadLampRank& answer);
    void showWazi(const wire::RseLoadLampRank& answer);

    Tabs _tabs{material(), {"tangguoTab", "waziTab", "jiangliTab"}, [this](int tab) { switchPage(tab); }};
    bool _isFilled = false;
};
