/*
 * Reads and makes zip archives in memory with libzip, whose handles are held by smart pointers.
 * Both directions open an archive over a source and collect bytes through `readUpTo`. Packing adds
 * the entries, closes the archive, which writes it into the source, and only then reads that
 * source back.
 */
#include "platform/storage/Zip.h"

#include <array>
#include <functional>
#include <memory>
#include <stdexcept>
#include <zip.h>

namespace platform {
namespace {

using Source = std::unique_ptr<zip_source_t, decltype(&zip_source_free)>;
using Archive = std::unique_ptr<zip_t, decltype(&zip_discard)>;
using File = std::unique_ptr<zip_file_t, decltype(&zip_fclose)>;

// The bytes are not copied, so they must outlive the source and any archive that reads from it.
Source sourceOf(std::string_view bytes) {
    return {zip_source_buffer_create(bytes.data(), bytes.size(), 0, nullptr), zip_source_free};
}

Archive open(const Source& source, int flags) {
    Archive archive(zip_open_from_source(source.get(), flags, nullptr), zip_discard);
    // The extra reference lets the caller's `Source` go, or be read later, independently of the
    // archive.
    if (archive)
        zip_source_keep(source.get()); // the archive has taken it for its own
    return archive;
}

/// Counts what really comes out: the sizes that an archive states may lie.
std::optional<std::string> readUpTo(std::size_t limit, auto readSome) {
    std::string bytes;
    std::array<char, 64 << 10> piece;
    while (const zip_int64_t count = readSome(piece.data(), piece.size())) {
        if (count < 0 || bytes.size() + count > limit)
            return std::nullopt;
        bytes.append(piece.data(), count);
    }
    return bytes;
}

void require(bool success) {
    if (!success)
        throw std::runtime_error("cannot make a zip archive of these entries");
}

} // namespace

std::optional<std::vector<Zip::Entry>> Zip::unpack(std::string_view bytes, std::size_t limit) {
    const Archive archive = bytes.empty() ? Archive(nullptr, zip_discard) : open(sourceOf(bytes), ZIP_RDONLY);
    if (!archive)
        return std::nullopt;

    std::vector<Entry> entries;
    for (zip_int64_t index = 0; index < zip_get_num_entries(archive.get(), 0); ++index) {
        const char* name = zip_get_name(archive.get(), index, 0);
        const File file(zip_fopen_index(archive.get(), index, 0), zip_fclose);
        auto content = name && file ? readUpTo(limit, std::bind_front(zip_fread, file.get())) : std::nullopt;
        if (!content)
            return std::nullopt;
        // The limit is for the sum: with 10 bytes allowed, a first entry of 6 leaves 4 for the
        // others.
        limit -= content->size();
        entries.push_back({name, std::move(*content)});
    }
    return entries;
}

std::string Zip::pack(const std::vector<Entry>& entries) {
    const Source packed = sourceOf({});
    Archive archive = open(packed, ZIP_TRUNCATE);
    // libzip writes no archive at all when there are no entries.
    require(archive && !entries.empty());
    for (const Entry& entry : entries) {
        Source content = sourceOf(entry.content);
        // A name that is already in the archive makes this fail. The content is read only at
        // `zip_close`, so `entries` must stay unchanged until then.
        require(zip_file_add(archive.get(), entry.name.c_str(), content.get(), ZIP_FL_ENC_UTF_8) >= 0);
        content.release(); // libzip frees what it was given, but only after a success
    }
    require(zip_close(archive.get()) == 0);
    // A successful close has freed the archive, and discarding it again would free it twice. After
    // a failed close it is still ours to discard.
    archive.release();

    require(zip_source_open(packed.get()) == 0);
    return readUpTo(std::string::npos, std::bind_front(zip_source_read, packed.get())).value();
}

} // namespace platform
