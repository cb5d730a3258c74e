/*
 * Cleans and judges the names of guilds, and reckons what a donation earns. A typed name goes
 * through `withoutWhiteSpace` first and then through `whyNotGuildName`, which expects it cleaned.
 */
#include "features/guild/rules/GuildRules.h"

#include "core/rules/CheckBanWords.h"
#include "platform/foundation/Strings.h"

using namespace platform;

std::string withoutWhiteSpace(std::string_view text) {
    constexpr std::pair<char32_t, char32_t> whiteSpace[] = {
        {0, ' '},         {0x85, 0x85},     {0xa0, 0xa0},     {0x1680, 0x1680}, {0x2000, 0x200b},
        {0x2028, 0x2029}, {0x202f, 0x202f}, {0x205f, 0x2060}, {0x3000, 0x3000}, {0xfeff, 0xfeff}};
    std::u32string letters = toCodePoints(text);
    // Strikes white space inside the text too, so "a b" becomes "ab", and a text of blanks alone
    // becomes empty.
    std::erase_if(letters, [&](char32_t letter) {
        return std::ranges::any_of(whiteSpace,
                                   [&](const auto& range) { return letter >= range.first && letter <= range.second; });
    });
    return toUtf8(letters);
}

GuildError whyNotGuildName(std::string_view name) {
    if (name.empty())
        return GuildError::NameEmpty;
    // Counts UTF-16 units, so a letter beyond the basic plane takes two of the six.
    if (utf16Length(name) > longestGuildName)
        return GuildError::NameTooLong;
    return CheckBanWords::isBad(name) ? GuildError::NameBanned : GuildError::None;
}

GuildPoints DonationTerms::gainsOf(std::int64_t amount) const {
    const auto at = [amount](std::int64_t rate) { return rate > 0 ? amount * kBaseNum / rate : 0; };
    return {at(rates.honor), at(rates.contribution), at(rates.guildHonor), at(rates.guildContribution)};
}

// At a rate of 1000, 1234 earns 1234 * 100 / 1000 = 123 honour, which is worth 123 * 1000 / 100 =
// 1230. A rate of 0 gives 0.
std::int64_t DonationTerms::rounded(std::int64_t amount) const {
    return gainsOf(amount).honor * rates.honor / kBaseNum;
}
