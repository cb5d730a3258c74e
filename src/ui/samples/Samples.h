#pragma once

#include <any>
#include <chrono>
#include <functional>
#include <string>
#include <vector>

/// One window, box, wait or tip, filled with made-up data or with the veteran's.
struct Sample {
    /// A window's own name, or that and a variant: "BagWindow", "BagWindow.empty".
    std::string name;
    std::function<void()> open;
    bool isFinal = false;      ///< nothing closes it
    bool needsVeteran = false; ///< it shows what the running game holds; the tests spare the others that start

    /// The row of a window that needs nothing but its arguments.
    static Sample window(std::string_view name, std::any arguments = {});
    static Sample onVeteran(std::string name, std::function<void()> open) {
        return {.name = std::move(name), .open = std::move(open), .needsVeteran = true};
    }
};

/// All that `./play --shot FILE --open NAME` can show; the tests open, check and close each of them.
/// A feature adds its rows by defining one `const Samples` in a file of its own, as `dialogs/DialogSamples.cpp` does.
class Samples {
public:
    /// By then whatever opens has come to rest, and a tip is at its brightest.
    static constexpr std::chrono::milliseconds timeToSettle{600};

    Samples(std::initializer_list<Sample> rows);

    /// Throws `std::invalid_argument`, listing the names that there are.
    static const Sample& named(const std::string& name);
    static std::vector<std::string> names();

    /// Just enough of the game for a sample to open in: texts, scale, layers, a backdrop, and no tutorial.
    static void setStage();
};
