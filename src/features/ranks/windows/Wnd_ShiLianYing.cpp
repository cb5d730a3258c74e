/*
 * Shows the trial difficulties with their stamina costs and rewards, and starts the attack on the
 * chosen one. Opening requests the figures and marks the first card at once; setData fills in
 * costs and rewards and then chooses the same card again, so the player's choice survives an
 * update. The list of difficulties, the choice and the stamina are the state that challenge checks
 * before it sets out. A second, small window sells stamina, with its price and gain read from the
 * gem settings.
 */
#include "features/ranks/windows/Wnd_ShiLianYing.h"

#include "base/yard/Switching.h"
#include "battle/attacks/AttackKind.h"
#include "core/text/Locales.h"
#include "features/ranks/GemExchanges.h"
#include "features/ranks/JewelSystemManager.h"
#include "features/ranks/windows/RankParts.h"
#include "features/store/ItemNames.h"
#include "platform/foundation/Strings.h"
#include "ranks.pb.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

// Gives up to three lines: metal and oil share the first, then come the gems, then the items that
// may drop. A part with nothing to give leaves no line.
std::string trialRewardsOf(const wire::GemOp_DifficultyInfo& trial) {
    std::vector<std::string> lines;
    std::string resources;
    if (trial.metal() > 0)
        resources += Locales::counted(Locales::Get("jewelFubenAwardMetal"), trial.metal());
    if (trial.oil() > 0)
        resources += Locales::counted(Locales::Get("jewelFubenAwardOil"), trial.oil());
    if (!resources.empty())
        lines.push_back(trim(resources));

    // Level 2 with a low count of 1 and a high count of 3 gives the text for level 2, followed by
    // 1 and 3 with the separators from joint.
    if (trial.gemlv() > 0) {
        lines.push_back(Locales::Get("jewelFubenAwardRand", positional(trial.gemlv())) + Locales::joint(" * ") +
                        std::to_string(trial.gemcntlow()) + Locales::joint(" ~ ") + std::to_string(trial.gemcnthigh()));
    }
    std::vector<std::string> items;
    for (const wire::ItemInfo& item : trial.iteminfo())
        items.push_back(GlobalFunction::getCardNameByID(item.itemid()));
    if (!items.empty())
        lines.push_back(Locales::Get("jewelFubenAwardMaybe", positional(join(items, Locales::joint("、")))));
    return join(lines, "\n");
}

// A key without a row gives an empty text, so its field stays blank.
std::string gemSettingText(const std::string& key) {
    const GemSettingRow* setting = GemUtilCfg::getValByKey(key);
    return setting ? std::to_string(setting->val) : "";
}

} // namespace

void Wnd_ShiLianYing::excuteBeforeOpen() {
    CommunicateWatcher::requestGemOp(GemOperation::OpenTrial);
    offerHelp(material(), "shilianyingTitle", "shilianyingWenHao");
    for (int difficulty = 0; difficulty < trialDifficulties; ++difficulty)
        addTargetEvent(cardOf(difficulty), MouseEvent::click, [this, difficulty] { choose(difficulty); });
    onClick("challengeBtn", &Wnd_ShiLianYing::challenge);
    onClick("staminaBtn", [] { WindowManager::getInstance().openWindow(WindowManager::ShiLianYingBuyTili); });
    onClick("gemsBtn", [] {
        WindowManager::getInstance().closeWindowByName(WindowManager::ShiLianYingWindow);
        WindowManager::getInstance().openWindow(WindowManager::jewelComposeWindow);
    });
    // Until setData has filled the list, the first card is marked but its rewards read as blank.
    choose(0);
}

void Wnd_ShiLianYing::setData(const wire::GemOp_OpenTrialFieldMainUI& view) {
    _difficulties.clear();
    for (const wire::GemOp_DifficultyInfo& trial : view.difficultyinfo())
        _difficulties.push_back({trial.costphysical(), trialRewardsOf(trial)});
    for (int difficulty = 0; difficulty < trialDifficulties; ++difficulty) {
        // A list shorter than the row of cards leaves the rest without a cost: with two entries,
        // the card at index 2 is blank.
        const bool isOffered = difficulty < std::ssize(_difficulties);
        cardOf(difficulty)
            .get<TextField>("cost")
            .setText(isOffered ? std::to_string(_difficulties[difficulty].costPhysical) : "");
    }
    field("about").setText(Locales::Get("jewelFubenDesc"));
    showStamina(view.physical());
    // Choosing the same card again takes its rewards from the new list.
    choose(_chosen);
}

void Wnd_ShiLianYing::updatePower(int stamina) {
    if (stamina > 0)
        showStamina(stamina);
}

Sprite& Wnd_ShiLianYing::cardOf(int difficulty) const {
    return part<Sprite>("difficulty" + std::to_string(difficulty));
}

void Wnd_ShiLianYing::choose(int difficulty) {
    _chosen = difficulty;
    for (int each = 0; each < trialDifficulties; ++each)
        cardOf(each).get("mark").setVisible(each == _chosen);
    field("rewards").setText(_chosen < std::ssize(_difficulties) ? _difficulties[_chosen].rewards : "");
}

void Wnd_ShiLianYing::showStamina(int stamina) {
    // Kept as a number because challenge compares it with the cost.
    _stamina = stamina;
    field("stamina").setText(std::to_string(stamina));
}

void Wnd_ShiLianYing::challenge() {
    // With no entry for the chosen card, as before the list has come, the click does nothing.
    if (_chosen >= std::ssize(_difficulties))
        return;
    // Stamina equal to the cost is enough: 5 against a cost of 5 goes on, 4 brings the tip.
    if (_stamina < _difficulties[_chosen].costPhysical)
        return TextTipManager::getInstance().addTip(Locales::Get("shilianyingNoPower"));
    // The bases are numbered on from firstTrialBase in the order of the cards, so choice 2 is
    // firstTrialBase + 2. The base is loaded only if setOut agrees.
    const std::string baseId = std::to_string(firstTrialBase + _chosen);
    if (ATTACK::setOut(ATTACK::Kind::GemTrial, baseId, Locales::Get("jewelPve" + std::to_string(_chosen))))
        BASE::LoadBase(baseId, Mode::WmView);
}

void Wnd_ShiLianYingBuyTili::excuteBeforeOpen() {
    field("price").setText(gemSettingText("CostCredit"));
    field("gain").setText(gemSettingText("GetPhysical"));
    onClick("buyBtn", [] { CommunicateWatcher::requestGemOp(GemOperation::BuyStamina); });
}
