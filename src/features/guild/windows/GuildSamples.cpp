/*
 * Lists samples that show the guild's windows in their various states. A sample either opens a
 * window and taps its way to a tab or a detail, or opens a dialog with a subject taken from the
 * player's guild. The opening, the taps and the choice of subject are all put into functions,
 * which run when a sample is shown and not when the list is built.
 */
#include "features/guild/windows/GuildParts.h"
#include "platform/time/Clock.h"
#include "ui/WindowManager.h"
#include "ui/samples/Samples.h"

using namespace platform;

namespace {

/// A panel's parts are not its window's.
DisplayObject* partAtAnyDepth(const Sprite& artwork, const std::string& path) {
    // The path is tried from this sprite first and then from its children, depth first, so the
    // outermost match on the way wins. The result is null if no level has it.
    DisplayObject* found = artwork.find(path);
    for (const DisplayObjectPtr& child : artwork.children()) {
        if (const auto* inner = dynamic_cast<Sprite*>(child.get()); inner && !found)
            found = partAtAnyDepth(*inner, path);
    }
    return found;
}

/// The taps come a moment later, when what the window has asked for is there.
Sample guildSample(WindowManager::Name name, const std::string& variant = {}, std::vector<std::string> taps = {}) {
    return Sample::onVeteran(std::string(name) + variant, [name, taps] {
        Wnd_Base* window = WindowManager::getInstance().openWindow(name);
        Clock::after(100ms, window, [window, taps] {
            // Each part is looked up only after the taps before it, so a tap may reach what an
            // earlier one has brought up. Each path must exist, because the result is used without
            // a check.
            for (const std::string& path : taps)
                partAtAnyDepth(window->material(), path)->dispatchEvent(MouseEvent::click);
        });
    });
}

// The subject is a function because the guild's data is wanted as it stands when the dialog opens,
// not when the list is built.
Sample guildDialogSample(WindowManager::Name name, std::function<std::any()> subject, const std::string& variant = {}) {
    return Sample::onVeteran(std::string(name) + variant,
                             [=] { WindowManager::getInstance().openWindow(name, subject()); });
}

// Runs through all slots and keeps the latest match: of Held, Vacant, Vacant it picks the third
// for `Vacant`. If none matches, the dialog gets a default `PositionInfo_Struct`.
std::function<std::any()> lastSlotThatIs(SlotStatus status) {
    return [status] {
        PositionInfo_Struct last;
        for (const PositionInfo_Struct& slot : ownGuild().getPositionListInfo())
            last = slot.guildRankStatus_Struct.status == status ? slot : last;
        return last;
    };
}

// The variant is added to the window's name and keeps several samples of one window apart. The
// dialogs for members and applicants take theirs by index, so the guild shown needs at least two
// members and one application.
const Samples guildSamples{
    guildSample(WindowManager::QVGuildList),
    guildSample(WindowManager::QVGuildList, ".detail", {"list.guild1.btn_detail"}),
    guildSample(WindowManager::QVGuildList, ".create", {"tab1"}),

    guildSample(WindowManager::GuildMainWindow),
    guildSample(WindowManager::GuildMainWindow, ".members", {"label_1"}),
    guildSample(WindowManager::GuildMainWindow, ".requests", {"label_1", "applyMember_btn"}),
    guildSample(WindowManager::GuildMainWindow, ".chat", {"label_2"}),
    guildDialogSample(WindowManager::GuildMemberDealWindow, [] { return ownGuild().getMembers().at(1); }),
    guildDialogSample(
        WindowManager::GuildMemberDealWindow, [] { return ownGuild().getMembers().at(0); }, ".leader"),
    guildDialogSample(WindowManager::GuildMemberApplyDealWindow, [] { return ownGuild().applyInfoArray().at(0); }),

    guildSample(WindowManager::OfficerUnlockWindow),
    guildDialogSample(WindowManager::UnlockLimitWindow, lastSlotThatIs(SlotStatus::Unlockable)),
    guildDialogSample(WindowManager::AppiontOfficerWindow, lastSlotThatIs(SlotStatus::Vacant)),
    guildDialogSample(WindowManager::DismissOfficerWindow, lastSlotThatIs(SlotStatus::Held)),

    guildSample(WindowManager::QVGuildDonate),
    guildSample(WindowManager::QVGuildFight),
    guildSample(WindowManager::QVGuildLevelUp),
    guildSample(WindowManager::QVGuildWelfare),
};

} // namespace
