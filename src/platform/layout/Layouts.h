#pragma once

#include "platform/display/MovieClip.h"

#include <functional>
#include <stdexcept>

namespace platform {

/// What is wrong with a layout, and where: "store.xml:31: <text> in storeCard: ...".
struct LayoutError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// Makes display objects from the symbols of `assets/layouts/*.xml`. The README there explains the format.
///
///     auto box = Layouts::make("messageWindow");
///     box->get<TextField>("title").setText("Victory");
class Layouts {
public:
    using Captions = std::function<std::string(const std::string& key)>;

    /// The screen that layouts are drawn for.
    static constexpr Size designSize{960, 640};

    /// A new instance, named like its symbol, at the symbol's own size or laid out anew for another.
    static std::shared_ptr<MovieClip> make(std::string_view symbol, std::optional<Size> size = std::nullopt);
    /// The same into a clip that exists, for a class that is its own artwork.
    static void fill(MovieClip& clip, std::string_view symbol, std::optional<Size> size = std::nullopt);

    static bool has(std::string_view symbol);
    static std::vector<std::string> symbols();

    /// Says what the language keys of captions stand for. An empty answer leaves the layout's own text, or the key.
    static void setCaptions(Captions captions);
    /// For looking at layouts without the game: fields and holders show their samples.
    static void showSamples();

    /// Adds symbols to those of the installed files, which are read by themselves.
    static void add(std::string fileName, std::string xml);
};

} // namespace platform
