/*
 * Builds one file in memory from a plan of paths, either its numbered parts or the file as a
 * whole. Each step takes its piece from storage if it is there and otherwise from the web, appends
 * it, and sets a timer for the next step, until the plan is used up. One timer repeats a step that
 * has gone quiet, another ends the whole attempt. The source must be set before the start.
 */
#include "outer/PlimskLoad.h"

#include "launcher/rules/ModuleFiles.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"

using namespace platform;

namespace {

constexpr Duration pauseBetweenSteps = 200ms;
constexpr Duration stallTime = 20s;
constexpr Duration longestDownload = 1800s;
/// More would not fit into the longest download even if they all came at once.
constexpr int mostParts = longestDownload / pauseBetweenSteps;

bool isStored(const std::string& path) {
    return Files::hasContent(Folders::storage() / path);
}

std::vector<std::string> partsOf(const PlimskLoad::Source& source) {
    std::vector<std::string> paths;
    // The cap is 1800 s / 200 ms = 9000 parts, whatever number the source gives.
    for (int number = 0; number < std::min(source.parts, mostParts); ++number)
        paths.push_back(ModuleFiles::part(source.path, number));
    return paths;
}

} // namespace

PlimskLoad::PlimskLoad() {
    _loader.addEventListener(BulkLoader::progress, this, &PlimskLoad::onWebProgress);
    _loader.addEventListener(BulkLoader::entryLoaded, this, &PlimskLoad::onWebItem);
}

void PlimskLoad::startLoad() {
    clear();
    // Once the whole file is stored, the plan is that single path, even for a source with parts.
    _plan = _source.parts > 0 && !isStored(_source.path) ? partsOf(_source) : std::vector{_source.path};
    _overallCap.once(longestDownload, [this] { giveUp(); });
    runStep();
}

void PlimskLoad::clear() {
    stop();
    _plan.clear();
    _step = 0;
    // Swapping with a temporary gives the memory back, which a string's own clear() need not do.
    std::string().swap(_bytes);
    _complete = false;
}

void PlimskLoad::discard() {
    clear();
    Folders::removeStored(_source.path);
    removeStoredParts();
}

// ---- Step by step ----

void PlimskLoad::runStep() {
    if (_step == _plan.size())
        return finish();
    restartStallTimer();
    const std::string& path = _plan[_step];
    if (const auto stored = Folders::readStored(path); stored && !stored->empty())
        return takePiece(*stored);
    _loader.add(path, _source.webPrefix + path);
    _loader.start();
}

void PlimskLoad::onWebProgress(const ValueEvent<Http::Progress>& arrived) {
    restartStallTimer();
    report(PlimskProgressEvent::PROGRESS, arrived.value.loaded);
}

void PlimskLoad::onWebItem() {
    // Copied out before the loader is cleared, because the piece is still needed for storing and
    // appending.
    const std::string piece = *_loader.content(_plan[_step]);
    _loader.clear();
    restartStallTimer();
    Folders::writeStored(_plan[_step], piece);
    takePiece(piece);
}

void PlimskLoad::takePiece(const std::string& piece) {
    // Tested before appending, so the bytes in memory never pass the limit. The stored parts go as
    // well, or the next start would add up the same ones again.
    if (_bytes.size() + piece.size() > _source.mostBytes) {
        discard();
        return report(PlimskProgressEvent::NETERROR);
    }
    _bytes += piece;
    ++_step;
    _nextStep.once(pauseBetweenSteps, [this] { runStep(); });
    report(PlimskProgressEvent::PROGRESS);
}

void PlimskLoad::finish() {
    stop();
    _complete = true;
    // The parts go only when the whole file is in storage. If writing it fails, they remain for
    // the next start, and the bytes in memory still count as complete.
    if (isStored(_source.path) || Folders::writeStored(_source.path, _bytes))
        removeStoredParts();
    report(PlimskProgressEvent::COMPLETE);
}

// ---- When nothing comes ----

/// A fetch that fails makes no progress either, and so ends here too.
void PlimskLoad::restartStallTimer() {
    _stallTimer.once(stallTime, [this] { onStall(); });
}

void PlimskLoad::onStall() {
    // Only takePiece moves the step on, so this asks for the same piece again.
    runStep();
    report(PlimskProgressEvent::NETERROR);
}

void PlimskLoad::giveUp() {
    stop();
    report(PlimskProgressEvent::NETERROR);
}

void PlimskLoad::stop() {
    _nextStep.stop();
    _stallTimer.stop();
    _overallCap.stop();
    _loader.clear();
}

void PlimskLoad::removeStoredParts() const {
    for (const std::string& path : partsOf(_source))
        Folders::removeStored(path);
}

void PlimskLoad::report(PlimskProgressEvent::Type type, std::int64_t bytesUnderWay) {
    // Finished pieces plus what has come of the current one: 3000 bytes held and 200 under way are
    // told as 3200.
    dispatchEvent(type, {std::ssize(_bytes) + bytesUnderWay, _source.totalBytes});
}
