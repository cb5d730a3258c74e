/*
 * Checks a new player's name locally, sends it to the server and acts on the answer. Both the
 * button and the Enter key lead to submit, which shows a refusal in the window or starts the
 * waiting display and the request. onAnswer ends that waiting and either closes the window or
 * shows an error in it.
 */
#include "features/tutorial/windows/Wnd_Rename.h"

#include "core/text/Locales.h"
#include "features/ranks/RankRecords.h"
#include "features/store/Renaming.h"
#include "features/store/rules/NameRules.h"
#include "launcher/GMainLoader.h"
#include "launcher/account/ServerInfo.h"
#include "launcher/operator/PlayerGuideLog.h"
#include "platform/display/Input.h"
#include "platform/display/Stage.h"
#include "ui/WindowManager.h"
#include "ui/WordManager.h"

using namespace platform;

namespace {

// submit looks refusals up with `at`, which throws for a missing key, so any refusal that
// `whyNotName` can return, apart from None, needs an entry here.
const std::map<NameRefusal, const char*> firstNameRefusals{
    {NameRefusal::Empty, "please_inputName"}, {NameRefusal::TooShort, "name_tooshort"},
    {NameRefusal::TooLong, "name_toolong"},   {NameRefusal::IllegalCharacter, "illegalCharacter"},
    {NameRefusal::BannedWord, "word_mingan"},
};

} // namespace

void Wnd_Rename::excuteBeforeOpen() {
    field("jidi_tf").setText(MilitaryRankManager::getPlayerMilitaryRankName());
    onClick("sure", &Wnd_Rename::submit);
    addTargetEvent(material(), KeyboardEvent::keyUp, &Wnd_Rename::onKeyUp);
    field("nameTxt").takeFocus();
}

void Wnd_Rename::onKeyUp(const KeyboardEvent& release) {
    if (release.key != Key::Enter)
        return;
    // Without the focus, the field takes no more typing while the name is being sent.
    material().stage()->input().setFocus(nullptr);
    submit();
}

void Wnd_Rename::submit() {
    const std::string name = field("nameTxt").text();
    const NameRefusal refusal = whyNotName(name, WordManager::getInstance().isBad(name));
    if (refusal != NameRefusal::None)
        return field("errorTxt").setHtmlText(Locales::Get(firstNameRefusals.at(refusal)));

    GLOBAL::_mainLoader->startWaiting();
    // Only a copy of the name is bound, not the window, because the player may close it before the
    // answer arrives.
    ServerInfo::rename(name, Owner::none(), std::bind_front(onAnswer, name));
}

// Waiting ends and the step is logged whether or not the name was accepted. For a failure the
// window is looked up afresh, and if it has gone the message is simply dropped.
void Wnd_Rename::onAnswer(const std::string& name, const std::string& answer) {
    GLOBAL::_mainLoader->endWaiting();
    PlayerGuideLog::getInstance().log("NewPlayerGuide23");

    WindowManager& windows = WindowManager::getInstance();
    if (ServerInfo::hasRenamed(answer)) {
        Renaming::showNewName(name);
        windows.closeWindow(WindowManager::RenameWindow);
    } else if (auto* window = windows.getCurrentWindowOpened<Wnd_Rename>(WindowManager::RenameWindow)) {
        window->field("errorTxt").setText(Locales::Get("rename_illegality"));
    }
}
