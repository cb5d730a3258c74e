/*
 * Passes requests for messages, confirmations, the wait screen and the map on to the windows that
 * show them, and forwards calls to the page that hosts the game. An error message also starts the
 * watch for uncaught errors.
 */
#include "battle/units/Units.h"
#include "core/GLOBAL.h"
#include "core/GlobalReference.h"
#include "core/util/ApplicationInfoDesc.h"
#include "features/world/MAPROOM.h"
#include "launcher/EnvironmentParameter.h"
#include "net/ErrorManager.h"
#include "platform/device/Device.h"
#include "ui/dialogs/Confirm.h"
#include "ui/dialogs/ERRORMESSAGE.h"
#include "ui/dialogs/MESSAGE.h"
#include "ui/dialogs/PLEASEWAIT.h"

using namespace platform;

void GLOBAL::Message(const std::string& text, const MessageOptions& options) {
    MESSAGE::Show(text, options);
}

void GLOBAL::confirm(const std::string& text, const ConfirmOptions& options) {
    Confirm::Show(text, options);
}

// The app exits here only if an uncaught error has already been noted and the app may end itself;
// otherwise the message just stays up.
void GLOBAL::ErrorMessage(const std::string& text, ErrorKind kind) {
    GlobalReference::startListeningErr();
    ErrorManager::addError(text);
    ERRORMESSAGE::Show(text, kind);
    if (GlobalReference::ErrOccured && ApplicationInfoDesc::mayEndItself())
        Device::exit();
}

void GLOBAL::WaitShow(WaitText text) {
    PLEASEWAIT::Show(text);
}

void GLOBAL::WaitHide() {
    PLEASEWAIT::Hide();
}

void GLOBAL::ShowMap() {
    Units::Deselect();
    MAPROOM::Show();
}

void GLOBAL::CallJS(std::string function, Json arguments) {
    if (!_hostPage)
        return;
    try {
        if (function == "sendFeed") {
            function = _pf == EnvironmentParameter::storyPlatform ? "sendStory" : "sendShare";
            // The first argument gives way to a fixed one and the next three are kept, with null
            // for what is lacking: [a, b] becomes ["Skorvel", b, null, null].
            const Json given = std::exchange(arguments, Json::array({"Skorvel"}));
            for (std::size_t i = 1; i <= 3; ++i)
                arguments.push_back(i < given.size() ? given[i] : Json());
        } else if (function == "reloadPage") {
            function = "reload";
        }

        // A share is cut or padded to four arguments and a story to three, so a story loses the
        // last. For other functions, whatever is given travels as one single argument, even an
        // array.
        if (arguments.is_null())
            arguments = Json::array();
        else if (function == "sendShare" || function == "sendStory")
            arguments.get_ref<Json::array_t&>().resize(function == "sendShare" ? 4 : 3);
        else
            arguments = Json::array({arguments});
        _hostPage(function, arguments);
    } catch (const std::exception&) {
        // The game does not depend on what the page makes of a call.
    }
}
