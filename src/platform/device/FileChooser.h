#pragma once

#include "platform/foundation/Lifetime.h"

#include <filesystem>
#include <functional>
#include <string>

namespace platform {

/// The desktop's own dialog for picking a file. The program runs on while it is open.
class FileChooser {
public:
    struct Choice {
        enum class Outcome { Chosen, Cancelled, NoChooser };

        Outcome outcome = Outcome::Chosen;
        std::filesystem::path file;
    };
    using Handler = std::function<void(const Choice&)>;

    /// Offers PNG and JPEG files. While the dialog is open, another call only takes the place of the earlier caller.
    static void choosePicture(const std::string& title, Owner owner, Handler handler);
    static bool isOpen();

    /// Until this is called, as in tests, no dialog shows, and the choice waits for `finish`.
    static void useDesktop();
    /// Ends the choice. The handler is called on the next turn of the clock.
    static void finish(Choice choice);
};

} // namespace platform
