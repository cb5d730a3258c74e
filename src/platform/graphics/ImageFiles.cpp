/*
 * Decodes PNG and JPEG files to pixels multiplied by alpha, reads just a picture's size, and
 * encodes images as either format. `readImage` chooses the codec by the first bytes, and without a
 * vector for the pixels it stops after the head. An installed image starts with its size alone;
 * `allPixels` decodes the whole file on first use. A further check unpacks a PNG's row data to see
 * whether it stays within a limit.
 */
#include "platform/graphics/ImageFiles.h"

#include "platform/foundation/Log.h"
#include "platform/graphics/Image.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"

#include <bit>
#include <csetjmp>
#include <cstdio>
#include <cstdlib>
#include <fstream>

#include <jpeglib.h>

#include <jerror.h>
#include <png.h>
#include <zlib.h>

namespace platform {
namespace {

static_assert(std::endian::native == std::endian::little, "the codecs are told that a pixel's bytes are B, G, R, A");

bool isAcceptableSize(std::uint64_t width, std::uint64_t height) {
    return width <= Image::longestSide && height <= Image::longestSide && width * height <= 8192 * 8192;
}

void multiplyByAlpha(std::span<Pixel> pixels) {
    for (Pixel *pixel = pixels.data(), *end = pixel + pixels.size(); pixel != end; ++pixel) {
        const Pixel alpha = *pixel >> 24;
        if (alpha == 0xff)
            continue;
        // Alpha 0 gives 0 whatever the colour was. Otherwise adding 127 rounds to the nearest: 200
        // at alpha 128 becomes 100.
        Pixel result = alpha << 24;
        for (int shift = 0; shift < 24 && alpha != 0; shift += 8)
            result |= ((*pixel >> shift & 0xff) * alpha + 127) / 255 << shift;
        *pixel = result;
    }
}

struct Extent {
    int width;
    int height;

    bool operator==(const Extent&) const = default;
};

// Both give nothing for a damaged file. Without `pixels` only its head is read.

std::optional<Extent> readPng(std::string_view file, std::vector<Pixel>* pixels) {
    png_image png{.version = PNG_IMAGE_VERSION};
    const std::unique_ptr<png_image, decltype(&png_image_free)> release(&png, png_image_free);
    // The size is checked before memory is taken for the pixels.
    if (!png_image_begin_read_from_memory(&png, file.data(), file.size()) || !isAcceptableSize(png.width, png.height))
        return std::nullopt;

    if (pixels) {
        png.format = PNG_FORMAT_BGRA;
        // Samples of 16 bits that carry no gamma are taken as sRGB rather than as linear.
        png.flags |= PNG_IMAGE_FLAG_16BIT_sRGB;
        pixels->resize(std::size_t(png.width) * png.height);
        if (!png_image_finish_read(&png, nullptr, pixels->data(), 0, nullptr))
            return std::nullopt;
        multiplyByAlpha(*pixels);
    }
    return Extent{int(png.width), int(png.height)};
}

/// libjpeg reports a failure by a call that must not return, and a file that ends early only as a warning.
struct JpegErrors : jpeg_error_mgr {
    JpegErrors() {
        // This fills in all the handlers, so it has to come before the two replacements. Warnings
        // other than an early end are passed over, and decoding goes on.
        jpeg_std_error(this);
        error_exit = [](j_common_ptr codec) { std::longjmp(static_cast<JpegErrors*>(codec->err)->escape, 1); };
        emit_message = [](j_common_ptr codec, int) {
            if (codec->err->msg_code == JWRN_JPEG_EOF)
                codec->err->error_exit(codec);
        };
    }

    /// Runs `steps`, which must hold nothing that has a destructor while they call the library.
    template <class Steps>
    bool attempt(const Steps& steps) {
        // `setjmp` returns 0 at first and 1 after a jump from `error_exit`. The jump is valid only
        // while this call lasts, so library calls that can fail belong inside `steps`.
        if (setjmp(escape))
            return false;
        steps();
        return true;
    }

    std::jmp_buf escape;
};

std::optional<Extent> readJpeg(std::string_view file, std::vector<Pixel>* pixels) {
    JpegErrors errors;
    // `err` must be there before the codec is created, as that step can fail too. The rest is
    // zero, so the destroy call then finds nothing to release.
    jpeg_decompress_struct jpeg{.err = &errors};
    const std::unique_ptr<jpeg_decompress_struct, decltype(&jpeg_destroy_decompress)> release(&jpeg,
                                                                                              jpeg_destroy_decompress);
    const bool hasHead = errors.attempt([&] {
        jpeg_create_decompress(&jpeg);
        jpeg_mem_src(&jpeg, reinterpret_cast<const unsigned char*>(file.data()), file.size());
        jpeg_read_header(&jpeg, TRUE);
    });
    if (!hasHead || !isAcceptableSize(jpeg.image_width, jpeg.image_height))
        return std::nullopt;

    const Extent extent{int(jpeg.image_width), int(jpeg.image_height)};
    if (!pixels)
        return extent;
    // Memory is taken between the two attempts, because a jump out of `steps` runs no destructors.
    pixels->resize(std::size_t(extent.width) * extent.height);
    const bool isWhole = errors.attempt([&] {
        // Reading the head sets a default format, so this one is chosen after it and before
        // decompression starts. The codec fills alpha with 255, so nothing has to be multiplied.
        jpeg.out_color_space = JCS_EXT_BGRA;
        jpeg_start_decompress(&jpeg);
        while (jpeg.output_scanline < jpeg.output_height) {
            auto* row = reinterpret_cast<JSAMPROW>(pixels->data() + jpeg.output_scanline * jpeg.output_width);
            jpeg_read_scanlines(&jpeg, &row, 1);
        }
    });
    return isWhole ? std::optional(extent) : std::nullopt;
}

std::optional<Extent> readImage(std::string_view file, std::vector<Pixel>* pixels) {
    if (file.starts_with("\x89PNG"))
        return readPng(file, pixels);
    if (file.starts_with("\xff\xd8"))
        return readJpeg(file, pixels);
    return std::nullopt;
}

/// Enough of the file to tell its size.
std::string headOfInstalled(std::string_view name) {
    std::string head(4096, '\0');
    std::ifstream file;
    // For any other name the stream stays closed, the read gives 0 bytes and the head is empty,
    // which `readImage` takes for no picture.
    if (Files::isPlainName(name))
        file.open(Folders::application() / name, std::ios::binary);
    file.read(head.data(), std::ssize(head));
    head.resize(file.gcount());
    return head;
}

} // namespace

std::optional<Size> sizeOfPicture(std::string_view file) {
    const std::optional<Extent> extent = readImage(file, nullptr);
    return extent ? std::optional(Size{double(extent->width), double(extent->height)}) : std::nullopt;
}

bool unpacksWithin(std::string_view png, std::size_t most) {
    constexpr std::size_t signature = 8, lengthAndType = 8, checksum = 4;
    constexpr std::string_view packedNotes[] = {"zTXt", "iTXt", "iCCP"}; // no picture needs them
    if (!png.starts_with("\x89PNG"))
        return false;
    // One byte more than allowed, so that an excess shows: with a limit of 1000, larger data stops
    // at 1001, and `total_out` is above the limit.
    std::string rows(most + 1, '\0');
    z_stream unpacking{.next_out = reinterpret_cast<Bytef*>(rows.data()), .avail_out = uInt(rows.size())};
    if (inflateInit(&unpacking) != Z_OK)
        return false;
    const std::unique_ptr<z_stream, decltype(&inflateEnd)> release(&unpacking, inflateEnd);
    // Each turn takes one chunk; one with 13 bytes of data moves on by 8 + 13 + 4 = 25. The IDAT
    // chunks together form a single stream, so `unpacking` carries on from one to the next.
    for (png.remove_prefix(signature); png.size() >= lengthAndType + checksum;) {
        const std::size_t length = png_get_uint_32(reinterpret_cast<png_const_bytep>(png.data()));
        const std::string_view type = png.substr(4, 4), data = png.substr(lengthAndType).substr(0, length);
        // These may hold packed data of their own, which `total_out` would miss.
        if (std::ranges::count(packedNotes, type) > 0)
            return false;
        if (type == "IDAT") {
            unpacking.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(data.data()));
            unpacking.avail_in = uInt(data.size());
            inflate(&unpacking, Z_NO_FLUSH);
        }
        png.remove_prefix(std::min(lengthAndType + length + checksum, png.size()));
    }
    return unpacking.total_out <= most;
}

ImagePtr Image::load(const std::filesystem::path& file) {
    return decode(Files::read(file).value_or(""));
}

ImagePtr Image::decode(std::string_view bytes) {
    auto image = std::make_shared<Image>(0, 0);
    const std::optional<Extent> extent = readImage(bytes, &image->_pixels);
    if (!extent)
        return nullptr;
    image->_width = extent->width;
    image->_height = extent->height;
    return image;
}

ImagePtr Image::installed(std::string_view name) {
    const std::optional<Extent> extent = readImage(headOfInstalled(name), nullptr);
    if (!extent)
        return nullptr;
    auto image = std::make_shared<Image>(0, 0);
    image->_width = extent->width;
    image->_height = extent->height;
    // The name marks the pixels as still to be read; until then `_pixels` is empty although the
    // sides are set.
    image->_file = name;
    return image;
}

std::vector<Pixel>& Image::allPixels() const {
    if (_file.empty())
        return _pixels;
    // The name is cleared first, so the file is read only once, even if that fails.
    const std::string file = std::exchange(_file, {});
    // Callers may already rely on the sides, so a file of another size counts as damaged, and
    // transparent pixels of the promised size replace whatever was decoded.
    if (readImage(Folders::readInstalled(file).value_or(""), &_pixels) != Extent{_width, _height}) {
        warn(file + " is damaged");
        _pixels.assign(std::size_t(_width) * _height, 0);
    }
    return _pixels;
}

std::string Image::encodePng() const {
    // PNG stores colours not multiplied by alpha, so they are divided in a copy. Pixels from
    // 0xff000000 up are opaque and need no division.
    std::vector<Pixel> unmultiplied = allPixels();
    for (Pixel& pixel : unmultiplied)
        if (pixel < 0xff000000)
            pixel = (pixel & 0xff000000) | toColor(pixel).rgb;

    png_image png{.version = PNG_IMAGE_VERSION,
                  .width = png_uint_32(_width),
                  .height = png_uint_32(_height),
                  .format = PNG_FORMAT_BGRA};
    // This is an upper bound, so one write is enough; it then sets `length` to the bytes used.
    png_alloc_size_t length = PNG_IMAGE_PNG_SIZE_MAX(png);
    std::string bytes(length, '\0');
    if (unmultiplied.empty() ||
        !png_image_write_to_memory(&png, bytes.data(), &length, 0, unmultiplied.data(), 0, nullptr))
        return {};
    bytes.resize(length);
    return bytes;
}

std::string Image::encodeJpeg(int quality) const {
    // Fetched before the attempt, since reading an installed image creates objects with
    // destructors.
    const std::vector<Pixel>& pixels = allPixels();
    JpegErrors errors;
    jpeg_compress_struct jpeg{.err = &errors};
    unsigned char* buffer = nullptr;
    unsigned long length = 0;
    const bool isWhole = errors.attempt([&] {
        jpeg_create_compress(&jpeg);
        jpeg.image_width = _width;
        jpeg.image_height = _height;
        jpeg.input_components = sizeof(Pixel);
        jpeg.in_color_space = JCS_EXT_BGRX;
        // The defaults depend on `in_color_space` and would overwrite a quality set earlier.
        jpeg_set_defaults(&jpeg);
        jpeg_set_quality(&jpeg, quality, TRUE);
        jpeg_mem_dest(&jpeg, &buffer, &length);
        jpeg_start_compress(&jpeg, TRUE);
        for (int y = 0; y < _height; ++y) {
            auto* row = reinterpret_cast<JSAMPROW>(const_cast<Pixel*>(&pixels[y * _width]));
            jpeg_write_scanlines(&jpeg, &row, 1);
        }
        jpeg_finish_compress(&jpeg);
    });
    jpeg_destroy_compress(&jpeg);
    // Given a null `buffer`, `jpeg_mem_dest` allocates with `malloc`, and destroying the codec
    // leaves that memory to the caller.
    const std::unique_ptr<unsigned char, decltype(&std::free)> release(buffer, std::free);
    return isWhole ? std::string(buffer, buffer + length) : std::string();
}

} // namespace platform
