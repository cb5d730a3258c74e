#pragma once

#include "platform/foundation/Lifetime.h"

#include <optional>
#include <pugixml.hpp>
#include <string>
#include <vector>

class IPlatform;

/// A pack of credits that real money buys.
struct TopUpItem {
    std::string productName;
    std::string salePrice; ///< in the edition's currency
    std::string itemId;    ///< what the store calls it
    bool discount = false; ///< it gives extra credits
    int flag = 0;
    std::string line1; ///< the credits
    std::string line2; ///< the extra credits
    std::string line3; ///< the key of its single-top-up reward; "0" or empty for none
    std::string platName;
};

/// In the order on the screen.
using TopUpCatalogue = std::vector<TopUpItem>;

/// Fetches an edition's top-up catalogue, once in a run.
class ItemsXmlLoaderProxy : public platform::Tracked {
public:
    static TopUpCatalogue decodeItemsXml(const pugi::xml_document& document);

    /// Reports the catalogue on the edition object: at once if it is held, else when it has come. A fetch that fails
    /// reports nothing.
    void startLoad(IPlatform& edition, const std::string& address);

    std::optional<pugi::xml_document> itemsXml;
};
