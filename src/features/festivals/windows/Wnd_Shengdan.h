#pragma once

#include "features/festivals/rules/FestivalRules.h"
#include "festivals.pb.h"
#include "net/WireList.h"
#include "platform/time/Clock.h"
#include "ui/Wnd_Base.h"

#include <deque>
#include <map>

class LampPanel;
class LampRankPanel;
class TextFieldScroll;

/// The lamp festival: a row of lamps, the buttons that light them, and what they have dropped. The server decides each
/// step of a lighting; the window plays them back, and takes no input from the press until that is over.
class Wnd_Shengdan : public Wnd_Base {
public:
    Wnd_Shengdan();
    ~Wnd_Shengdan() override;

    /// Until this, only the close button acts.
    void init(int lampsLit, int freeCount, int secondsLeft);
    /// The number of steps tells which lighting it was, or that it was refused.
    void processDianliang(const WireList<wire::LampState>& steps);
    /// Null unless it is open.
    LampRankPanel* paihang_window() const;

private:
    /// The frames of a lamp, and of the star above them.
    enum class Glow { Dark = 1, Lit, Flickering };

    void excuteBeforeOpen() override;
    void excuteBeforeClose() override;
    void bindButtons();
    void showPrices();
    void setFreeTimes(int count);

    void dianliang(Lighting lighting);
    void playSingle();
    void showDianliang(Lighting lighting, platform::Duration delay);
    void onTimer();
    void showNextStep();
    void endLighting();

    void showShengdanCaideng(int lampsLit);
    void setGlow(const std::string& name, Glow glow);
    void dropThings2(const wire::LampState& step);

    void showJilu();
    void showBangzhu();

    TextFieldScroll& _now;
    std::map<int, std::string> _lampTexts; ///< by drop id
    std::string lightContent;              ///< all drops of this opening as markup, the newest first
    int freeTimes = 0;
    std::optional<int> endTime; ///< the seconds that were left at the load; they are not counted down

    std::deque<wire::LampState> dianliangArray; ///< the steps that are still to be shown
    platform::Timer _stepTimer;
    std::unique_ptr<LampPanel> _panel;
};
