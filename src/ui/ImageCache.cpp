/*
 * Finds pictures by path and hands them to callbacks. A request is answered from memory at once,
 * or waits in a queue sorted by priority. A timer empties that queue: each picture is looked for
 * among the installed files, then among the stored copies, and is fetched over the network last.
 * One loader holds the queue, the count of running fetches and the pictures in memory for the
 * whole program.
 */
#include "ui/ImageCache.h"

#include "platform/display/Bitmap.h"
#include "platform/display/Sprite.h"
#include "platform/foundation/Log.h"
#include "platform/foundation/Strings.h"
#include "platform/network/Http.h"
#include "platform/network/Url.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"

#include <algorithm>
#include <deque>

using namespace platform;

namespace {

constexpr Duration startInterval = 100ms;
constexpr int concurrentLoadLimit = 20;
// Counts the first fetch too: the fifth failure gives the picture up.
constexpr int tryLimit = 5;
constexpr std::size_t MAX_CACHED = 50;
// The limit itself is excluded: 255 × 256 pixels are kept in memory, 256 × 256 are not.
constexpr int tooManyPixelsToKeep = 256 * 256;

struct Delivery {
    Owner owner;
    ImageCache::Callback callback;
};

/// A picture that has been asked for.
struct Loadable {
    // The path with its first blank turned into "_". Without the prefix, it identifies the picture
    // in the queue, in memory and among the stored copies.
    std::string key;
    std::string path; ///< as it was asked for
    std::string prefix;
    int priority;
    std::vector<Delivery> deliveries;
    int tries = 0;
};

class PictureLoader : public Tracked {
public:
    static PictureLoader& getInstance() {
        static PictureLoader loader;
        return loader;
    }

    void request(Loadable wanted) {
        if (const auto kept = std::ranges::find(_cache, wanted.key, &Kept::key); kept != _cache.end())
            return deliver(wanted, kept->image);
        // Whoever asks for a picture that still waits joins that entry, which keeps its place and
        // priority. A new request carries exactly one delivery, hence `front`.
        if (const auto waiting = std::ranges::find(_queue, wanted.key, &Loadable::key); waiting != _queue.end())
            return waiting->deliveries.push_back(std::move(wanted.deliveries.front()));
        _queue.push_back(std::move(wanted));
        // Stable, so that pictures of equal priority load in the order in which they were asked
        // for.
        std::ranges::stable_sort(_queue, {}, &Loadable::priority);
    }

private:
    struct Kept {
        std::string key;
        ImagePtr image;
    };

    PictureLoader() {
        _timer.every(startInterval, [this] { startWaiting(); });
    }

    void startWaiting() {
        // Installed and stored pictures are completed within `start` and never raise `_fetching`,
        // so one pass can serve many of them. Only network fetches count towards the limit.
        while (_fetching < concurrentLoadLimit && !_queue.empty()) {
            // Taken out of the queue before it starts, because completing it runs callbacks, and
            // these may request more pictures and reorder the queue.
            Loadable next = std::move(_queue.front());
            _queue.pop_front();
            start(std::move(next));
        }
    }

    void start(Loadable load) {
        // An installed file may be named with the "_" or with the blank.
        for (const std::string& name : {load.key, load.path})
            if (const ImagePtr installed = Image::installed(load.prefix + name))
                return complete(load, installed);
        if (const auto copy = Folders::readStored(load.key)) {
            if (const ImagePtr stored = Image::decode(*copy))
                return complete(load, stored);
            // A copy that cannot be decoded would fail again on each request, so it goes before
            // the picture is fetched anew.
            Folders::removeStored(load.key);
        }
        fetch(std::move(load));
    }

    void fetch(Loadable load) {
        ++_fetching;
        // Worked out before the call, since the lambda moves `load` away and C++ does not fix the
        // order in which arguments are evaluated.
        const std::string address = addressOf(load.prefix + load.key);
        Http::get(address, this, [this, load = std::move(load)](const Http::Result& result) mutable {
            --_fetching;
            const ImagePtr image = result.isOk() ? Image::decode(result.body) : nullptr;
            if (!image)
                return tryAgainOrGiveUp(std::move(load));
            Folders::writeBeside(load.key, result.body);
            complete(load, image);
        });
    }

    static std::string addressOf(const std::string& path) {
        // For a web address the path is encoded whole and gets its slashes back: "assets/x.png"
        // becomes "assets%2Fx.png" and then "assets/x.png" again. Any other base takes the path as
        // it is.
        const std::string base = ImageCache::address();
        return GameSystemData::addressOf(Url::isWeb(base) ? replaceAll(Url::encode(path), "%2F", "/") : path, base);
    }

    void tryAgainOrGiveUp(Loadable load) {
        // Goes to the very end, behind less urgent pictures too, until the next new request sorts
        // the queue.
        if (++load.tries < tryLimit)
            _queue.push_back(std::move(load));
        else
            warn("the picture " + load.key + " cannot be had");
    }

    void complete(const Loadable& load, const ImagePtr& image) {
        if (image->width() * image->height() < tooManyPixelsToKeep) {
            // The same key can be fetched twice at a time, as `request` joins only what still
            // waits. Erasing the earlier entry keeps one per key.
            std::erase_if(_cache, [&](const Kept& kept) { return kept.key == load.key; });
            // Entries come one at a time, so the size never passes the limit. The one stored first
            // goes, however recently it was used.
            if (_cache.size() == MAX_CACHED)
                _cache.pop_front();
            _cache.push_back({load.key, image});
        }
        deliver(load, image);
    }

    static void deliver(const Loadable& load, ImagePtr image) {
        // Each owner is checked just before its own callback, because an earlier callback may have
        // ended a later owner.
        for (const Delivery& delivery : load.deliveries)
            if (delivery.callback && delivery.owner.isAlive())
                guarded([&] { delivery.callback(image); });
    }

    std::deque<Loadable> _queue;
    int _fetching = 0;
    std::deque<Kept> _cache; ///< the oldest first
    Timer _timer;
};

} // namespace

void ImageCache::GetImageWithCallBack(const std::string& path, Owner owner, const Callback& callback, int priority,
                                      Prepend prepend) {
    std::string key = path;
    // Only the first blank changes: "a b c.png" becomes "a_b c.png".
    if (const auto blank = key.find(' '); blank != std::string::npos)
        key[blank] = '_';
    if (!Files::isPlainName(key))
        return warn("a picture's path must be a plain relative name");
    const std::string prefix = prepend == Prepend::Yes ? prependImagePath : "";
    PictureLoader::getInstance().request({key, path, prefix, priority, {{owner, callback}}});
}

void ImageCache::GetImageWithCallBack(const std::string& path, Sprite& container, int priority) {
    // The container is also the owner, so the reference is still valid whenever this runs. Its
    // width is measured on arrival: 100 units and a picture of 200 give a scale of 0.5, while an
    // empty container leaves the picture at full size.
    const auto addToContainer = [&container](const ImagePtr& image) {
        const double width = container.bounds().width;
        container.add<Bitmap>(image).setScale(width > 0 ? width / image->width() : 1);
    };
    GetImageWithCallBack(path, &container, addToContainer, priority);
}
