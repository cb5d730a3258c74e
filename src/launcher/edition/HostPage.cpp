/*
 * Hands the game's calls to the hosting page under the function names and argument lists used
 * there; without a page a call does nothing.
 */
#include "launcher/edition/HostPage.h"

#include "core/global/Launch.h"
#include "launcher/EnvironmentParameter.h"

using namespace platform;

void GLOBAL::CallJS(std::string function, Json arguments) {
    if (!_hostPage)
        return;
    try {
        if (function == "sendFeed") {
            function = _pf == EnvironmentParameter::storyPlatform ? "sendStory" : "sendShare";
            // The first given value is dropped for the fixed one and gaps become null: ["x", "a"]
            // ends as [fixed, "a", null, null].
            const Json given = std::exchange(arguments, Json::array({"Skorvel"}));
            for (std::size_t i = 1; i <= 3; ++i)
                arguments.push_back(i < given.size() ? given[i] : Json());
        } else if (function == "reloadPage") {
            function = "reload";
        }

        // Other values are wrapped whole, so [1, 2] goes out as [[1, 2]].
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
