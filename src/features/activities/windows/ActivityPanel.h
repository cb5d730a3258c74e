#pragma once

#include "core/Action.h"
#include "core/text/Locales.h"
#include "features/activities/rules/ActivityRules.h"
#include "net/Message.h"
#include "platform/time/Clock.h"
#include "ui/View.h"

/// Empty for an activity that has no place in the hub's menu.
std::string activityName(ActivityType type);

/// One activity in the hub. It asks for its state when it is built, shows the answers that are its own, and tells the
/// period. Its button "playBtn", if it has one, is disabled outside that period.
class ActivityPanel : public View {
public:
    void initPanel(platform::Sprite& place);
    /// Takes it off the screen, and ends all that it waits for.
    void clearPanel();

    /// While it is, the hub shows no other.
    virtual bool isPlaying() const { return false; }
    /// The answers of any activity: a state, and the result of a play.
    virtual void updatePanel(const wire::Message& /*answer*/) {}
    virtual void showResult(const wire::Message& /*answer*/) {}
    /// The answer to a play is lost, and the player has been told.
    virtual void abortPlay() {}

protected:
    /// A panel that keeps to the state in which it was built shows no countdown.
    enum class Period { Followed, AsBuilt };

    ActivityPanel(ActivityType type, std::string_view symbol, Period period = Period::Followed);

    virtual void initActivityOther() = 0;
    virtual void requestActivityInfo() {}
    virtual void onActivityBegin() { requestActivityInfo(); }
    virtual void onActivityEnd() {}
    /// The caption of the time that is left.
    virtual std::string_view endTimeKey() const { return "qv_IA_activity_endTime_desc"; }
    bool activityIsRunning() const { return _activityHasBegan && !_activityHasEnded; }
    bool activityHasEnded() const { return _activityHasEnded; }

    /// The answer as the class that it is, or null.
    template <class Answer>
    static const Answer* as(const wire::Message& answer) {
        return dynamic_cast<const Answer*>(&answer);
    }

    void enable(std::string_view button, bool isEnabled) const;
    /// The balance as it is now, in "credit_tf".
    void showCredits() const;
    /// Count and name of what each play brings on top; nothing if the server has switched that off.
    std::optional<std::pair<int, std::string>> extraReward() const;

    struct Announcement {
        std::string text;
        platform::Duration delay{};
        Action then;           ///< when the player has read it, if the panel still shows
        bool endsInTip = true; ///< the text then floats up once more
    };
    /// By the assistant, under the activity's name. It is made even if the panel has gone by then.
    void announce(Announcement announcement);

private:
    void initActivityTimeLabel();
    void updateActivityTimeState();
    void showPeriod(std::string_view stateKey, std::optional<std::int64_t> secondsLeft = {});

    const ActivityType _type;
    const Period _period;
    bool _activityHasBegan = false;
    bool _activityHasEnded = false;
};
