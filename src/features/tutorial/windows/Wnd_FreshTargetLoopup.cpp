/*
 * Shows the newcomer's targets with a tab for each day, a list of rows and the details of the
 * chosen row, and lets the player take or buy a reward. Opening copies the kept answer into
 * _progress; choosing a tab then leads to showDay, which fills the list and ends in chooseRow,
 * which fills the details. _day and _row hold the choice, and dayAt builds a TargetDay from the
 * data whenever a state is needed. A reward goes from take through finish to the server, whose
 * answer returns in onFinishNewTask.
 */
#include "features/tutorial/windows/Wnd_FreshTargetLoopup.h"

#include "battle/units/Obj_unitData.h"
#include "battle/units/UnitIcon.h"
#include "battle/units/UnitsStats.h"
#include "core/GlobalConsts.h"
#include "core/global/Formats.h"
#include "core/global/GameClock.h"
#include "core/global/LoggedIn.h"
#include "core/global/Screen.h"
#include "core/text/EmbedFontUtil.h"
#include "core/text/Locales.h"
#include "features/store/BUY.h"
#include "features/tutorial/FreshTargets.h"
#include "launcher/GMainLoader.h"
#include "launcher/operator/TongjiEvent.h"
#include "platform/layout/Controls.h"
#include "tutorial.pb.h"
#include "ui/TextTipManager.h"
#include "ui/controls/ItemIcon.h"
#include "ui/controls/LiveField.h"
#include "ui/controls/RemotePicture.h"
#include "ui/controls/ScrollSet.h"

using namespace platform;

namespace {

constexpr int dayTabs = 7, MAX_REWARDS_COUNT = 3;

// How a state is written: the word in brackets, its colour and the button's label. The colour is a
// pointer to a member, since its value is known only once the table is loaded.
struct StateLook {
    const char* key;
    std::string FreshTargetConfig::*colour;
    const char* buttonKey;
};

const StateLook& lookOf(TargetState state) {
    static const std::map<TargetState, StateLook> looks{
        {TargetState::Open, {"qv_txt_not_finish", &FreshTargetConfig::color_not_finish, "qv_txt_get"}},
        {TargetState::Reached, {"qv_txt_has_finish", &FreshTargetConfig::color_has_finish, "qv_txt_get"}},
        {TargetState::NotOpenYet, {"qv_txt_not_open", &FreshTargetConfig::color_not_open, "qv_txt_get"}},
        {TargetState::Overdue, {"qv_txt_has_overdue", &FreshTargetConfig::color_has_overdue, "qv_txt_finish_by_cash"}},
        {TargetState::Taken, {"qv_txt_alreadyget", &FreshTargetConfig::color_has_got, "qv_txt_alreadyget"}},
    };
    // A state without an entry would throw here, so a new state needs a line in the map.
    return looks.at(state);
}

/// The keys of a row's texts begin with this.
std::string subjectOf(const TargetDay& day, int row) {
    if (row == DayProgress::wholeDay)
        return "targetall";
    // A target of type 4 gives "targettype4", from which the callers make
    // "qv_txt_targettype4_name" and "qv_txt_targettype4_desc".
    return "targettype" + std::to_string(static_cast<int>(day.targets()[row - 1].type));
}

std::string nameOfRow(const TargetDay& day, int row) {
    return Locales::Get("qv_txt_" + subjectOf(day, row) + "_name");
}

void showPictureOfRow(Holder& holder, const TargetDay& day, int row) {
    using enum TargetType;
    static const std::map<TargetType, std::string> icons{
        {Missions, "missions"},         {Upgrades, "build"},
        {FreeSpeedups, "onlineReward"}, {UnitsProduced, "barracks"},
        {CampaignBattles, "campaigns"}, {ResourcesCollected, "worker"},
        {FriendsAdded, "friend"},       {AttacksOnPlayers, "world"},
        {UnitsUnlocked, "academy"},
    };
    // The whole day is given the end of the map on purpose, to share the "newcomer" picture with
    // types that have no icon.
    const auto icon = row == DayProgress::wholeDay ? icons.end() : icons.find(day.targets()[row - 1].type);
    RemotePicture::show(holder, "ui/hud/" + (icon == icons.end() ? "newcomer" : icon->second) + ".png");
}

struct TargetPrize {
    std::string name, picture;
    int amount = 0;
};

/// Metal, oil and credits, as far as the reward has them.
std::vector<TargetPrize> resourcesIn(const FreshTargetReward& reward) {
    const std::string folder = "shopIcon/" + GLOBAL::getScreenString();
    std::vector<TargetPrize> prizes{{Locales::Get("metal_label"), folder + "metal.png", reward.metal},
                                    {Locales::Get("oil_label"), folder + "oil.png", reward.oil},
                                    {Locales::Get("credits_label"), folder + "cash.png", reward.credits}};
    // Leaves no gaps: a reward of 0 metal, 200 oil and 10 credits fills the first two slots with
    // oil and credits.
    std::erase_if(prizes, [](const TargetPrize& prize) { return prize.amount <= 0; });
    return prizes;
}

std::optional<TargetPrize> soldiersIn(const FreshTargetReward& reward) {
    // A reward may also name a unit type for which there is no data; it is then treated as having
    // no soldiers.
    const Obj_unitData* unit = reward.hasSoldiers() ? Units::dataOf(reward.soldierId) : nullptr;
    if (!unit)
        return std::nullopt;
    return TargetPrize{unit->name, UnitIcon::pictureOf(reward.soldierId), reward.soldierMount};
}

std::string tipOf(const FreshTargetReward& reward) {
    const auto gain = [](const TargetPrize& prize) {
        // The space at the end parts this gain from the next one in the tip.
        return prize.name + Locales::joint("+") + GLOBAL::FormatNumber(double(prize.amount)) + " ";
    };
    std::string tip;
    for (const TargetPrize& prize : resourcesIn(reward))
        tip += EmbedFontUtil::createHtmlText(gain(prize), "#FFFF00", 20);
    if (const auto soldiers = soldiersIn(reward))
        tip += gain(*soldiers);
    return tip;
}

} // namespace

Wnd_FreshTargetLoopup::Wnd_FreshTargetLoopup()
    : Wnd_Base({.windowClassName = "freshTargetWindow"}), _config(GlobalReference::freshTargetConfig()),
      _list(ScrollSet::Init(part("rows"))),
      _tabs(material(), {"day1", "day2", "day3", "day4", "day5", "day6", "day7"}, [this](int day) { showDay(day); }) {}

void Wnd_FreshTargetLoopup::excuteBeforeOpen() {
    const wire::RseNewTask* kept = GlobalReference::newTaskInfo();
    // showDay limits the day to between 1 and the table's length, which needs at least one day in
    // the table.
    if (!kept || _config.day_target.empty())
        return closeWindow();
    // An answer with day 0 counts as the first day, because days are numbered from 1.
    _today = std::max(kept->day(), 1);
    if (_today == 2 && GLOBAL::_mainLoader)
        GLOBAL::_mainLoader->dispatchEvent(TongjiEvent::tapjoySecondDay, TongjiEvent());
    // Day n has to land at index n - 1, where dayAt looks for it. This relies on the days having
    // been sorted when the answer came in.
    for (const wire::NewTaskInfo& info : kept->newtaskinfo())
        _progress.push_back(DayProgress::fromWire(info));

    // Goes through the tabs, so that the marked tab and the shown day stay together.
    onClick("nextDayBtn", [this] { _tabs.choose(_day + 1); });
    onClick("takeBtn", &Wnd_FreshTargetLoopup::take);
    onClick("confirm.closePanel", [this] { part("confirm").setVisible(false); });
    onClick("confirm.buyBtn", [this] {
        part("confirm").setVisible(false);
        finish(CommunicateWatcher::Payment::Credits);
    });
    for (const char* storesOwn : {"confirm.panelNotice", "confirm.condition", "confirm.wait"})
        part(storesOwn).setVisible(false);

    showCalendar();
    // Later than the last tab, the window opens on that one: on day 10 it shows day 7.
    _tabs.choose(std::min(_today, dayTabs));
}

// ---- What it shows ----

void Wnd_FreshTargetLoopup::showCalendar() {
    for (int day = 1; day <= dayTabs; ++day) {
        const std::string tab = "day" + std::to_string(day);
        // Tomorrow may be looked at as well: on day 3 the tabs 1 to 4 can be chosen, though the
        // marker of day 4 still says "ahead".
        const bool isInReach = day - 1 <= _today;
        part(tab).setVisible(day <= _config.total_day);
        field(tab + ".tf").setText(Locales::Get("qv_txt_topbtn_name", positional(day)));
        part<MovieClip>("marker" + std::to_string(day)).gotoAndStop(day <= _today ? "reached" : "ahead");
        _tabs.setEnabled(day, isInReach);
        if (!isInReach)
            continue;
        onClick(tab, [this] {
            // A tapped day starts at the top of its list, with the whole-day row chosen.
            _list.ScrollTo(0);
            chooseRow(DayProgress::wholeDay);
        });
    }
    // Day 3 of 7 fills about 0.43 of the bar. The lower limit of 1 keeps an empty programme from
    // dividing by zero, and the upper one holds the bar full after the last day.
    part<Bar>("dayBar").setValue(std::min(1.0, double(_today) / std::max(_config.total_day, 1)));

    LiveField::keep(field("countdown"), [&countdown = field("countdown"), today = _today] {
        // Today ends that many full days after the account was created: on day 3, 72 hours after.
        // Once the time is up, the text is emptied and does not count below zero.
        const std::int64_t left =
            GLOBAL::creatTime + std::int64_t{today} * GlobalConsts::SecsPerDay - GLOBAL::Timestamp();
        countdown.setHtmlText(
            left > 0 ? Locales::Get("FreshTargetEndTime", positional(GLOBAL::ToTime(left, {.brief = true}), today))
                     : "");
    });
}

void Wnd_FreshTargetLoopup::showDay(int day) {
    const int lastDay = int(_config.day_target.size());
    // There may be more tabs than days in the table; with five days, a choice of 7 shows day 5.
    _day = std::clamp(day, 1, lastDay);
    field("welcome").setText(Locales::Get("qv_txt_day" + std::to_string(_day) + "_wel"));
    part("nextDayBtn").setVisible(_day < std::min(lastDay, dayTabs));
    // Enabled up to today's page, so it leads to tomorrow at the furthest, just like the tabs.
    part<Button>("nextDayBtn").setEnabled(_day <= _today);

    const int rowCount = dayAt(_day).rowCount();
    // The callbacks read _day when they run, so _day must be set before the cards are made.
    _list.setCards(
        {.symbol = "freshTargetRow",
         .count = rowCount,
         .gap = {0, 5},
         .fill = [this](MovieClip& card, int row) { fillRow(card, row); },
         .connect = [this](MovieClip& card,
                           int row) { addTargetEvent(card, MouseEvent::click, [this, row] { chooseRow(row); }); }});
    // The new day may be shorter: with row 6 chosen, a day of four rows falls back to row 3. The
    // call is needed even if the row stays the same, since the details still belong to the day
    // before.
    chooseRow(std::min(_row, rowCount - 1));
}

void Wnd_FreshTargetLoopup::fillRow(MovieClip& card, int row) const {
    const TargetDay day = dayAt(_day);
    const TargetState state = day.stateOf(row);
    const std::string name = nameOfRow(day, row) + " ", bracket = "(" + Locales::Get(lookOf(state).key) + ")";
    const std::string& colour = _config.*lookOf(state).colour;

    // An overdue row is coloured as a whole, while in other states the colour is kept to the
    // bracket.
    card.get<TextField>("name").setHtmlText(state == TargetState::Overdue
                                                ? EmbedFontUtil::createHtmlText(name + bracket, colour)
                                                : name + EmbedFontUtil::createHtmlText(bracket, colour));
    showPictureOfRow(card.get<Holder>("picture"), day, row);
    card.get("chosen").setVisible(row == _row);
}

void Wnd_FreshTargetLoopup::chooseRow(int row) {
    // Set before the refresh, because fillRow compares with it to mark the chosen card.
    _row = row;
    _list.refresh();

    const TargetDay day = dayAt(_day);
    const int goal = day.goalOf(row), reached = day.reachedOf(row);
    field("targetName").setText(nameOfRow(day, row));
    showPictureOfRow(part<Holder>("targetPicture"), day, row);
    field("description").setText(Locales::Get("qv_txt_" + subjectOf(day, row) + "_desc", positional(goal)));
    field("progress.tf").setText(Locales::Get("qv_txt_current_stage", positional(reached, goal)));
    // Two of five fills 0.4 of the bar; a goal of 0 is divided by 1 instead.
    part<Bar>("progress").setValue(double(reached) / std::max(goal, 1));
    showRewards(day.rewardOf(row));

    const TargetState state = day.stateOf(row);
    auto& button = part<PaintedButton>("takeBtn");
    // These are the two states that take acts on; in the others a tap would have no effect.
    button.setEnabled(state == TargetState::Reached || state == TargetState::Overdue);
    button.setTone(state == TargetState::Overdue ? "gold" : "green");
    field("takeBtn.tf").setText(Locales::Get(lookOf(state).buttonKey));
}

void Wnd_FreshTargetLoopup::showRewards(const FreshTargetReward& reward) {
    std::vector<TargetPrize> prizes = resourcesIn(reward);
    if (const auto soldiers = soldiersIn(reward))
        prizes.push_back(*soldiers);

    for (int place = 0; place < MAX_REWARDS_COUNT; ++place) {
        auto& slot = part<Sprite>("reward" + std::to_string(place));
        slot.setVisible(place < std::ssize(prizes));
        // A hidden slot has no prize at its index, so reading on would go past the end of the
        // list.
        if (!slot.visible())
            continue;
        ItemIcon{.picture = prizes[place].picture}.showIn(slot.get<Sprite>("item"));
        slot.get<TextField>("amount").setText("x" + GLOBAL::FormatNumber(double(prizes[place].amount)));
        slot.get<TextField>("name").setText(prizes[place].name);
    }
}

// ---- Taking a reward ----

void Wnd_FreshTargetLoopup::take() {
    // Worked out again from the data at the tap, so the button's look is not what decides between
    // taking and paying.
    const TargetState state = dayAt(_day).stateOf(_row);
    if (state == TargetState::Reached)
        finish(CommunicateWatcher::Payment::None);
    else if (state == TargetState::Overdue)
        offerToFinish();
}

void Wnd_FreshTargetLoopup::offerToFinish() {
    const TargetDay day = dayAt(_day);
    const std::optional<int> price = day.priceOf(_row);
    // Without a record, the number of targets still to be paid for is unknown, so a whole day gets
    // no offer.
    if (!price)
        return CommunicateWatcher::tellOfFailure();
    // Comes before the panel is filled, so no offer appears that the credits cannot cover.
    if (!BUY::checkCredits(*price))
        return;

    field("confirm.goodTitle")
        .setText(_row == DayProgress::wholeDay ? Locales::Get("qv_txt_reach_target") : nameOfRow(day, _row));
    showPictureOfRow(part<Holder>("confirm.goodPicture"), day, _row);
    field("confirm.description").setText(Locales::Get("qv_txt_finish_by_cash_content", positional(*price)));
    field("confirm.cost.price").setText(GLOBAL::FormatNumber(*price));
    part("confirm").setVisible(true);
}

void Wnd_FreshTargetLoopup::finish(CommunicateWatcher::Payment payment) {
    // Nothing is marked as taken here; the tip and the closing wait for the server's answer.
    CommunicateWatcher::requestFinishNewTask(_day, _row, payment);
}

void Wnd_FreshTargetLoopup::onFinishNewTask(int day, int taskid) {
    // The day is checked first, because dayAt(day).rowCount() looks into the day's targets and
    // needs one that exists. The numbers come from the answer and not from _day and _row, which
    // the player may have changed since.
    if (_config.day(day) && taskid >= 0 && taskid < dayAt(day).rowCount())
        TextTipManager::getInstance().addTip(tipOf(dayAt(day).rewardOf(taskid)));
    closeWindow();
}

TargetDay Wnd_FreshTargetLoopup::dayAt(int day) const {
    // Takes a day from 1 on. With three records, day 4 gets no progress, and stateOf then decides
    // by the date alone.
    return {_config, day, _today, day <= std::ssize(_progress) ? std::optional(_progress[day - 1]) : std::nullopt};
}
