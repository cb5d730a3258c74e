/*
 * Keeps each player's fight points and, over the base, shows a short counting effect when the own
 * points rise. processUserData stores the points, decides about the effect and then tells the
 * listeners. At most one effect shows at a time, and it removes itself after two seconds.
 */
#include "features/weapons/FightPointSystem.h"

#include "core/ViewControl.h"
#include "core/global/Formats.h"
#include "core/global/Modes.h"
#include "core/text/EmbedFontUtil.h"
#include "core/util/ByPlayer.h"
#include "platform/layout/Layouts.h"
#include "platform/text/TextField.h"
#include "platform/time/Clock.h"
#include "ui/Layers.h"
#include "ui/ScaleManager.h"

using namespace platform;

namespace {

ByPlayer<std::uint32_t> fightPoints;

/// A further rise takes the place of the one that shows.
void showUpEffect(std::uint32_t from, std::uint32_t to) {
    // A weak reference, as the clip may have been removed by its own timer in the meantime.
    static Weak<MovieClip> shown;
    if (shown)
        shown->removeFromParent();
    MovieClip& effect = GLOBAL::_layerTop->addChild(Layouts::make("xx_FightPointUpEffect"));
    shown = &effect;
    effect.setMouseEnabled(false);
    effect.setMouseChildren(false);
    ScaleManager::getInstance().keepShape(effect);
    ScaleManager::getInstance().centre(effect, {effect.width(), effect.height()});

    TextField& number = effect.get<TextField>("txt_2");
    // The old number has to be set first, since the count below starts from what the field shows.
    number.setText(GLOBAL::FormatNumber(from));
    EmbedFontUtil::setText(&number, std::to_string(to), {.font = FontNames::NUMBERIC}, EmbedFontUtil::Count::FromShown);
    // The delay is tied to the clip, not to the window or the layer.
    Clock::after(2s, &effect, [&effect] { effect.removeFromParent(); });
}

} // namespace

void FightPointSystem::processUserData(const std::string& playerId, std::uint32_t points, Effect effect) {
    // Read before storing, so that the own points can be compared before and after. If another
    // player's 9,000 arrive while the own stay at 5,000, nothing has risen and no effect shows.
    // The first report, from 0 to 5,000, is not celebrated either.
    const std::uint32_t before = getMyFightPoint();
    fightPoints[playerId] = points;
    if (effect == Effect::Show && before != 0 && before < getMyFightPoint() && isHome() && GLOBAL::_layerTop)
        showUpEffect(before, points);
    // Told on each call, even if the points are the same as before.
    ViewControl::tell(ViewControl::STANDINGCHANGE);
}

std::uint32_t FightPointSystem::getUserFightPoint(const std::string& playerId) {
    return fightPoints.of(playerId);
}

void FightPointSystem::clearData() {
    fightPoints.forgetOthers();
}
