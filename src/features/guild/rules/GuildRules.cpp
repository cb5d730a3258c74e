#include "features/guild/rules/GuildRules.h"

#include "core/rules/CheckBanWords.h"
#include "platform/foundation/Strings.h"

using namespace platform;

std::string withoutWhiteSpace(std::string_view text) {
    std::u32string letters = toCodePoints(text);
    std::erase_if(letters, [](char32_t letter) {
        constexpr char32_t noBreakSpace = 0xa0, firstOfTheSpaces = 0x2000, lastOfTheSpaces = 0x200b, wideSpace = 0x3000;
        return letter <= ' ' || letter == noBreakSpace || letter == wideSpace ||
               (letter >= firstOfTheSpaces && letter <= lastOfTheSpaces);
    });
    return toUtf8(letters);
}

GuildError whyNotGuildName(std::string_view name) {
    if (name.empty())
        return GuildError::NameEmpty;
    if (utf16Length(name) > longestGuildName)
        return GuildError::NameTooLong;
    return CheckBanWords::isBad(name) ? GuildError::NameBanned : GuildError::None;
}

GuildPoints DonationTerms::gainsOf(std::int64_t amount) const {
    const auto at = [amount](std::int64_t rate) { return rate > 0 ? amount * kBaseNum / rate : 0; };
    return {at(rates.honor), at(rates.contribution), at(rates.guildHonor), at(rates.guildContribution)};
}

std::int64_t DonationTerms::rounded(std::int64_t amount) const {
    return gainsOf(amount).honor * rates.honor / kBaseNum;
}
