/*
 * Lists all guilds page by page, finds one by name, shows its details, and sends or withdraws an
 * application. wantPage draws from the guilds already loaded or asks for the next page, whose
 * answer takePage appends before drawPage shows it. The detail works on the guild id that
 * showDetail stored, whether it came from a row or from a search. A second tab holds the panel for
 * creating a guild, built on first use.
 */
#include "features/guild/windows/Wnd_AllGuilds.h"

#include "core/functions/Calendar.h"
#include "core/functions/FieldTexts.h"
#include "features/guild/GuildRequest.h"
#include "features/guild/windows/GuildCreatePanel.h"
#include "features/guild/windows/GuildParts.h"
#include "platform/display/Input.h"
#include "platform/display/Stage.h"
#include "ui/AssistantPopup.h"
#include "ui/Notices.h"

using namespace platform;

namespace {

constexpr int listTab = 1;

/// The answer names the guilds that the player has applied to. From then on the model follows them.
void askForApplicationsOnce() {
    // The flag is shared by all openings of the window. It is set before the answer arrives, so a
    // second opening meanwhile sends nothing, and a failure clears it so that the next opening
    // tries again.
    static bool isAsked = false;
    if (!std::exchange(isAsked, true))
        requestGuildSimpleInfo({.onFailure = [] { isAsked = false; }, .isSilent = true});
}

// Rows count from 0, so the first is list.guild0.
std::string rowPath(int row) {
    return "list.guild" + std::to_string(row);
}

/// Into a row of the list, or into the detail.
void showGuildFacts(Sprite& place, const wire::GuildSimpleInfo& guild) {
    showGuildFlag(place.get<Holder>("flag"), guild.flag());
    GlobalFunction::setTextByKey(&place.get<TextField>("txt_name"), "qv_guild_name", guild.rank(),
                                 PlayerName{guild.guildname()});
    showFigure(place.get<TextField>("txt_level"), guild.lv());
    showNameWithRank(place.get<TextField>("txt_leader"), guild.leadername(), guild.leaderarmyrank());
    // The limit is not in the guild's record; it comes from the configuration for its level.
    showShare(place.get<TextField>("txt_members"), guild.membersize(),
              guildCfg().levelOrNothing(guild.lv()).memberSize);
}

} // namespace

Wnd_AllGuilds::Wnd_AllGuilds() : Wnd_Base({.windowClassName = "QVGuildListPanel"}) {}
Wnd_AllGuilds::~Wnd_AllGuilds() = default;

void Wnd_AllGuilds::excuteBeforeOpen() {
    askForApplicationsOnce();
    onClick("btn_help", [] {
        GlobalFunction::openLongTextInfoWindow(Locales::Get("qv_guild_title"), Locales::Get("qv_allguild_help"),
                                               LongTextArguments::Kind::Html);
    });
    onClick("list.btn_search", &Wnd_AllGuilds::search);
    // In this list pagedown goes towards the first page and pageup towards the last.
    onClick("list.btn_pagedown", [this] { wantPage(_page - 1); });
    onClick("list.btn_pageup", [this] { wantPage(_page + 1); });
    for (int row = 0; row < guildsPerPage; ++row)
        onClick(rowPath(row) + ".btn_detail", [this, row] {
            // The handler keeps only the row, so the guild is worked out from the page on view:
            // with 10 to a page, row 3 of page 2 is guild 23. Rows past the end of the list do
            // nothing.
            if (const int index = _page * guildsPerPage + row; index >= 0 && index < std::ssize(_guilds))
                showDetail(_guilds[index]);
        });
    onClick("detail.btn_join", &Wnd_AllGuilds::applyOrWithdraw);
    onClick("detail.btn_back", [this] { part("detail").setVisible(false); });
    addTargetEvent(field("list.input_search"), TextField::textInput, [](TextField::TextEvent& typed) {
        // This stops a single typed space. Longer text that contains spaces gets through, and
        // search strips those.
        if (typed.value == " ")
            typed.preventDefault();
    });
    addTargetEvent(field("list.input_search"), KeyboardEvent::keyDown, [this](KeyboardEvent& press) {
        if (press.key == Key::Enter)
            search();
    });

    _tabs.choose(listTab);
    wantPage(0);
}

void Wnd_AllGuilds::showTab(int tab) {
    part("list").setVisible(tab == listTab);
    part("create").setVisible(tab != listTab);
    if (tab == listTab)
        return;
    if (!_createPanel) {
        _createPanel = BasePanel::make<GuildCreatePanel>();
        part<Sprite>("create").addChild(_createPanel->panelContainer());
    }
    // The panel is kept between visits, so it is reset each time the tab opens.
    _createPanel->showAnew();
}

// ---- The list ----

void Wnd_AllGuilds::wantPage(int page) {
    const int loaded = static_cast<int>(_guilds.size());
    if (page < 0)
        return;
    // A page is drawn at once when it is fully loaded or when no more guilds are to come. With 10
    // to a page and 20 of 35 loaded, page 1 is drawn and page 2 is asked for.
    if ((page + 1) * guildsPerPage <= loaded || loaded >= _totalGuilds)
        return drawPage(page);
    wire::RceGuildOp request = guildRequest(OPT_GET_GUILD_LIST);
    // Pages are loaded strictly in order, so the count of loaded ones is also the index of the
    // next.
    request.set_opid(_pagesLoaded);
    sendGuildRequest(request, {.owner = this, .onSuccess = std::bind_front(&Wnd_AllGuilds::takePage, this)});
}

/// An answer without a list ends it where it is.
void Wnd_AllGuilds::takePage(const wire::RseGuildOp& answer) {
    const wire::GuildList& list = answer.guildlist();
    // The total never falls below what is already loaded. A count of 0 with 20 loaded gives 20,
    // and wantPage then stops asking.
    _totalGuilds = std::max(list.num(), static_cast<int>(_guilds.size()));
    _guilds.insert(_guilds.end(), list.guildlist().begin(), list.guildlist().end());
    part("list.empty").setVisible(_guilds.empty());
    // The count has already gone up when drawPage runs, so its check for 0 lets even the first
    // page through, while the argument is still the old index.
    drawPage(_pagesLoaded++);
}

void Wnd_AllGuilds::drawPage(int page) {
    if (_pagesLoaded == 0)
        return;
    const int loaded = static_cast<int>(_guilds.size());
    // Rounded up for a last page that is not full: 41 guilds at 10 to a page make 5 pages.
    const int pages = _totalGuilds / guildsPerPage + (_totalGuilds % guildsPerPage > 0);
    // Held to the last page that has guilds: with 20 loaded and 10 to a page, a wish for page 2
    // gives page 1.
    _page = std::min(page, (loaded - 1) / guildsPerPage);
    part<Button>("list.btn_pagedown").setEnabled(_page > 0);
    part<Button>("list.btn_pageup").setEnabled(_page < pages - 1);
    // With no guilds there are 0 pages, and the smaller value shows 0 of 0 instead of 1 of 0.
    showShare(field("list.txt_page"), std::min(_page + 1, pages), pages);

    for (int row = 0; row < guildsPerPage; ++row) {
        Sprite& place = part<Sprite>(rowPath(row));
        const int index = _page * guildsPerPage + row;
        place.setVisible(index < loaded);
        if (index >= loaded)
            continue;
        showGuildFacts(place, _guilds[index]);
        place.get("applied").setVisible(ownGuild().hasRequestGuild(_guilds[index].guildid()));
    }
}

// ---- One guild ----

void Wnd_AllGuilds::search() {
    wire::RceGuildOp request = guildRequest(OPT_SEARCH_GUILD);
    request.set_guildname(withoutWhiteSpace(field("list.input_search").text()));
    // A name of nothing but white space is not sent.
    if (request.guildname().empty())
        return;
    material().stage()->input().setFocus(nullptr); // or a second Enter would search again
    const auto showResult = [this](const wire::RseGuildOp& answer) {
        // An answer can succeed without naming a guild; the popup then says so.
        if (answer.has_guildinfo())
            return showDetail(answer.guildinfo());
        POPUPS::DisplayZerlbot(Locales::Get("qv_error_title"), Locales::Get("qv_guild_name_error"),
                               {.button = Locales::Get("btn_ok")});
    };
    sendGuildRequest(request, {.owner = this, .onSuccess = showResult});
}

void Wnd_AllGuilds::showDetail(const wire::GuildSimpleInfo& guild) {
    // applyOrWithdraw and showJoinButton both work on this id, so it is set before the button is
    // drawn.
    _shownGuildId = guild.guildid();
    Sprite& detail = part<Sprite>("detail");
    detail.setVisible(true);
    showGuildFacts(detail, guild);
    showFigure(field("detail.txt_fightpoint"), guild.honor());
    field("detail.txt_announcement").setText(guild.info());
    showJoinButton();
}

void Wnd_AllGuilds::showJoinButton() {
    const bool isPending = ownGuild().hasRequestGuild(_shownGuildId);
    // The limit holds back new applications only. One that is pending can still be withdrawn at
    // the limit.
    const bool isAtLimit = !isPending && ownGuild().getReqeustGuildsCount() >= mostApplications;
    auto& join = part<PaintedButton>("detail.btn_join");
    join.setEnabled(!isAtLimit);
    join.setTone(isPending ? "red" : "green");
    field("detail.txt_join")
        .setText(isAtLimit ? Locales::Get("qv_guild_join_max_times", positional(mostApplications))
                           : Locales::Get(isPending ? "qv_guild_cancel_apply" : "qv_guild_apply_join"));
}

void Wnd_AllGuilds::applyOrWithdraw() {
    // Hidden first, so the detail closes whether a tip or a request follows.
    part("detail").setVisible(false);
    // The waiting time blocks withdrawing as well as applying. If the moment is 1000 and the
    // server is at 940, the tip shows the 60 seconds left.
    if (const std::int64_t wait = ownGuild().nextJoinGuildTimestamp() - GlobalFunction::getServerSecond(); wait > 0)
        return showGuildTip(
            Locales::Get("qv_rejoin_guild_errorinfo", positional(GlobalFunction::getHMSByLeftSecond(wait))));

    // Asked again at the tap, so the request follows the model and not the label on the button.
    const bool isPending = ownGuild().hasRequestGuild(_shownGuildId);
    wire::RceGuildOp request = guildRequest(isPending ? OPT_GUILD_CANCEL_JOIN : OPT_JOIN_GUILD);
    request.set_guildid(_shownGuildId);
    // Drawing the same page again brings the applied marks up to date.
    const auto showMarks = [this](const wire::RseGuildOp&) { drawPage(_page); };
    sendGuildRequest(request, {.owner = this, .onSuccess = showMarks});
}
