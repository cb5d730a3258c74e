/*
 * Plays the lamp festival from server answers. `init` brings the lamps, free count and time, and
 * binds the buttons; a press blocks the mouse and sends a request. The answer's steps go into a
 * queue, which one timer empties, moving the lamps and adding each drop to a text that the window
 * and the record panel share. `endLighting` closes each course of a lighting and gives the mouse
 * back. One side panel is held at a time, and a new one replaces it.
 */
#include "features/festivals/windows/Wnd_Shengdan.h"

#include "core/functions/FieldTexts.h"
#include "features/festivals/FestivalExchanges.h"
#include "features/festivals/windows/LampRankPanel.h"
#include "features/store/ItemNames.h"
#include "launcher/EnvironmentParameter.h"
#include "launcher/operator/TalkingDataManager.h"
#include "platform/foundation/Strings.h"
#include "ui/TextTipManager.h"
#include "ui/controls/TextFieldScroll.h"

#include <pugixml.hpp>

using namespace platform;

namespace {

// The rate is set on the shared clock and not on this window, so closing has to put the usual one
// back.
constexpr double lampFrameRate = 24, usualFrameRate = 60;

// The first text wins if an id is repeated. Without the document the map is empty, and drops are
// described by what they brought.
std::map<int, std::string> readLampTexts() {
    std::map<int, std::string> texts;
    if (const std::optional<pugi::xml_document> document = EnvironmentParameter::CaidengXML())
        for (const pugi::xml_node node : document->child("nodes").children("node"))
            texts.emplace(node.attribute("id").as_int(), node.attribute("jieshi").value());
    return texts;
}

void recordLampPayment(Lighting lighting) {
    const auto [lamps, credits] = offerOf(lighting);
    TalkingDataManager::getInstance().setPay(Locales::Get("diandeng" + std::to_string(lamps)), 1, credits);
}

} // namespace

Wnd_Shengdan::Wnd_Shengdan()
    : Wnd_Base({.windowClassName = "SHENGDAN_MAIN"}), _now(TextFieldScroll::InitPage(field("now"))) {}

// Defined here because destroying the `unique_ptr` needs the full `LampPanel`, which the header
// only declares.
Wnd_Shengdan::~Wnd_Shengdan() = default;

void Wnd_Shengdan::excuteBeforeOpen() {
    Clock::setFrameRate(lampFrameRate);
    // Stands in until the answer comes: no lamp lit, the first one flickering.
    showShengdanCaideng(0);
    CommunicateWatcher::rceLoadCaiDeng();
}

void Wnd_Shengdan::excuteBeforeClose() {
    Clock::setFrameRate(usualFrameRate);
    // The timer's callbacks use this window, so no step may stay scheduled after the close.
    _stepTimer.stop();
    if (_panel)
        _panel->close();
}

void Wnd_Shengdan::init(int lampsLit, int freeCount, int secondsLeft) {
    // The answer to an earlier opening may have come first.
    if (!endTime)
        bindButtons();
    // Having a value also marks the buttons as bound, so it is set only after the check above. A
    // second answer then renews the figures without binding twice.
    endTime = secondsLeft;
    _lampTexts = readLampTexts();
    showShengdanCaideng(lampsLit);
    showPrices();
    setFreeTimes(freeCount);
}

void Wnd_Shengdan::bindButtons() {
    for (const Lighting lighting : {Lighting::One, Lighting::Ten, Lighting::Fifty})
        onClick("exploreBtnGroup.explorebtn" + std::to_string(static_cast<int>(lighting)),
                [this, lighting] { dianliang(lighting); });
    onClick("paihang_bt", [this] { _panel = std::make_unique<LampRankPanel>(material()); });
    onClick("jilu_bt", &Wnd_Shengdan::showJilu);
    onClick("bangzhu_bt", &Wnd_Shengdan::showBangzhu);
}

void Wnd_Shengdan::showPrices() {
    // The single lighting is left out because its text depends on the free count and is written by
    // `setFreeTimes`.
    for (const Lighting lighting : {Lighting::Ten, Lighting::Fifty}) {
        const auto [lamps, credits] = offerOf(lighting);
        // The paid share is rounded down, so the discount is rounded up. With one lamp at 7
        // credits, ten cost 70 singly; an offer of 60 gives 6000 / 70 = 85, so 15 percent off. The
        // single price must not be zero.
        const int singly = lamps * offerOf(Lighting::One).credits, percentOff = 100 - 100 * credits / singly;
        const int type = static_cast<int>(lighting);
        const std::string cost = "exploreBtnGroup.costtf" + std::to_string(type),
                          key = "shendan_dianliang" + std::to_string(lamps);
        // Discount fields are numbered one below the cost fields: type 2 uses "costtf2" and
        // "discount1".
        const std::string discount = "discount" + std::to_string(type - 1);
        GlobalFunction::setTextByKey(&field(cost), key, credits);
        GlobalFunction::setTextByKey(&field(cost + "dis"), key + "_dis", singly);
        GlobalFunction::setTextByKey(&field("exploreBtnGroup." + discount + "_tf"), "shendan_" + discount, percentOff);
    }
}

void Wnd_Shengdan::setFreeTimes(int count) {
    freeTimes = count;
    field("exploreBtnGroup.costtf1")
        .setText(count > 0 ? Locales::Get("str_buy_free") + std::to_string(count) + Locales::Get("shengdan_ci")
                           : Locales::Get("shendan_dianliang1", positional(offerOf(Lighting::One).credits)));
}

// ---- A lighting ----

void Wnd_Shengdan::dianliang(Lighting lighting) {
    // An empty `endTime` also compares as less than zero, so no request leaves before the load.
    if (endTime <= 0)
        return TextTipManager::getInstance().addTip(Locales::Get("shengdan_jieshu"));
    // Blocked before the request goes out, so a second press cannot overlap it. `endLighting`,
    // also handed over as the callback, lifts the block.
    material().setMouseChildren(false);
    CommunicateWatcher::rceDianliang(lighting, this, [this] { endLighting(); });
}

// Sorts the answer by its length: one or two steps are a single lighting, 9 to 40 are ten, and 41
// or more are fifty. None, or 3 to 8, counts as refused.
void Wnd_Shengdan::processDianliang(const WireList<wire::LampState>& steps) {
    constexpr int mostOfOne = 2, leastOfTen = 9, leastOfFifty = 41;
    // An answer that was given up for lost may still come, even right before the next one.
    material().setMouseChildren(false);
    // Steps left from an earlier answer are shown at once, so their drops reach the record before
    // the queue is overwritten.
    while (!dianliangArray.empty())
        showNextStep();
    dianliangArray.assign(steps.begin(), steps.end());
    // The larger bound is tested first, since 41 steps would also pass the test for ten.
    if (steps.size() >= leastOfFifty)
        return showDianliang(Lighting::Fifty, 1200ms);
    if (steps.size() >= leastOfTen)
        return showDianliang(Lighting::Ten, 700ms);
    if (!steps.empty() && steps.size() <= mostOfOne)
        return playSingle();
    // Emptied so that the steps of a refused answer are not played by the next one.
    dianliangArray.clear();
    TextTipManager::getInstance().addTip(Locales::Get("shengdan_gengduoxunzhang"));
    endLighting();
}

// Needs one or two steps in the queue. A free lighting lowers the count here without waiting for a
// new load, and only a paid one is recorded as a payment.
void Wnd_Shengdan::playSingle() {
    if (freeTimes > 0)
        setFreeTimes(freeTimes - 1);
    else
        recordLampPayment(Lighting::One);
    showNextStep();
    if (dianliangArray.empty())
        return endLighting();
    _stepTimer.once(300ms, [this] {
        showNextStep();
        endLighting();
    });
}

/// All lamps flicker for a while, and then the last steps follow one by one.
void Wnd_Shengdan::showDianliang(Lighting lighting, Duration delay) {
    constexpr std::size_t stepsShown = 5;
    recordLampPayment(lighting);
    setGlow("topStar", Glow::Flickering);
    for (int lamp = 1; lamp <= lampsInARow; ++lamp)
        setGlow("caideng" + std::to_string(lamp), Glow::Flickering);
    // All but the last five steps go straight to the text. Of 50 steps, 45 are written at once and
    // five are played.
    for (; dianliangArray.size() > stepsShown; dianliangArray.pop_front())
        dropThings2(dianliangArray.front());
    _now.setHtmlText(lightContent);
    // The same timer is reused: it first waits out the flicker, then ticks for each step.
    _stepTimer.once(delay, [this] { _stepTimer.every(400ms, [this] { onTimer(); }); });
}

void Wnd_Shengdan::onTimer() {
    // The end takes a tick of its own after the last step, so that step stays in view before the
    // mouse is given back.
    dianliangArray.empty() ? endLighting() : showNextStep();
}

void Wnd_Shengdan::showNextStep() {
    showShengdanCaideng(dianliangArray.front().state());
    dropThings2(dianliangArray.front());
    dianliangArray.pop_front();
    _now.setHtmlText(lightContent);
}

void Wnd_Shengdan::endLighting() {
    _stepTimer.stop();
    setGlow("topStar", Glow::Lit);
    material().setMouseChildren(true);
}

void Wnd_Shengdan::showShengdanCaideng(int lampsLit) {
    // With 3 lit, lamps 1 to 3 shine, 4 flickers and the rest are dark. With the row full, `next`
    // lies past the last lamp and none flickers. The clamp keeps other counts within the row.
    const int next = std::clamp(lampsLit, 0, lampsInARow) + 1;
    for (int lamp = 1; lamp <= lampsInARow; ++lamp)
        setGlow("caideng" + std::to_string(lamp), lamp < next    ? Glow::Lit
                                                  : lamp == next ? Glow::Flickering
                                                                 : Glow::Dark);
}

void Wnd_Shengdan::setGlow(const std::string& name, Glow glow) {
    // The values of `Glow` are the frame numbers themselves, so reordering them changes the
    // pictures.
    part<MovieClip>(name).gotoAndStop(static_cast<int>(glow));
}

/// A drop that has no text still names what it brought.
void Wnd_Shengdan::dropThings2(const wire::LampState& step) {
    // The order matters: each gain replaces the first "$" still left, so the item fills the first
    // mark and the star the next.
    std::vector<std::string> gains;
    if (step.has_item())
        gains.push_back(Locales::counted(GlobalFunction::getCardNameByID(step.item().itemid()), step.item().itemcnt()));
    if (step.has_star())
        gains.push_back(std::to_string(step.star().count()) +
                        Locales::Get(LampStar{step.star().type()} == LampStar::Candy ? "luckStar" : "pleasesureStar"));

    const auto known = _lampTexts.find(step.dropid());
    std::string text = known == _lampTexts.end() ? join(gains, ", ") : known->second;
    for (const std::string& gain : gains)
        text = replaceFirst(text, "$", gain);
    lightContent = text + "<br>" + lightContent;
}

// ---- The panels ----

LampRankPanel* Wnd_Shengdan::paihang_window() const {
    // The same pointer also holds the record and help panels, for which the cast gives null.
    return _panel && _panel->isOpen() ? dynamic_cast<LampRankPanel*>(_panel.get()) : nullptr;
}

void Wnd_Shengdan::showJilu() {
    _panel = std::make_unique<LampPanel>("SHENGDAN_DETAIL", material());
    TextFieldScroll::InitPage(_panel->material().get<TextField>("record")).setHtmlText(lightContent);
    _panel->material().get("noRecord").setVisible(lightContent.empty());
}

void Wnd_Shengdan::showBangzhu() {
    _panel = std::make_unique<LampPanel>("SHENGDAN_BANGZHU", material());
}
