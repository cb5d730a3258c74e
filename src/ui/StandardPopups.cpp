/*
 * Builds the adviser box, the share window, the notice and the level-up message, and hands them to
 * the pop-up queue through `Push`. `Next` moves that queue on. An action given by a caller takes
 * the place of `Next`, so it has to call `Next` itself if the pop-up is to go. The level-up
 * message is a share window whose main and share buttons both end in `finishLevelUp`, which posts
 * the news, moves the queue on and may open the gift window.
 */
#include "base/BASE.h"
#include "base/rules/LevelGifts.h"
#include "battle/units/Unit.h"
#include "battle/units/Units.h"
#include "core/GLOBAL.h"
#include "core/GlobalReference.h"
#include "core/text/Locales.h"
#include "dispatch/HudExchanges.h"
#include "features/account/EvaluateInfo.h"
#include "features/generals/rules/AdmiralTypes.h"
#include "features/guild/GuildCfg.h"
#include "features/social/NoticeData.h"
#include "features/social/Notify.h"
#include "features/tutorial/TUTORIAL.h"
#include "features/world/ArenaSystem.h"
#include "launcher/GlobalConfig.h"
#include "launcher/PlatformManager.h"
#include "platform/device/Device.h"
#include "platform/layout/Layouts.h"
#include "ui/POPUPS.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"
#include "ui/controls/TextFieldScroll.h"
#include "ui/dialogs/MessageArtwork.h"
#include "ui/hud/MainUIs.h"

using namespace platform;

namespace {

// Keeps its actions and its timer as members, so that a click, the close button and the timed
// press can each cancel what the others would do.
class AssistantBox : public MovieClip {
public:
    // An action counts only together with a button text. With either of them absent, the main
    // button does no more than `Next`; without a text it reads "btn_close".
    AssistantBox(const std::string& title, const std::string& text, const AssistantOptions& options)
        : _action(options.action && !options.button.empty() ? options.action : POPUPS::Next),
          _closeAction(options.closeAction ? options.closeAction : POPUPS::Next) {
        Layouts::fill(*this, MessageArtwork::symbol);
        MessageArtwork artwork(*this);
        artwork.showTitle(title);
        get<TextField>("title").setHtmlText(title);
        TextField& message = artwork.showAdviser();
        message.setFont(options.embedFont ? Font::Game : Font::Device);
        message.setHtmlText(text);
        artwork.showButtons({}, options.button.empty() ? Locales::Get("btn_close") : options.button);
        if (options.closeVisible)
            artwork.showCloseButton();

        get("rightBtn").addEventListener(MouseEvent::click, this, &AssistantBox::onButton);
        get("close_btn").addEventListener(MouseEvent::click, this, &AssistantBox::onClose);
        // Counted from its turn in the queue: any earlier, the press would close another pop-up.
        if (options.autoExit)
            addEventListener(addedToStage, this, [this] { _autoPress.once(2s, [this] { onButton(); }); });
    }

private:
    // Reached by a click and by the timer. The timer stops first, or it would press once more
    // after a click.
    void onButton() {
        _autoPress.stop();
        // The action is taken out before it runs, so a second press finds nothing. The local copy
        // also stays alive if the action removes this box.
        if (const Action action = std::exchange(_action, {}))
            action();
    }

    // Leaves `_action` unused: stopping the timer keeps the main action from running after the
    // player has closed the box.
    void onClose() {
        _autoPress.stop();
        _closeAction();
    }

    Action _action; ///< runs once at most
    // Unlike `_action` it is not emptied, so it runs at each press of the close button.
    Action _closeAction;
    Timer _autoPress;
};

void shareLevelUp() {
    // Makes a callback that looks its text up only when the result of sharing arrives. It keeps
    // the bare pointer, so the key has to be a literal.
    const auto tip = [](const char* key) { return [key] { TextTipManager::getInstance().addTip(Locales::Get(key)); }; };
    const std::string comment =
        Locales::getTranslation("stream_title", "feed", Locales::LEVEL_FEED, positional(BASE::_myPlayerName));
    PlatformManager::share(comment, Locales::getBattleFeed("stream_body"), tip("shareChengGong"), tip("shareShibai"));
}

/// What a commander may do from that level on.
std::string openingsAt(int level) {
    // Put together at each call, because some of the levels come from objects that are read at run
    // time.
    const struct {
        int level;
        const char* key;
    } openings[] = {{GlobalReference::defenceNeedMinLv, "level_up_opens_defence"},
                    {AdmiralTypes::LEVEL_LIMIT, "level_up_opens_generals"},
                    {guildCfg().createLimit().needLv, "level_up_opens_guilds"},
                    {ArenaSystem::getInstance().needLevel, "level_up_opens_arena"},
                    {GLOBAL::worldBossNeedLevel, "level_up_opens_boss"}};
    std::string text;
    // Only an exact match counts, so an opening is told at its own level and not again at later
    // ones. Several may share a level; each then adds a line.
    for (const auto& opening : openings)
        if (opening.level == level)
            text += "\n" + Locales::Get(opening.key);
    return text;
}

// Ends the level-up message. The queue moves on before the gift window opens, so the message is
// not left standing beneath it.
void finishLevelUp(int level) {
    constexpr int levelGiftsTab = 2;
    Notify::StreamPost(Notify::LEVEL, {.lvl = level});
    POPUPS::Next();
    // Counted anew from the gift flags and the current base level, not from the `level` that the
    // message was about.
    BASE::levelGiftCount = pendingLevelGifts(BASE::levelGiftflag, BASE::_baseLevel);
    if (BASE::levelGiftCount > 0)
        POPUPS::showGiftWindow(levelGiftsTab);
}

} // namespace

void POPUPS::DisplayZerlbot(const std::string& title, const std::string& text, const AssistantOptions& options) {
    Push(std::make_shared<AssistantBox>(title, text, options),
         {.layer = options.onTop ? GLOBAL::_layerTop.get() : nullptr});
}

// Where the platform can share, the share button stands in for the main one, and `options.button`
// is not shown.
void POPUPS::DisplayShareWindow(const std::string& title, const std::string& text, const ShareOptions& options) {
    const SpritePtr box = Layouts::make(MessageArtwork::symbol);
    MessageArtwork artwork(*box);
    artwork.showTitle(title);
    box->get<TextField>("title").setHtmlText(title);
    artwork.showAdviser().setText(text);
    artwork.showCloseButton();
    if (PlatformManager::suportShare())
        artwork.showShareButton(Locales::Get("btn_share"));
    else
        artwork.showButtons({}, options.button.empty() ? Locales::Get("btn_close") : options.button);

    // The close button only moves the queue on: neither the action nor the share action runs.
    box->get("close_btn").addEventListener(MouseEvent::click, Next);
    // The same rule as in `AssistantBox`: an action without a button text is ignored in favour of
    // `Next`.
    box->get("rightBtn")
        .addEventListener(MouseEvent::click, options.action && !options.button.empty() ? options.action : Next);
    if (options.shareAction)
        box->get("sharebtn").addEventListener(MouseEvent::click, options.shareAction);
    Push(box, {.layer = options.onTop ? GLOBAL::_layerTop.get() : nullptr});
}

void POPUPS::NoticeWindow() {
    NoticeData& notice = NoticeData::getInstance();
    const SpritePtr box = Layouts::make("gonggaoWindow");
    TextFieldScroll::InitPage(box->get<TextField>("info")).setHtmlText(notice.content);
    box->addEventListener(TextField::link, [](TextField::TextEvent& link) { Device::openWebAddress(link.value); });
    // The notice is copied into the listener. If a newer one arrives while the box is open, the
    // server still hears about the one that was shown.
    PlatformManager::addMouseClickListener(box->get("close_btn"), box.get(), [read = notice] {
        HudExchanges::sendReadNotice(read);
        Next();
    });
    Push(box, {.layer = GLOBAL::_layerTop.get()});

    // The notice stops being new once it is queued, not when it is closed. The flag must change
    // before the HUD is updated, and there may be no HUD at all.
    notice.isNew = false;
    if (MainUIs::UITop_)
        MainUIs::UITop_->updateLaba();
}

// Level 2, or any level during the tutorial, passes in silence: no healing, no post and no gift
// window from here.
void POPUPS::DisplayLevelUp(int level) {
    constexpr int firstLevelWorthTelling = 3;
    if (!TUTORIAL::_completed || level < firstLevelWorthTelling)
        return;
    // Units that are not attackers get their full health back along with the new level.
    for (const auto& unit : Units::_units)
        if (!unit->_attacker)
            unit->setHP(unit->_maxHealth);
    DisplayShareWindow(Locales::Get("level_up_title"),
                       Locales::Get("level_up_des", positional(level)) + openingsAt(level),
                       {.button = Locales::Get(Notify::hasFeed() ? "btn_inform_your_followers" : "btn_ok"),
                        .action = [level] { finishLevelUp(level); },
                        .shareAction =
                            [level] {
                                // Does not wait for the outcome of sharing, which shows up later
                                // as a tip.
                                shareLevelUp();
                                finishLevelUp(level);
                            }});
}

// The tab travels as an `int` inside `std::any`, so the window has to take it out as exactly that
// type.
void POPUPS::showGiftWindow(int tab) {
    if (WindowManager::hasWindow(WindowManager::GiftWindow))
        WindowManager::getInstance().openWindow(WindowManager::GiftWindow, tab);
}

bool POPUPS::showEvaluateWindow() {
    return TUTORIAL::_completed && GlobalConfig::isOpenEvaluateFunc && EvaluateInfo::getInstance().couldShowEvaluate();
}
