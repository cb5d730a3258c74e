/*
 * Answers from the stored copy or fetches from the web, and reports by event. While it loads, the
 * loader is listed in `PQCacheLoadConst`, so that a new version index can stop it.
 */
#include "launcher/cache/PQLoader.h"

#include "launcher/cache/PQCacheLoadConst.h"

using namespace platform;
using enum PQLoadStats;

void PQLoader::startLoad(std::string address) {
    // Drops the answer of a request still under way.
    clear();
    _state = Stats_Loading;
    PQCacheLoadConst::addLoader(*this);
    _fileUrl = std::move(address);
    _version = PQCacheLoadConst::getHashCode(_fileUrl);

    auto stored = _version ? PQCacheLoadConst::readFileFromCache(_fileUrl, *_version) : std::nullopt;
    if (!stored)
        return fetch();
    // The state is settled before the event, since a listener may call `startLoad` again.
    end(Stats_LoadComplete);
    dispatchEvent(PQCacheLaoderEvent::COMPLETE, ValueEvent(std::move(*stored)));
}

void PQLoader::clear() {
    _state = Stats_UnStart;
    _failures = 0;
    _request.endLifetime();
}

void PQLoader::forceStop() {
    if (_state != Stats_Loading)
        return;
    clear();
    dispatchEvent(PQCacheLaoderEvent::FORCESTOP);
}

void PQLoader::fetch() {
    Http::get(_fileUrl, &_request, std::bind_front(&PQLoader::onResult, this));
}

void PQLoader::onResult(const Http::Result& result) {
    constexpr int tries = 3;
    if (!result.isOk()) {
        // The first two failures fetch again at once; the third gives up.
        if (++_failures < tries)
            return fetch();
        end(Stats_LoadFail);
        dispatchEvent(PQCacheLaoderEvent::NETERROR);
        return;
    }

    end(Stats_LoadComplete);
    if (_version) {
        // Must come before saving: a damaged copy of the same version has the same file name, and
        // deleting afterwards would remove the new one.
        PQCacheLoadConst::deleteOldFile(_fileUrl);
        PQCacheLoadConst::saveFileToLocal(_fileUrl, *_version, result.body);
    }
    dispatchEvent(PQCacheLaoderEvent::COMPLETE, ValueEvent(result.body));
}

void PQLoader::end(PQLoadStats state) {
    _state = state;
    PQCacheLoadConst::removeLoader(*this);
}
