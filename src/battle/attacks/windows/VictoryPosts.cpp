#include "battle/attacks/windows/VictoryPosts.h"

#include "base/BASE.h"
#include "core/GLOBAL.h"
#include "core/text/Locales.h"
#include "features/account/FacebookExtrPlat.h"
#include "features/social/Notify.h"
#include "launcher/PlatformManager.h"
#include "platform/foundation/Random.h"
#include "ui/TextTipManager.h"

using namespace platform;

namespace {

/// Story 0 names the beaten player; 1 and 2 fit any enemy.
struct VictoryStory {
    explicit VictoryStory(int number)
        : title(Locales::getTranslation(std::to_string(number) + "_stream_title", "feed", Locales::BATTLE_FEED,
                                        positional(BASE::_myPlayerName, BASE::_roleName))),
          body(Locales::getBattleFeed(std::to_string(number) + "_stream_body")) {}

    std::string title, body;
};

Action showingTip(std::string text) {
    return [text = std::move(text)] { TextTipManager::getInstance().addTip(text); };
}

} // namespace

void VictoryPosts::share() {
    const VictoryStory story(GLOBAL::_mode == Mode::WmAttack ? 1 + Random::shared().below(2) : 0);
    PlatformManager::share(story.title, story.body, showingTip(Locales::Get("shareChengGong")),
                           showingTip(Locales::Get("shareShibai")));
}

void VictoryPosts::shareOnNetwork() {
    const VictoryStory story(Random::shared().below(3));
    FacebookExtrPlat::instance().share(story.title, story.body);
}

void VictoryPosts::postToFeed() {
    const bool isComputer = GLOBAL::_mode == Mode::WmAttack;
    Notify::StreamPost(Notify::BATTLE,
                       {.uid = isComputer ? Notify::onWorldMap : Notify::overPlayer, .name = BASE::_roleName});
}
