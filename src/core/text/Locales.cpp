/*
 * Fetches the language pack and answers requests for its texts. Setup downloads the pack, install
 * sorts its JSON into named sections, and lookups go through findSection and stored. Depending on
 * the method, the text then passes through replaceBetween, which puts values or other texts in
 * place of "#name#" and characters in place of entities such as "&eacute;". Until a pack is
 * installed, Get and getTranslation have no text to give and show the key in brackets. The pack
 * and the set of reported keys are shared by the whole program.
 */
#include "core/text/Locales.h"

#include "core/GameSystemData.h"
#include "platform/foundation/Json.h"
#include "platform/foundation/Log.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"
#include "platform/layout/Layouts.h"
#include "platform/network/Http.h"
#include "platform/text/Markup.h"

#include <unordered_map>
#include <unordered_set>

using namespace platform;

namespace {

constexpr Duration retryPause = 5s;

using Section = std::unordered_map<std::string, std::string>;
/// Sections by name, subsections as "feed/level".
std::optional<std::unordered_map<std::string, Section>> _keys;

// Tries again five seconds after each failure, so the callback runs once, when a pack is
// installed. Address and callback are captured by value because they are needed after this call
// has returned.
void fetchPack(const std::string& address, std::function<void()> callback) {
    Http::get(address, Owner::none(), [address, callback](const Http::Result& result) {
        if (!result.isOk() || !Locales::install(result.body))
            Clock::after(retryPause, Owner::none(), [address, callback] { fetchPack(address, callback); });
        else if (callback)
            callback();
    });
}

void addSection(const std::string& name, const nlohmann::json& members) {
    // Stays valid while subsections are added below, as an unordered_map never moves its elements.
    Section& section = (*_keys)[name];
    // A "level" object inside "feed" becomes the section "feed/level"; values that are neither
    // text nor object are skipped.
    for (const auto& [key, value] : members.items()) {
        if (value.is_string())
            section[key] = value;
        else if (value.is_object())
            addSection(name + "/" + key, value);
    }
}

const Section* findSection(std::string_view section, std::string_view subsection = {}) {
    if (!_keys)
        return nullptr;
    std::string name(section);
    if (!subsection.empty())
        name.append("/").append(subsection);
    const auto found = _keys->find(name);
    return found == _keys->end() ? nullptr : &found->second;
}

std::string inBrackets(std::string_view key, std::string_view note = {}) {
    return Locales::CleanDiacritics("[" + std::string(key) + "]" + std::string(note));
}

/// Once for each key, since many texts are asked for anew every second.
void warnOfMissing(std::string_view key) {
    static std::unordered_set<std::string> known;
    if (known.emplace(key).second)
        warn("the language pack has no text for \"" + std::string(key) + "\"");
}

// The warning comes once for each key, the call of _logFunction every time.
void reportMissing(std::string_view key) {
    warnOfMissing(key);
    if (Locales::_logFunction)
        Locales::_logFunction("err", "missing key: " + std::string(key));
}

/// Two lower-case words and any number of single letters, joined by underscores: "game_name", "unit_name_a".
bool isTokenName(std::string_view name) {
    if (name.find_first_not_of("abcdefghijklmnopqrstuvwxyz_") != name.npos)
        return false;
    const std::vector<std::string> words = split(name, "_");
    if (words.size() < 2 || words[0].empty() || words[1].empty())
        return false;
    return std::all_of(words.begin() + 2, words.end(), [](const std::string& word) { return word.size() == 1; });
}

/// Replaces each stretch from `open` to `close`, both included, for which `meaning` has a text.
std::string replaceBetween(std::string_view text, char open, char close, const auto& meaning) {
    std::string result;
    // Where there is no replacement, just the opening sign is passed over, so the closing one can
    // open the next stretch: in "# of #game_name#" the second sign first closes " of " and then
    // opens "game_name". A replacement goes straight to the result and is not searched again.
    for (std::size_t begin = text.find(open); begin != text.npos; begin = text.find(open)) {
        const std::size_t end = text.find(close, begin + 1);
        if (end == text.npos)
            break;
        const std::optional<std::string> replacement = meaning(text.substr(begin + 1, end - begin - 1));
        result.append(text.substr(0, replacement ? begin : begin + 1)).append(replacement.value_or(""));
        text.remove_prefix(replacement ? end + 1 : begin + 1);
    }
    return result.append(text);
}

/// A token for which "core" has no text stays as it is.
std::optional<std::string> meaningOfToken(std::string_view name) {
    const std::string text = isTokenName(name) ? Locales::getStringC("#" + std::string(name) + "#") : std::string();
    return text.empty() ? std::nullopt : std::optional(text);
}

/// Each value once, where its name stands first. No value is searched for the names of others.
std::string fill(std::string_view text, TextValues values) {
    // The list of values is a copy, from which each used entry is taken: "#n#/#n#" with two values
    // named n, 1 and 2, gives "1/2". Entities are replaced last, so those inside the values are
    // turned as well.
    return Locales::CleanDiacritics(replaceBetween(text, '#', '#', [&](std::string_view name) {
        const auto value = std::ranges::find(values, name, &Placeholder::name);
        if (value == values.end())
            return meaningOfToken(name);
        // Copied before the erase, which destroys the entry.
        const std::optional filled = value->value.text;
        values.erase(value);
        return filled;
    }));
}

// There is no entry for "amp", "lt" or "gt", so escaped markup stays escaped.
std::optional<std::string> characterOfEntity(std::string_view name) {
    static const std::unordered_map<std::string_view, const char*> characters{
        {"iexcl", "¡"},  {"iquest", "¿"}, {"quot", "\""},  {"ldquo", "\""}, {"rdquo", "\""}, {"aelig", "æ"},
        {"szlig", "ß"},  {"aacute", "á"}, {"Aacute", "Á"}, {"agrave", "à"}, {"Agrave", "À"}, {"acirc", "â"},
        {"Acirc", "Â"},  {"aring", "å"},  {"Aring", "Å"},  {"atilde", "ã"}, {"Atilde", "Ã"}, {"auml", "ä"},
        {"Auml", "Ä"},   {"ccedil", "ç"}, {"Ccedil", "Ç"}, {"eacute", "é"}, {"Eacute", "É"}, {"egrave", "è"},
        {"Egrave", "È"}, {"ecirc", "ê"},  {"Ecirc", "Ê"},  {"euml", "ë"},   {"Euml", "Ë"},   {"iacute", "í"},
        {"Iacute", "Í"}, {"igrave", "ì"}, {"Igrave", "Ì"}, {"icirc", "î"},  {"Icirc", "Î"},  {"iuml", "ï"},
        {"Iuml", "Ï"},   {"ntilde", "ñ"}, {"Ntilde", "Ñ"}, {"oacute", "ó"}, {"Oacute", "Ó"}, {"ograve", "ò"},
        {"Ograve", "Ò"}, {"ocirc", "ô"},  {"Ocirc", "Ô"},  {"oslash", "ø"}, {"Oslash", "Ø"}, {"otilde", "õ"},
        {"Otilde", "Õ"}, {"ouml", "ö"},   {"Ouml", "Ö"},   {"uacute", "ú"}, {"Uacute", "Ú"}, {"ugrave", "ù"},
        {"Ugrave", "Ù"}, {"ucirc", "û"},  {"Ucirc", "Û"},  {"uuml", "ü"},   {"Uuml", "Ü"},   {"yuml", "ÿ"},
        {"Yuml", "Ÿ"}};
    const auto found = characters.find(name);
    return found == characters.end() ? std::nullopt : std::optional<std::string>(found->second);
}

} // namespace

// Only the first call fetches. A later one runs its callback at once, even while the download is
// still under way.
void Locales::Setup(std::function<void()> callback) {
    if (!std::exchange(_setup, true))
        fetchPack(GameSystemData::assetURL + lang, std::move(callback));
    else if (callback)
        callback();
}

bool Locales::install(std::string_view json) {
    const auto pack = nlohmann::json::parse(json, nullptr, /*allow_exceptions=*/false);
    // Unreadable JSON gives a value that is no object, so a bad answer leaves the present pack in
    // place.
    if (!pack.is_object())
        return false;
    // Replaces the former pack as a whole; no text of it survives.
    _keys.emplace();
    for (const auto& [name, members] : pack.items())
        if (members.is_object())
            addSection(name, members);
    Layouts::setCaptions([](const std::string& key) { return Get(key); });
    return true;
}

bool Locales::isLoaded() {
    return _keys.has_value();
}

// Looks in "core" first, then in "game". A key that neither has gives an empty text and a warning,
// not the key.
std::string Locales::Get(std::string_view key) {
    if (const std::string text = getStringC(key); !text.empty())
        return CleanDiacritics(text);
    if (!findSection("core") || !findSection("game"))
        return inBrackets(key);
    const std::string text = getStringB(key);
    if (text.empty())
        warnOfMissing(key);
    return CleanDiacritics(text);
}

// Searches "game" alone, and a missing key comes back as the text itself.
std::string Locales::Get(std::string_view key, const TextValues& values) {
    if (!findSection("game"))
        return inBrackets(key);
    if (std::string text = stored(key, "game"); !text.empty())
        return fill(text, values);
    reportMissing(key);
    return std::string(key);
}

// An unknown section gives the key in brackets with a note, a missing key an empty text.
std::string Locales::getTranslation(std::string_view key, std::string_view section, std::string_view subsection) {
    if (!findSection(section, subsection))
        return inBrackets(key, "语言包键值错误");
    std::string text = stored(key, section, subsection);
    if (text.empty())
        reportMissing(key);
    return text;
}

std::string Locales::getTranslation(std::string_view key, std::string_view section, std::string_view subsection,
                                    const TextValues& values) {
    return fill(getTranslation(key, section, subsection), values);
}

std::string Locales::joint(std::string_view sign) {
    const std::string written = stored(sign, "joints");
    return written.empty() ? std::string(sign) : written;
}

// With no joint stored for " x", "Tank" and 1200 give "Tank x1,200".
std::string Locales::counted(std::string_view name, std::int64_t count) {
    return std::string(name) + joint(" x") + groupDigits(std::to_string(count));
}

std::string Locales::CleanDiacritics(std::string_view text) {
    return replaceBetween(text, '&', ';', characterOfEntity);
}

std::string Locales::getStringB(std::string_view key) {
    return replaceBetween(stored(key, "game"), '#', '#', meaningOfToken);
}

// An empty result stands for a missing section, a missing key or an empty text alike; callers
// cannot tell them apart by it.
std::string Locales::stored(std::string_view key, std::string_view section, std::string_view subsection) {
    const Section* texts = findSection(section, subsection);
    if (!texts)
        return {};
    const auto found = texts->find(std::string(key));
    return found == texts->end() ? std::string() : found->second;
}

TextValue::TextValue(double number) : text(groupDigits(toText(number))) {}

// The order matters: "#" goes before the quotation mark, or the one in "&#34;" would be replaced
// too, and escapeMarkup comes before both, or it would escape their "&".
std::string PlayerName::asMarkup() const {
    // These two by number: the pack's own passes would take "#" for a placeholder, and turn "&quot;" back.
    return replaceAll(replaceAll(escapeMarkup(name), "#", "&#35;"), "&quot;", "&#34;");
}
