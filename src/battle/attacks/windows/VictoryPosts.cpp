/*
 * Turns a victory into a story and hands it to the platform, the network or the feed. All three
 * read the mode or the beaten player's name from global state, so they must run before another
 * base is loaded.
 */
#include "battle/attacks/windows/VictoryPosts.h"

#include "base/yard/Loading.h"
#include "core/global/Modes.h"
#include "features/social/Notify.h"
#include "launcher/operator/FacebookExtrPlat.h"
#include "platform/foundation/Random.h"

using platform::Random;

namespace {

/// The story of a `Notify::Victory`. Only the first names the beaten player; the others fit any enemy.
Notify::Entry victoryStory(int victory) {
    return Notify::GetData(Notify::BATTLE, {.uid = victory, .name = BASE::_roleName}).value();
}

bool wasAgainstComputer() {
    return GLOBAL::_mode == Mode::WmAttack;
}

} // namespace

void VictoryPosts::share() {
    const Notify::Entry story =
        victoryStory(wasAgainstComputer() ? Notify::onWorldMap + Random::shared().below(2) : Notify::overPlayer);
    Notify::share(story.stream_title, story.stream_body);
}

void VictoryPosts::shareOnNetwork() {
    // Here the mode is not asked: any of the stories 0 to 2 may come.
    const Notify::Entry story = victoryStory(Random::shared().below(3));
    FacebookExtrPlat::instance().share(story.stream_title, story.stream_body);
}

void VictoryPosts::postToFeed() {
    Notify::StreamPost(Notify::BATTLE, {.uid = wasAgainstComputer() ? Notify::onWorldMap : Notify::overPlayer,
                                        .name = BASE::_roleName});
}
