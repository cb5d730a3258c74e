#include "platform/runtime/Module.h"

#include "platform/foundation/Signature.h"
#include "platform/storage/Files.h"

#include <dlfcn.h>
#include <fcntl.h>
#include <string>
#include <sys/mman.h>
#include <system_error>
#include <unistd.h>

namespace platform {
namespace {

/// A file that lies in memory only, and that nobody can change any more.
int sealedCopyOf(std::string_view bytes) {
    constexpr int allSeals = F_SEAL_WRITE | F_SEAL_GROW | F_SEAL_SHRINK | F_SEAL_SEAL;
    const int file = memfd_create("module", MFD_CLOEXEC | MFD_ALLOW_SEALING);
    if (file >= 0 && Files::writeAll(file, bytes) && fcntl(file, F_ADD_SEALS, allSeals) == 0)
        return file;
    const int error = errno;
    close(file);
    throw std::system_error(error, std::generic_category(), "cannot hold the module in memory");
}

} // namespace

Module Module::ofProgram() {
    return Module(RTLD_DEFAULT);
}

Module Module::load(std::string_view bytes, std::string_view signature, std::string_view publicKey) {
    // Sealed first and checked then: until the seal, any process of the user can write to the copy.
    const int file = sealedCopyOf(bytes);
    const std::string path = "/proc/self/fd/" + std::to_string(file);
    if (const auto sealed = Files::read(path); !sealed || !Signature::fits(signature, *sealed, publicKey)) {
        close(file);
        throw NotGenuine("the module's signature does not fit the key");
    }

    // The file stays open, or the loader would take the next module under the same number for this one.
    void* handle = dlopen(path.c_str(), RTLD_NOW | RTLD_LOCAL);
    if (!handle) {
        close(file);
        throw std::runtime_error(std::string("cannot load the module: ") + dlerror());
    }
    return Module(handle);
}

void* Module::find(const char* name) const {
    return dlsym(_handle, name);
}

} // namespace platform
