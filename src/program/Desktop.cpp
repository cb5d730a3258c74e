/*
 * Runs the visible game from first setup to exit code. The storage folder is closed to others
 * before anything is written, the runtime takes the given or the remembered size, and the
 * desktop's services are set up before the caller's function fills the stage. Once the loop has
 * ended, the window's size is stored for the next run.
 */
#include "program/Desktop.h"

#include "platform/device/Device.h"
#include "platform/device/FileChooser.h"
#include "platform/runtime/Runtime.h"
#include "platform/sound/Speakers.h"
#include "platform/storage/Credentials.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"
#include "program/WindowSize.h"

using namespace platform;

namespace {

/// The other users of the machine. Not every file in it is closed to them by itself.
void keepFromOthers(const std::filesystem::path& folder) {
    std::error_code toldOnceItIsWrittenTo;
    std::filesystem::create_directories(folder, toldOnceItIsWrittenTo);
    std::filesystem::permissions(folder, std::filesystem::perms::owner_all, toldOnceItIsWrittenTo);
}

constexpr const char* sizeFile = "windowSize";

// A stored text that cannot be parsed gives the usual size, still fitted to the room.
Size lastSize() {
    return WindowSize::toOpen(Folders::readStored(sizeFile).value_or(""), Window::room());
}

} // namespace

int playOnDesktop(std::optional<Size> size, const std::function<void(Stage&)>& start) {
    keepFromOthers(Folders::storage());
    Runtime runtime({.title = "Tavelk", .size = size ? *size : lastSize(), .mode = Window::Mode::Shown});
    Device::useDesktop();
    FileChooser::useDesktop();
    Credentials::useSecretService("tavelk");
    Speakers::open();
    Files::removeOldDrafts(Folders::storage());

    start(runtime.stage());
    const int code = runtime.run();
    Speakers::close();
    // Reached only if the loop returns; an exception from the start or the run leaves the stored
    // size as it was.
    Folders::writeStored(sizeFile, WindowSize::toText(runtime.windowSize()));
    return code;
}
