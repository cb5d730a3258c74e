#pragma once

#include <map>
#include <memory>
#include <pugixml.hpp>
#include <string>
#include <vector>

/// The configuration XML, read into named values. A text that the document does not give is empty.
class ConfigDecoder {
public:
    /// Null if the text is not well-formed XML.
    static std::shared_ptr<ConfigDecoder> decode(std::string_view xml);

    explicit ConfigDecoder(pugi::xml_document document);

    std::string caption() const { return name + " " + platform + " " + version; }
    /// A text of the document's `language` block, for use before the language pack is there; else the key itself.
    std::string getLanguage(const std::string& key) const;

    /// `name` names the version record and `version` goes into paths: one that is not a plain name counts as missing.
    std::string name, platform, version;
    std::string locale, lang, fonts, game, errorTip;
    std::string baseURL, apiURL, storageURL, soundPathURL, handbookPathURL, mapURL, statsURL;
    bool gameEncryption = false;
    bool paymentEnabled = false;
    bool isPhp = false;
    bool doubleConmmunication = false;

    std::vector<std::string> assetUrls;
    std::vector<std::string> pngUrls;
    std::map<std::string, int> versions; ///< of the entries of both lists

    pugi::xml_document _data;

private:
    void readRow(pugi::xml_node row);
    std::string withPlaceholdersFilled(std::string value) const;
};
