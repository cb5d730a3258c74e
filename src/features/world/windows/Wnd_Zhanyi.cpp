/*
 * Shows the campaign's stages as a strip of cards, dressed by how GLOBAL::pveLevel compares with
 * their position: won, current or locked. Opening fills and connects the cards, and if the level
 * has risen since the window was last shown, plays a timed passage from the won card to the next.
 * That comparison rests on lastPveLevel, which lives outside the window. From a card the player
 * can read the whole story or scout the stage, which closes the window.
 */
#include "features/world/windows/Wnd_Zhanyi.h"

#include "core/global/TutorialProgress.h"
#include "core/text/Locales.h"
#include "features/tutorial/ArrowTarget.h"
#include "features/world/CampaignStage.h"
#include "platform/foundation/Strings.h"
#include "platform/layout/Controls.h"
#include "platform/time/Clock.h"
#include "ui/controls/RemotePicture.h"

#include <algorithm>

using namespace platform;

namespace {

constexpr int stagesInView = 3;
// Counted in UTF-16 units. A story of 40 is shown whole; one of 41 is cut to 40 and gets the dots.
constexpr int longestTeaser = 40;

// It outlives the window, so that the next opening can tell a rise in level. At -1 nothing has
// been shown yet.
int lastPveLevel = -1; ///< what the window showed last

bool needsTeaser(const std::string& story) {
    return utf16Length(story) > longestTeaser;
}

std::string teaserOf(const std::string& story) {
    return needsTeaser(story) ? truncateUtf16(story, longestTeaser) + "..." : story;
}

} // namespace

Wnd_Zhanyi::Wnd_Zhanyi() : Wnd_Base({.windowClassName = "zhanyiWindow"}) {}

void Wnd_Zhanyi::excuteBeforeOpen() {
    const int current = GLOBAL::pveLevel;
    // The cards reach one past the current stage, but number at least three and no more than there
    // are stages. At level 0 that is 3, at level 5 it is 7, for positions 0 to 6.
    _strip.setCards({.symbol = "zhanyiCard",
                     .count = std::min(std::max(current + 2, stagesInView), int(_stages.size())),
                     .fill = [this](MovieClip& card, int position) { fillCard(card, position); },
                     .connect = [this](MovieClip& card, int position) { connectCard(card, _stages[position]); }});
    _strip.showFrom(current - 1);
    addTargetEvent(part("story.closeBtn"), MouseEvent::mouseDown, [this] { part("story").setVisible(false); });
    // This needs the cards made above, and must come before lastPveLevel is overwritten, or no
    // advance would ever be seen.
    if (hasAdvanced())
        playAdvance();
    lastPveLevel = current;
}

// ---- The cards ----

void Wnd_Zhanyi::fillCard(MovieClip& card, int position) const {
    const CampaignStage& stage = _stages[position];
    const int current = GLOBAL::pveLevel;
    card.get<TextField>("number").setText(std::to_string(stage.key));
    card.get<TextField>("name").setText(stage.name);
    card.get<TextField>("subtitle").setText(Locales::joint("--") + stage.subtitle);
    card.get<TextField>("side").setText(stage.side);
    card.get<TextField>("date").setText(stage.date);
    card.get<TextField>("teaser").setText(teaserOf(stage.story));
    card.get("hintBtn").setVisible(needsTeaser(stage.story));

    // What lies ahead stays hidden, but a newcomer is shown the second stage too.
    if (position <= std::max(current, 1))
        RemotePicture::show(card.get<Holder>("picture"), stage.picture);
    // Exactly one of these three marks is visible on a card.
    card.get("stamp").setVisible(position < current);
    card.get("current").setVisible(position == current);
    card.get("lock").setVisible(position > current);
    if (position == current && !TUTORIAL::_completed)
        GLOBAL::tutorialArrowTarget = &card.get("current.scoutBtn");
}

void Wnd_Zhanyi::connectCard(MovieClip& card, const CampaignStage& stage) {
    // The captured reference points into _stages, which is const and lives as long as the window.
    addTargetEvent(card.get("hintBtn"), MouseEvent::click, [this, &stage] { showStory(stage); });
    addTargetEvent(card.get("current.scoutBtn"), MouseEvent::click, [this, &stage] { scout(stage); });
}

void Wnd_Zhanyi::showStory(const CampaignStage& stage) {
    if (!TUTORIAL::_completed)
        return;
    field("story.name").setText(stage.name);
    field("story.text").setText(stage.story);
    part("story").setVisible(true);
}

void Wnd_Zhanyi::scout(const CampaignStage& stage) {
    if (part("story").visible())
        return;
    const CampaignStage chosen = stage; // it outlives the window
    closeWindow();
    chosen.scout();
}

// ---- After a victory: the stamp comes down, the strip moves on, and the next stage is unveiled ----

/// The last stage cannot come into the middle, so it appears without ceremony.
bool Wnd_Zhanyi::hasAdvanced() const {
    // The first opening (-1) and a rise from level 0 play nothing. With 8 stages, a rise to 6 is
    // played and a rise to 7, the last, is not.
    return lastPveLevel > 0 && lastPveLevel < GLOBAL::pveLevel && GLOBAL::pveLevel < std::ssize(_stages) - 1;
}

void Wnd_Zhanyi::playAdvance() {
    const int won = GLOBAL::pveLevel - 1;
    auto& wonCard = dynamic_cast<Sprite&>(*_strip.getItemByIndex(won));
    auto& nextCard = dynamic_cast<Sprite&>(*_strip.getItemByIndex(won + 1));
    // The cards take no clicks until the last of the timed calls below turns this on again after
    // four seconds.
    material().setMouseChildren(false);
    // One card further back than the opening has set it, to leave room for the slide. At level 4
    // the strip goes back to 2 and later slides on to 3.
    _strip.showFrom(won - 1);
    // fillCard has already dressed this card as the current one, so it is put back to its locked
    // look until the unveiling.
    nextCard.get("current").setVisible(false);
    nextCard.get("picture").setVisible(false);
    nextCard.get("lock").setVisible(true);

    DisplayObject& stamp = wonCard.get("stamp");
    stamp.setAlpha(0.3);
    stamp.setScaleX(2);
    stamp.setScaleY(2);
    Tween::to(this, &stamp, 1s).alpha(1).scale(1).ease(Ease::in(Ease::Strong));

    // The times follow one another: the stamp lands within the first second, the slide takes the
    // next, and the unveiling starts 0.4 seconds after it.
    Clock::after(1s, this, [this, won] { _strip.slideOnTo(won, 1s); });
    Clock::after(2400ms, this, [this, &nextCard] { unveil(nextCard); });
    Clock::after(4s, this, [this, &nextCard] {
        material().setMouseChildren(true);
        nextCard.get("current").setVisible(true);
        nextCard.get("lock").setVisible(false);
    });
}

void Wnd_Zhanyi::unveil(Sprite& card) {
    // The effects are kept in members because they have to live on after this call.
    _fadingLock.emplace(card.get("lock"), RippleOptions{.ease = Ease::out(Ease::Cubic)}).hide();
    card.get("picture").setVisible(true);
    _comingPicture.emplace(card.get("picture"), RippleOptions{.tweenDuration = 3s}).show();
}
