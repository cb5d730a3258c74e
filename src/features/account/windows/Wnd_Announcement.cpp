/*
 * Builds the address of a news page, fetches it over HTTP and shows its text, with a status line
 * for failures and for pages without text. The address carries the player's ids and a changing
 * value, and is kept in _address so that the browser button opens the same address that was
 * requested.
 */
#include "features/account/windows/Wnd_Announcement.h"

#include "core/global/Player.h"
#include "core/text/Locales.h"
#include "features/guild/GuildInfoManager.h"
#include "launcher/EnvironmentParameter.h"
#include "launcher/account/ServerInfo.h"
#include "platform/foundation/Random.h"
#include "platform/network/Url.h"
#include "ui/Outside.h"
#include "ui/dialogs/PageText.h"

using namespace platform;

namespace {

/// Keeps caches from answering with yesterday's news.
std::string randomValue() {
    // Milliseconds and a random number are joined as text, not added: 1700000000000 and 42 give
    // "170000000000042".
    const auto now = std::chrono::floor<std::chrono::milliseconds>(Clock::date().time_since_epoch());
    return std::to_string(now.count()) + std::to_string(Random::shared().below(std::numeric_limits<int>::max()));
}

std::string queryOfPlayer() {
    return Url::query({{"uid", BASE::_loginID},
                       {"serverid", ServerInfo::getNowServerId()},
                       {"openid", BASE::_myOnlyUid},
                       {"guildid", GuildInfoManager::getInstance().guildId()},
                       {"random", randomValue()}});
}

} // namespace

Wnd_Announcement::Wnd_Announcement() : Wnd_Base({.windowClassName = "AnnouncementWindow"}) {}

void Wnd_Announcement::excuteBeforeOpen() {
    const auto page = m_arg1.has_value() ? arguments<std::string>() : EnvironmentParameter::announcementWebSite();
    _address = Url::withQuery(page, queryOfPlayer());
    material().addEventListener(TextField::link, this,
                                [](TextField::TextEvent& link) { outside::openPage(link.value); });
    onClick("browserBtn", [this] { outside::openPage(_address); });
    Http::get(_address, this, [this](const Http::Result& page) { onPage(page); });
}

void Wnd_Announcement::onPage(const Http::Result& page) {
    // A failed request leaves _content as it was and reports in the status line; the browser
    // button keeps its address.
    if (!page.isOk())
        return field("status").setText(Locales::Get("announcement_unreachable"));
    const std::string markup = pageToMarkup(page.body);
    _content.setHtmlText(markup);
    field("status").setText(markup.empty() ? Locales::Get("announcement_no_text") : "");
}
