#include "launcher/config/ConfigRequest.h"

#include "core/GameSystemData.h"
#include "launcher/config/ConfigDecoder.h"
#include "platform/network/Http.h"
#include "platform/network/Url.h"

using namespace platform;

void ConfigRequest::start(const std::string& name, Handler handler) {
    _pauses.reset();
    _url = Url::isWeb(name) ? name : GameSystemData::assetURL + name;
    _handler = std::move(handler);
    fetch();
}

void ConfigRequest::fetch() {
    Http::send({.url = _url, .caches = Http::Caches::Bypass}, this, [this](const Http::Result& result) {
        if (!_handler)
            return; // another try was quicker
        const auto configuration = result.isOk() ? ConfigDecoder::decode(result.body) : nullptr;
        // The page that a hotel's network shows in its place may be well-formed too.
        if (configuration && !configuration->lang.empty())
            std::exchange(_handler, {})(configuration);
        else
            _pauses.retry([this] { fetch(); });
    });
}
