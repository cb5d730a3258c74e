/*
 * Gives windows shared helpers for texts, greyed controls, messages and names. The calls that
 * enable or disable all end in `addGreyFilter`, which sets input and filters together. Names come
 * either from localised texts, under keys built from a number, or from the item and rank tables.
 */
#include "core/GlobalFunction.h"

#include "core/GLOBAL.h"
#include "core/text/EmbedFontUtil.h"
#include "features/ranks/MilitaryRankData.h"
#include "features/store/BagCardItemConfig.h"
#include "launcher/GMainLoader.h"
#include "launcher/config/ConfigDecoder.h"
#include "platform/foundation/Strings.h"
#include "platform/scene/SceneNode.h"
#include "platform/scene/SceneSprite.h"
#include "platform/storage/Folders.h"
#include "ui/GlobalConsts.h"
#include "ui/POPUPS.h"
#include "ui/WindowManager.h"

using namespace platform;

void GlobalFunction::setText(TextField* field, std::string_view text) {
    EmbedFontUtil::setText(field, text, {.font = FontNames::NORMAL});
}

void GlobalFunction::setHtmlText(TextField* field, std::string_view html) {
    EmbedFontUtil::setHtmlText(field, html, {.font = FontNames::NORMAL});
}

std::string GlobalFunction::textOrKey(std::string_view key, const TextValues& values) {
    if (key.empty())
        return {};
    const std::string text = values.empty() ? Locales::Get(key) : Locales::Get(key, values);
    return text.empty() ? std::string(key) : text;
}

// The state is read from `mouseEnabled`, not from the filters. A button whose input was switched
// off elsewhere therefore does not turn grey here; `disableBtnForce` does that.
void GlobalFunction::disableBtn(DisplayObject* button) {
    if (button && button->mouseEnabled())
        disableBtnForce(button);
}

void GlobalFunction::enableBtn(DisplayObject* button) {
    if (button && !button->mouseEnabled())
        enableBtnForce(button);
}

void GlobalFunction::disableBtnForce(DisplayObject* button) {
    addGreyFilter(button);
}

void GlobalFunction::enableBtnForce(DisplayObject* button) {
    addGreyFilter(button, /*isEnabled=*/true);
}

// Children take input on their own, so switching off the clip alone would leave the buttons inside
// it working.
void GlobalFunction::disableClip(Sprite* clip) {
    disableBtnForce(clip);
    if (clip)
        clip->setMouseChildren(false);
}

void GlobalFunction::enableClip(Sprite* clip) {
    enableBtnForce(clip);
    if (clip)
        clip->setMouseChildren(true);
}

// Either way the whole filter list is replaced. A glow that the object had before is lost when it
// is disabled and does not return when it is enabled.
void GlobalFunction::addGreyFilter(DisplayObject* object, bool isEnabled) {
    if (!object)
        return;
    object->setMouseEnabled(isEnabled);
    if (isEnabled)
        object->setFilters({});
    else
        object->setFilters({GlobalConsts::FILTER_COLOR_GREY});
}

// A null texture leaves the old picture in place, so this cannot be used to clear a sprite.
void GlobalFunction::setTexture(SceneNode* node, const std::shared_ptr<Texture>& texture) {
    if (SceneSprite* sprite = node && texture ? node->component<SceneSprite>() : nullptr)
        sprite->setTexture(texture);
}

void GlobalFunction::openLongTextInfoWindow(std::string title, std::string text, LongTextArguments::Kind kind) {
    WindowManager& windows = WindowManager::getInstance();
    windows.closeWindowByName(WindowManager::LONG_TEXT_WINDOW);
    windows.openWindow(WindowManager::LONG_TEXT_WINDOW, LongTextArguments{std::move(title), std::move(text), kind});
}

// Code 12 looks up "qv_error_12". The result may be empty, which `showErrMsg` takes to mean that
// there is nothing to show.
std::string GlobalFunction::getErrMsgByType(int code) {
    return Locales::Get("qv_error_" + std::to_string(code));
}

// Without a text for the code, no window opens and neither action runs, so a caller must not count
// on them to continue its flow.
void GlobalFunction::showErrMsg(int code, Action onOk, Action onClose) {
    const std::string text = getErrMsgByType(code);
    if (text.empty())
        return;
    POPUPS::DisplayZerlbot(
        Locales::Get("qv_error_title"), text,
        {.button = Locales::Get("btn_ok"), .action = std::move(onOk), .closeAction = std::move(onClose)});
}

std::string GlobalFunction::getCardPathByID(int itemId) {
    const auto* card = BagCardItemConfig::getCardConfigByItemId(itemId);
    return card ? card->picture() : "";
}

std::string GlobalFunction::getCardNameByID(int itemId) {
    const auto* card = BagCardItemConfig::getCardConfigByItemId(itemId);
    return card ? card->name : "";
}

std::string GlobalFunction::getCardDescByID(int itemId) {
    const auto* card = BagCardItemConfig::getCardConfigByItemId(itemId);
    return card ? card->name + "\n" + card->desc : "";
}

std::string GlobalFunction::getRankNameByLevel(int level) {
    const auto* rank = MilitaryRankData::getRankDataByLevel(level);
    return rank ? rank->name : "";
}

// The number goes into the key unchecked: post 2 reads "qv_guild_position2".
std::string GlobalFunction::getGuildRankNameByLevel(int post) {
    return Locales::Get("qv_guild_position" + std::to_string(post));
}

std::string GlobalFunction::getGuildGiftName(int number) {
    return Locales::Get("qv_guild_gift" + std::to_string(number));
}

std::string GlobalFunction::getDrawingEffectName(int number) {
    return Locales::Get("DrawingEffect_" + std::to_string(number));
}

std::string GlobalFunction::getMonthLocaleTxt(int month) {
    if (month < 1 || month > 12)
        throw std::invalid_argument("month");
    return Locales::Get("qv_month" + std::to_string(month));
}

// Gives nothing until the main loader has its configuration, so a call made too early looks the
// same as a missing file. The platform only has to contain "android" in its name.
std::optional<std::string> GlobalFunction::getLocal(std::string_view name) {
    const auto configuration = GLOBAL::_mainLoader ? GLOBAL::_mainLoader->cfg : nullptr;
    if (!configuration || !contains(configuration->platform, "android"))
        return std::nullopt;
    std::optional<std::string> bytes = Folders::readStored(name);
    return bytes && !bytes->empty() ? bytes : std::nullopt;
}
