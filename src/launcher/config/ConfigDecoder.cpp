/*
 * Parses the configuration XML and sorts its rows into the members of `ConfigDecoder` by three
 * tables, for texts, switches and lists. The root's attributes are read first, then the rows of
 * `params`, `urls` and `assets` in that order. Later rows can therefore use the locale and storage
 * address that earlier ones set. The document itself is kept, because `getLanguage` searches it on
 * each call.
 */
#include "launcher/config/ConfigDecoder.h"

#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"
#include "platform/storage/Files.h"

using namespace platform;

namespace {

// Maps a row's name to the member it fills, so a new value needs only a member and a line here.
// The two names may differ: "neterror" fills `errorTip`.
template <class Value>
using Rows = std::map<std::string_view, Value ConfigDecoder::*>;

const Rows<std::string> textRows{
    {"name", &ConfigDecoder::name},
    {"platform", &ConfigDecoder::platform},
    {"version", &ConfigDecoder::version},
    {"locale", &ConfigDecoder::locale},
    {"lang", &ConfigDecoder::lang},
    {"fonts", &ConfigDecoder::fonts},
    {"game", &ConfigDecoder::game},
    {"neterror", &ConfigDecoder::errorTip},
    {"baseURL", &ConfigDecoder::baseURL},
    {"apiURL", &ConfigDecoder::apiURL},
    {"storageURL", &ConfigDecoder::storageURL},
    {"soundPathURL", &ConfigDecoder::soundPathURL},
    {"handbookPathURL", &ConfigDecoder::handbookPathURL},
    {"mapURL", &ConfigDecoder::mapURL},
    {"statsURL", &ConfigDecoder::statsURL},
};

const Rows<bool> switchRows{
    {"encrypt", &ConfigDecoder::gameEncryption},
    {"paymentEnabled", &ConfigDecoder::paymentEnabled},
    {"isPhp", &ConfigDecoder::isPhp},
    {"doubleConmmunication", &ConfigDecoder::doubleConmmunication},
};

const Rows<std::vector<std::string>> listRows{
    {"swf", &ConfigDecoder::assetUrls},
    {"png", &ConfigDecoder::pngUrls},
};

void dropUnlessPlain(std::string& name) {
    if (!Files::isPlainName(name) || contains(name, "/"))
        name.clear();
}

} // namespace

std::shared_ptr<ConfigDecoder> ConfigDecoder::decode(std::string_view xml) {
    pugi::xml_document document;
    // A text without a root element fails here too.
    if (!document.load_buffer(xml.data(), xml.size()))
        return nullptr;
    return std::make_shared<ConfigDecoder>(std::move(document));
}

ConfigDecoder::ConfigDecoder(pugi::xml_document document) : _data(std::move(document)) {
    const pugi::xml_node root = _data.document_element();
    name = root.attribute("name").value();
    platform = root.attribute("platform").value();
    version = root.attribute("version").value();
    for (const char* kind : {"params", "urls", "assets"})
        for (const pugi::xml_node block : root.children(kind))
            for (const pugi::xml_node row : block.children())
                readRow(row);
    // Checked after the rows, because a row called "name" or "version" replaces the root's
    // attribute. A version such as "1.2/3" becomes empty.
    dropUnlessPlain(name);
    dropUnlessPlain(version);
}

std::string ConfigDecoder::getLanguage(const std::string& key) const {
    std::string text = key;
    for (const pugi::xml_node row : _data.document_element().child("language").children("ln")) {
        // No early exit: if a key is listed twice, the last row wins.
        if (row.attribute("name").value() == key)
            text = row.attribute("value").value();
    }
    return text;
}

// A repeated text or switch replaces the earlier value, while a list grows. A row whose name is in
// none of the tables is skipped.
void ConfigDecoder::readRow(pugi::xml_node row) {
    const std::string_view rowName = row.attribute("name").value();
    const std::string value = row.attribute("value").value();
    if (const auto text = textRows.find(rowName); text != textRows.end()) {
        this->*text->second = withPlaceholdersFilled(value);
    } else if (const auto flag = switchRows.find(rowName); flag != switchRows.end()) {
        // Only the exact text "true" switches on; "1" or "TRUE" switches off.
        this->*flag->second = value == "true";
    } else if (const auto list = listRows.find(rowName); list != listRows.end()) {
        const std::string& address = (this->*list->second).emplace_back(withPlaceholdersFilled(value));
        // The key is the address with its placeholders filled, so look it up in that form. A
        // missing version counts as 0, and of two entries with the same address the later one sets
        // the version.
        versions[address] = wholePartInt(parseNumber(row.attribute("version").value()).value_or(0));
    }
}

std::string ConfigDecoder::withPlaceholdersFilled(std::string value) const {
    // With the locale "en", "lang/${locale}.xml" becomes "lang/en.xml". An empty locale removes
    // its placeholder, whereas an empty storage address leaves its own standing.
    value = replaceAll(value, "${locale}", locale);
    return storageURL.empty() ? value : replaceAll(value, "${storageURL}", storageURL);
}
