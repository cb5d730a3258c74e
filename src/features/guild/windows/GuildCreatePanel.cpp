/*
 * Leads the player from the conditions to a founded guild. `showAnew` judges the conditions and
 * opens or bars the button; the button leads to `askToFound`, which cleans and checks the name and
 * asks for confirmation; only then does `found` send the request. On success the list of guilds
 * closes and the own guild's window opens. The chosen flag is kept in `_flag` and read when the
 * request is made.
 */
#include "features/guild/windows/GuildCreatePanel.h"

#include "core/GlobalConsts.h"
#include "core/functions/FieldTexts.h"
#include "core/global/Wealth.h"
#include "features/guild/GuildRequest.h"
#include "features/guild/windows/GuildParts.h"
#include "features/ranks/RankRecords.h"
#include "features/store/ItemNames.h"
#include "features/store/VipFunctions.h"
#include "ui/AssistantPopup.h"
#include "ui/Notices.h"
#include "ui/PopupQueue.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

// Flags count from 1 and their pictures from 0: flag 1 is "img_photo0".
std::string flagChoicePath(int flag) {
    return "img_photo" + std::to_string(flag - 1);
}

void enterFoundedGuild(const wire::RseGuildOp&) {
    WindowManager::getInstance().closeWindow(WindowManager::QVGuildList);
    ownGuild().openGuildWindow();
}

} // namespace

void GuildCreatePanel::registerEvent() {
    for (int flag = 1; flag <= guildFlagCount; ++flag) {
        showGuildFlag(part<Holder>(flagChoicePath(flag) + ".flag"), flag);
        onClick(flagChoicePath(flag), [this, flag] { chooseFlag(flag); });
    }
    onClick("btn_create", &GuildCreatePanel::askToFound);
}

void GuildCreatePanel::showAnew() {
    constexpr Color metColor = 0x00ff00;
    const GuildCreateLimitCfg limit = guildCfg().createLimit();
    const struct {
        TextValue need;
        bool isMet;
    } conditions[] = {
        {GlobalFunction::getRankNameByLevel(limit.needPositionLv),
         MilitaryRankManager::ownRank() >= limit.needPositionLv},
        {limit.needVipLv, GlobalReference::vipLv >= limit.needVipLv},
        {limit.needMedal, BASE::_credits >= limit.needMedal},
    };
    bool areAllMet = true;
    // The place in the list gives both the field and the text, so the order of the conditions must
    // match "txt_condition0" to "txt_condition2".
    for (int index = 0; const auto& [need, isMet] : conditions) {
        const std::string number = std::to_string(index++);
        TextField& line = field("txt_condition" + number);
        GlobalFunction::setTextByKey(&line, "qv_guild_condition" + number, need);
        line.setTextColor(isMet ? metColor : GlobalConsts::COLOR_RED);
        // Goes on after a failure, so that each line still gets its text and colour.
        areAllMet &= isMet;
    }
    part<Button>("btn_create").setEnabled(areAllMet);
    field("input_name").setText("");
}

void GuildCreatePanel::chooseFlag(int flag) {
    DisplayObject& marker = part("chooseflag");
    // Moves the marker by the distance between the old and the new picture, which keeps its own
    // offset: from 12, with pictures at 10 and 110, it goes to 112. `_flag` must still hold the
    // old choice here.
    marker.setX(marker.x() + part(flagChoicePath(flag)).x() - part(flagChoicePath(_flag)).x());
    _flag = flag;
}

void GuildCreatePanel::askToFound() {
    const std::string name = withoutWhiteSpace(field("input_name").text());
    const GuildError fault = whyNotGuildName(name);
    // Wraps what a popup's button does: the popup makes way first, and the action runs only if the
    // panel still exists by then.
    const auto closeAnd = [panel = Weak(this)](std::function<void(GuildCreatePanel&)> action) -> Action {
        return [=] {
            POPUPS::Next();
            if (panel)
                action(*panel);
        };
    };
    if (fault == GuildError::NameBanned) {
        // Only a banned name is wiped from the field; one that is empty or too long stays as
        // typed.
        const Action startOver = closeAnd([](GuildCreatePanel& panel) { panel.field("input_name").setText(""); });
        return GlobalFunction::showErrMsg(static_cast<int>(fault), startOver, startOver);
    }
    if (fault != GuildError::None)
        return GlobalFunction::showErrMsg(static_cast<int>(fault));
    POPUPS::DisplayZerlbot(Locales::Get("qv_guild_create"),
                           Locales::Get("qv_guild_create_confirm", positional(PlayerName{name})),
                           {.button = Locales::Get("btn_ok"),
                            .action = closeAnd([name](GuildCreatePanel& panel) { panel.found(name); }),
                            .embedFont = false});
}

void GuildCreatePanel::found(const std::string& name) {
    wire::RceGuildOp request = guildRequest(OPT_CREATE_GUILD);
    request.set_guildname(name);
    request.set_flag(_flag);
    sendGuildRequest(request, {.owner = this, .onSuccess = enterFoundedGuild});
}
