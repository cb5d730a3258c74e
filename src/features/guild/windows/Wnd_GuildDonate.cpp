/*
 * Lets a player give metal, oil or credits to the guild, with one column of fields for each kind.
 * Opening wires the columns once, draws them from ownGuild() and then asks for fresh figures; the
 * info event, the reset callback and a successful donation lead back to updatePanel. Typing
 * previews the gains, while a click rounds the amount, checks it against the day's limit and the
 * stock, and sends it. The typed amount lives in the text field alone and is parsed again whenever
 * it is needed.
 */
#include "features/guild/windows/Wnd_GuildDonate.h"

#include "core/GlobalConsts.h"
#include "core/functions/FieldTexts.h"
#include "core/global/Formats.h"
#include "features/guild/GuildRequest.h"
#include "features/guild/QVGuildInteract.h"
#include "platform/foundation/Numbers.h"
#include "ui/controls/Price.h"

using namespace platform;

namespace {

// Ties a field of a column to its text and to the member of GuildPoints it shows. The same table
// blanks the lines in updateColumn and fills them in onDonateNumChange, so a further gain needs a
// row here and a field of that name in each column.
constexpr struct GainLine {
    const char* field;
    std::string_view key;
    std::int64_t GuildPoints::*points;
} gainLines[] = {
    {"txt_gethonor", "qv_guild_gethonor", &GuildPoints::honor},
    {"txt_getcon", "qv_guild_getcon", &GuildPoints::contribution},
    {"txt_getguildhonor", "qv_guild_getguildhonor", &GuildPoints::guildHonor},
    {"txt_getguildcon", "qv_guild_getguildcon", &GuildPoints::guildContribution},
};

/// Columns and their texts count from 0.
std::string numbered(const std::string& name, Donated kind) {
    // The kinds count from 1, so the kind with value 1 turns "item" into "item0".
    return name + std::to_string(static_cast<int>(kind) - 1);
}

// Whatever is neither metal nor oil is measured against the credits, so a further kind would need
// its own branch.
std::int64_t stockToGive(Donated kind) {
    return kind == Donated::Metal ? Price::metal() : kind == Donated::Oil ? Price::oil() : Price::credits();
}

/// The tip that says why not; empty if the amount may be given.
std::string whyNotDonate(Donated kind, std::int64_t amount) {
    const GuildDonateInfo_Struct::Resource& resource = ownGuild().donateInfo()[kind];
    if (amount <= 0)
        return Locales::Get("qv_guild_donatenumcannotbezero", positional(resource.rates.honor));
    // The limit itself may be reached: with 900 given of 1000, another 100 passes and 101 is
    // refused.
    if (amount + resource.donated > resource.limit)
        return Locales::Get("qv_guild_donate_out_of_limit");
    // Giving away the whole stock is allowed. The caller takes an empty string as consent, so a
    // refusal must have a text that is not empty.
    return stockToGive(kind) < amount ? Locales::Get("qv_guild_donate_res_not_enough") : "";
}

} // namespace

// Goes by the day's limit alone: a kind counts even when the player has none of it in stock.
int Wnd_GuildDonate::getRedTopNum() {
    return static_cast<int>(
        std::ranges::count_if(allDonations, [](Donated kind) { return !ownGuild().donateInfo()[kind].isUsedUp(); }));
}

void Wnd_GuildDonate::excuteBeforeOpen() {
    for (const Donated kind : allDonations)
        connectColumn(kind);
    updatePanel();
    countDownToReset([this] { updatePanel(); });
    // Listening starts before the request goes out, so that its answer finds the window ready.
    addTargetEvent(QVGuildInteract::dispatcher, QVGuildInteract::EVENT_GUILDINFO, &Wnd_GuildDonate::updatePanel);
    QVGuildInteract::requestUpdateInfo();
}

void Wnd_GuildDonate::connectColumn(Donated kind) {
    TextField& input = fieldOf(kind, "input_donate");
    // The placeholder lies in the input as ordinary text and parses to 0, which is how it is told
    // from an amount. The field is then emptied and turned white for typing, while a number such
    // as 500 stays. A typed 0 is cleared as well.
    const auto makeRoom = [this, kind, &input] {
        if (typedAmount(kind) != 0)
            return;
        input.setText("");
        input.setTextColor(GlobalConsts::COLOR_WHITE);
    };
    addTargetEvent(input, MouseEvent::click, makeRoom);
    addTargetEvent(input, TextField::textInput, makeRoom);
    addTargetEvent(input, TextField::change, [this, kind] { onDonateNumChange(kind); });
    onClick(numbered("item", kind) + ".btn_donate", [this, kind] { onClickDonate(kind); });
}

void Wnd_GuildDonate::updatePanel() {
    showFigure(field("txt_contribution"), ownGuild().personalInfo().contribution);
    showFigure(field("txt_honor"), ownGuild().personalInfo().honor);
    for (const Donated kind : allDonations)
        updateColumn(kind);
}

// Also puts the placeholder back and blanks the gains, so a redraw discards an amount that was
// typed but not sent.
void Wnd_GuildDonate::updateColumn(Donated kind) {
    const GuildDonateInfo_Struct::Resource& resource = ownGuild().donateInfo()[kind];
    GlobalFunction::setTextByKey(&fieldOf(kind, "txt_proportion"), numbered("qv_guild_donate_proportion", kind),
                                 DonationTerms::kBaseNum, resource.rates.honor);
    if (resource.isUsedUp())
        fieldOf(kind, "txt_limit").setText(Locales::Get("qv_guild_donate_enough"));
    else
        showShare(fieldOf(kind, "txt_limit"), resource.donated, resource.limit);
    // The casts keep the fraction: 250 of 1000 fills 0.25 of the bar, where whole numbers would
    // give 0.
    part<Bar>(numbered("item", kind) + ".given")
        .setValue(resource.isUsedUp() ? 1 : double(resource.donated) / double(resource.limit));
    part<Button>(numbered("item", kind) + ".btn_donate").setEnabled(!resource.isUsedUp());

    TextField& input = fieldOf(kind, "input_donate");
    input.setText(Locales::Get("qv_guild_donateinputdefault"));
    input.setTextColor(GlobalConsts::COLOR_GRAY);
    for (const GainLine& line : gainLines)
        fieldOf(kind, line.field).setText("");
}

void Wnd_GuildDonate::onDonateNumChange(Donated kind) {
    const GuildPoints gains = ownGuild().donateInfo()[kind].gainsOf(typedAmount(kind));
    for (const GainLine& line : gainLines)
        GlobalFunction::setTextByKey(&fieldOf(kind, line.field), line.key, gains.*line.points);
}

/// The stock and the day's amounts change when the server's pushes bring them.
void Wnd_GuildDonate::onClickDonate(Donated kind) {
    // Catches a field that was emptied. The untouched placeholder is not empty and goes on as a
    // typed amount of 0.
    if (fieldOf(kind, "input_donate").text().empty())
        return showGuildTip(Locales::Get("qv_guild_donateinputdefault"));
    // This rounded amount is the one that is checked, sent and named in the thanks, whatever the
    // field shows.
    const std::int64_t amount = ownGuild().donateInfo()[kind].rounded(typedAmount(kind));
    if (const std::string refusal = whyNotDonate(kind, amount); !refusal.empty())
        return showGuildTip(refusal);

    wire::RceGuildOp request = guildRequest(OPT_DONATE);
    // The server gets the kind's own value, not the column number, which is one lower.
    request.mutable_donateinfo()->set_type(static_cast<int>(kind));
    request.mutable_donateinfo()->set_num(static_cast<int>(amount));
    const auto thank = [this, kind, amount](const wire::RseGuildOp&) {
        // This resets the input, so the tip below uses the captured amount instead of reading the
        // field again.
        updatePanel();
        const std::string given = GLOBAL::FormatNumber(static_cast<double>(amount));
        showGuildTip(Locales::Get(numbered("qv_guild_donate_suc", kind), positional(given)));
    };
    sendGuildRequest(request, {.owner = this, .onSuccess = thank});
}

TextField& Wnd_GuildDonate::fieldOf(Donated kind, const std::string& name) const {
    return field(numbered("item", kind) + "." + name);
}

std::int64_t Wnd_GuildDonate::typedAmount(Donated kind) const {
    return parseInteger(fieldOf(kind, "input_donate").text()).value_or(0);
}
