/*
 * Builds the texts, picture and button for sharing an event such as a battle won or a level
 * gained. GetData picks the entry for the kind and fills in the names; Popup offers it to the
 * player, and StreamPost sends it to the host page. An event without a picture has no entry, so
 * nothing is shown or posted for it. Whether the host has a feed decides both what the popup's
 * button says and whether StreamPost sends anything.
 */
#include "features/social/Notify.h"

#include "battle/units/Obj_unitData.h"
#include "battle/units/UnitsStats.h"
#include "core/global/LoggedIn.h"
#include "core/global/TutorialProgress.h"
#include "core/text/Locales.h"
#include "features/social/SharePopup.h"
#include "features/social/rules/FeedRows.h"
#include "launcher/GMainLoader.h"
#include "launcher/Trading.h"
#include "launcher/config/ConfigDecoder.h"
#include "launcher/edition/HostPage.h"
#include "platform/foundation/Strings.h"
#include "platform/text/Markup.h"
#include "ui/PopupQueue.h"
#include "ui/TextTipManager.h"

using namespace platform;
using std::to_string;

namespace {

using FeedEntry = std::optional<Notify::Entry>;

/// All that an entry has beside its texts.
struct FeedRow {
    std::string flag;
    std::optional<std::string> image; ///< without one, there is no such row
    std::string button;
};

// The four texts are found by adding fixed ends to the start of the key: for building 5 at level
// 3, the popup's title is 5_3_popup_title in the building section.
FeedEntry withFeedTexts(const FeedRow& row, std::string_view section, const std::string& keyStart) {
    if (!row.image)
        return std::nullopt;
    const auto text = [&](const char* keyEnd) { return Locales::getFeed(keyStart + keyEnd, section); };
    return Notify::Entry{text("popup_title"), text("popup_body"), text("stream_title"), text("stream_body"), row.flag,
                         *row.image,          row.button};
}

FeedEntry unitEntry(int type, int level) {
    const Obj_unitData* unit = Units::dataOf(type);
    // An unknown unit, or a level without a story, falls back to a default Feed. There is still an
    // entry if unitFeedPicture finds an image for it.
    const auto [title, body] = unit && unit->stream.contains(level) ? unit->stream.at(level) : Obj_unitData::Feed();
    const auto image = unitFeedPicture(type, level, title);
    if (!image)
        return std::nullopt;
    const std::string flag = "unit-" + to_string(type) + '-' + to_string(level);
    // The popup and the post share one title and one body.
    return Notify::Entry{title, body, title, body, flag, *image, Locales::Get("btn_warnyourfriends")};
}

FeedEntry battleEntry(int victory) {
    // A victory that is neither over a player nor on the world map takes the last name. This
    // affects only the flag, as the texts are keyed by the number itself.
    const char* foe = victory == Notify::overPlayer ? "pvp" : victory == Notify::onWorldMap ? "pve" : "roguefaction";
    return withFeedTexts({std::string("battlewon-") + foe, "battlewon_1_1.jpg"}, Locales::BATTLE_FEED,
                         to_string(victory) + '_');
}

FeedEntry blankEntry(Notify::Kind kind, const Notify::Subject& subject) {
    const std::string id = to_string(subject.uid), level = to_string(subject.lvl);
    switch (kind) {
    case Notify::UNITS:
        return unitEntry(subject.uid, subject.lvl);
    case Notify::BUILDINGS:
        return withFeedTexts(
            {"building-" + id + '-' + level, buildingFeedPicture(subject.uid, subject.lvl), Locales::Get("btn_brag")},
            Locales::BUILDING_FEED, id + '_' + level + '_');
    case Notify::LEVEL:
        // The texts are the same for each level, so their keys have no start; the level goes into
        // the flag alone.
        return withFeedTexts({"level" + level, "levelup_1_1.jpg"}, Locales::LEVEL_FEED, "");
    case Notify::BATTLE:
        // For a battle, uid holds the kind of victory and not the id of a thing.
        return battleEntry(subject.uid);
    case Notify::MINE:
        return withFeedTexts({"mine-" + id, mineFeedPicture(subject.uid), Locales::Get("btn_warnyourfriends")},
                             Locales::MINE_FEED, id + '_');
    case Notify::GIFTS:
        return withFeedTexts({"gift", giftFeedPicture(subject.uid), "Thank"}, Locales::GIFT_FEED, id + '_');
    }
    return std::nullopt;
}

/// Some stories name their placeholders, others number them. As markup, a name cannot pose as one.
std::string storyWithNames(std::string text, const std::string& enemy) {
    text = replaceAll(text, "#game_name#", Locales::getStringC("#game_name#"));
    // Named placeholders are turned into numbered ones, so both styles are filled by the same two
    // steps: "[playername] beat [enemybase]" becomes "#v1# beat #v2#" first. Only the first place
    // for each name is filled.
    text = replaceFirst(replaceFirst(text, "[playername]", "#v1#"), "[enemybase]", "#v2#");
    text = replaceFirst(text, "#v1#", PlayerName{LOGIN::_playerName}.asMarkup());
    text = replaceFirst(text, "#v2#", PlayerName{enemy}.asMarkup());
    return StyledText::fromMarkup(text).text;
}

} // namespace

std::optional<Notify::Entry> Notify::GetData(Kind kind, const Subject& subject) {
    FeedEntry entry = blankEntry(kind, subject);
    if (!entry)
        return std::nullopt;
    // This title is left as markup, while the two stream texts come back converted. Popup
    // therefore converts the title itself before sharing it.
    entry->popup_title = replaceFirst(entry->popup_title, "#fname#", PlayerName{LOGIN::_playerName}.asMarkup());
    entry->stream_title = storyWithNames(entry->stream_title, subject.name);
    entry->stream_body = storyWithNames(entry->stream_body, subject.name);
    return entry;
}

bool Notify::Popup(Kind kind, const Subject& subject) {
    // Until the tutorial is completed there is nothing to offer, and false tells the caller that
    // no popup was shown.
    const FeedEntry entry = TUTORIAL::_completed ? GetData(kind, subject) : std::nullopt;
    if (!entry)
        return false;
    const bool posts = !entry->stream_button.empty();
    // Captures copies, subject included, because the buttons are pressed after this call has
    // returned and its references may be gone.
    const auto post = [=] {
        StreamPost(kind, subject);
        POPUPS::Next();
    };
    const auto shareAndPost = [=] {
        share(StyledText::fromMarkup(entry->popup_title).text, entry->popup_body);
        // Without a button text, sharing neither posts nor moves on to the next popup.
        if (posts)
            post();
    };
    // Where there is no feed, an entry with a button gets a plain OK. It still runs post:
    // StreamPost sends nothing, and the next popup follows.
    POPUPS::DisplayShareWindow(entry->popup_title, entry->popup_body,
                               {.button = posts && !hasFeed() ? Locales::Get("btn_ok") : entry->stream_button,
                                .action = post,
                                .shareAction = shareAndPost});
    return true;
}

void Notify::StreamPost(Kind kind, const Subject& subject) {
    // The entry is built afresh from the kind and subject, and only where there is a feed to send
    // it to.
    if (const FeedEntry entry = hasFeed() ? GetData(kind, subject) : std::nullopt)
        GLOBAL::CallJS("sendFeed", {entry->stream_flag, entry->stream_title, entry->stream_body, entry->stream_image});
}

void Notify::share(const std::string& comment, const std::string& summary) {
    // Makes a callback that looks its text up when it runs. It keeps only the pointer, so the key
    // must be a literal or live as long as the callback.
    const auto tip = [](const char* key) { return [key] { TextTipManager::getInstance().addTip(Locales::Get(key)); }; };
    PlatformManager::share(comment, summary, tip("shareChengGong"), tip("shareShibai"));
}

bool Notify::hasFeed() {
    return GLOBAL::configuration().platform == "facebook";
}
