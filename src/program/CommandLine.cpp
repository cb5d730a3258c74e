/*
 * Reads the arguments in one pass: options up to `--`, then parameters for the game. Rules between
 * options are checked after the pass, so that their order does not matter. What does not fit
 * throws, even when `--help` was given too.
 */
#include "program/CommandLine.h"

#include "program/WindowSize.h"

#include <stdexcept>

using namespace platform;

namespace {

// Splits at the first equals sign: "a=b=c" gives "a" and "b=c". The value may be empty, the name
// may not.
std::pair<std::string, std::string> parseParameter(const std::string& text) {
    const auto equals = text.find('=');
    if (equals == 0 || equals == text.npos)
        throw std::invalid_argument("\"" + text + "\" is not of the form name=value");
    return {text.substr(0, equals), text.substr(equals + 1)};
}

} // namespace

// `arguments` must start after the program's name, since the first entry is already read as an
// option.
CommandLine CommandLine::parse(std::span<char* const> arguments) {
    CommandLine line;
    auto next = arguments.begin();
    while (next != arguments.end()) {
        const std::string option = *next++;
        // Moves `next` on, so an option may call it only once. Empty values are refused because an
        // empty `shot` or `open` stands for an option not given.
        const auto value = [&]() -> std::string {
            if (next == arguments.end() || **next == '\0')
                throw std::invalid_argument(option + " needs a value");
            return *next++;
        };
        if (option == "--")
            break;
        if (option == "--size")
            line.size = WindowSize::parse(value());
        else if (option == "--shot")
            line.shot = value();
        else if (option == "--open")
            line.open = value();
        else if (option == "--veteran")
            line.veteran = true;
        else if (option == "--outer")
            line.outer = true;
        else if (option == "--help")
            line.help = true;
        else
            throw std::invalid_argument("there is no option " + option + "; try --help");
    }
    for (; next != arguments.end(); ++next)
        line.launchParameters.insert(parseParameter(*next));
    if (!line.open.empty() && line.shot.empty())
        throw std::invalid_argument("--open goes with --shot");
    if (line.outer && !line.shot.empty())
        throw std::invalid_argument("--outer does not go with --shot");
    // Done after the pass, so that `--open` brings the veteran along wherever it stands.
    line.veteran = line.veteran || !line.open.empty();
    if (line.outer && line.veteran)
        throw std::invalid_argument("--outer does not go with --veteran");
    return line;
}
