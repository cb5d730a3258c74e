/*
 * Turns an XML list of products into the top-up catalogue and dispatches it on the edition object.
 * The first document that parses is kept in itemsXml, and later loads decode it again without a
 * request. A failed fetch or parse leaves it empty, so the next load tries again.
 */
#include "launcher/edition/ItemsXmlLoaderProxy.h"

#include "core/rules/Values.h"
#include "core/tables/XMLParser.h"
#include "launcher/edition/IPlatform.h"
#include "platform/network/Http.h"

using namespace platform;

TopUpCatalogue ItemsXmlLoaderProxy::decodeItemsXml(const pugi::xml_document& document) {
    const pugi::xml_node root = document.document_element();
    TopUpCatalogue catalogue;
    for (const pugi::xml_node item : root.children("item")) {
        // An attribute that is absent reads as an empty string, so an incomplete item still gets
        // its place in the list.
        const auto text = [item](const char* name) { return item.attribute(name).value(); };
        catalogue.push_back({
            .productName = text("productName"),
            .salePrice = text("salePrice"),
            .itemId = text("itemId"),
            .discount = toInt32(toNumber(text("discount"))) == 1,
            .flag = toInt32(toNumber(text("flag"))),
            .line1 = text("line1"),
            .line2 = text("line2"),
            .line3 = text("line3"),
            .platName = root.attribute("platName").value(),
        });
    }
    return catalogue;
}

// The edition is held by reference and must still exist when the reply comes.
void ItemsXmlLoaderProxy::startLoad(IPlatform& edition, const std::string& address) {
    const auto report = [this, &edition] {
        edition.dispatchEvent(PlatformEvent::getItemDetailComplete, ValueEvent(decodeItemsXml(*itemsXml)));
    };
    if (itemsXml)
        return report();
    Http::send({.url = address, .caches = Http::Caches::Bypass}, this, [this, report](const Http::Result& result) {
        auto document = result.isOk() ? XMLParser::parse(result.body) : std::nullopt;
        if (!document)
            return;
        itemsXml = std::move(document);
        report();
    });
}
