// Turns a symbol of assets/layouts/ into a picture, as it would stand in the middle of a screen.

#include "platform/display/Stage.h"
#include "platform/foundation/Json.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"
#include "platform/graphics/Window.h"
#include "platform/layout/Layouts.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"

#include <iostream>

using namespace platform;

namespace {

// Draws one named symbol on an offscreen window and saves the picture as a PNG, or lists the names
// it can draw. The words of the command line choose between the two; a size that cannot be read or
// a file that cannot be written is thrown and ends in main as a message and an exit code.
constexpr Size designScreen{960, 640};
constexpr Color dimmedSand = 0x6b654b;
constexpr const char* usage = "usage: show_symbol SYMBOL FILE.png [WIDTHxHEIGHT]\n"
                              "       show_symbol --list\n";

// Takes "1280x720" apart at the x. A side that is no number becomes 0 and is refused, as are
// "1280" and "1x2x3", which do not have two sides.
Size parseSize(const std::string& text) {
    const std::vector<std::string> sides = split(text, "x");
    const Size size{parseNumber(sides.front()).value_or(0), parseNumber(sides.back()).value_or(0)};
    if (sides.size() != 2 || size.width < 1 || size.height < 1)
        throw std::invalid_argument("a size looks like 1280x720");
    return size;
}

/// The English pack is an object of sections, each an object of texts.
std::string caption(const std::string& key) {
    // Read once, at the first caption. Without the file the pack is empty, and captions come out
    // empty too.
    static const Json pack = Json::parse(Folders::readInstalled("assets/lang/en.json").value_or("{}"));
    for (const Json& section : pack)
        if (section.contains(key))
            return section[key];
    return {};
}

void show(const std::string& name, const std::string& file, Size screen) {
    Window window("show_symbol", screen, Window::Mode::Offscreen);
    const auto stage = std::make_shared<Stage>(screen);
    stage->setColor(dimmedSand);

    Layouts::setCaptions(caption);
    Layouts::showSamples();
    MovieClip& symbol = stage->addChild(Layouts::make(name));
    // The smaller ratio decides, so that the symbol fits both ways: for 1280x720 it is 720/640 and
    // not 1280/960.
    symbol.setScale(std::min(screen.width / designScreen.width, screen.height / designScreen.height));
    // Measured after scaling, because a symbol's origin need not be its middle: the shift brings
    // the centre of what is drawn to the centre of the screen.
    symbol.setPosition(Point{screen.width / 2, screen.height / 2} - symbol.boundsIn(*stage).center());

    stage->drawStill();
    if (!Files::write(std::filesystem::absolute(file), window.renderer().readScreen()->encodePng()))
        throw std::runtime_error("cannot write " + file);
}

} // namespace

// Ends with 0 on success, 2 on a wrong number of words and 1 on an exception, which the handler
// around the whole body catches.
int main(int count, char** words) try {
    const std::vector<std::string> arguments(words + 1, words + count);
    if (arguments.size() == 1 && arguments[0] == "--list") {
        std::cout << join(Layouts::symbols(), "\n") << '\n';
        return 0;
    }
    if (arguments.size() != 2 && arguments.size() != 3) {
        std::cerr << usage;
        return 2;
    }
    show(arguments[0], arguments[1], arguments.size() == 3 ? parseSize(arguments[2]) : designScreen);
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
