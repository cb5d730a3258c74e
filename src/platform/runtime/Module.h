#pragma once

#include <stdexcept>
#include <string_view>

namespace platform {

/// Code that has joined the running program. It stays to the end: listeners and timers may point into it.
class Module {
public:
    /// The bytes are not what the owner of the key has signed. Nothing of them has run.
    struct NotGenuine : std::runtime_error {
        using std::runtime_error::runtime_error;
    };

    /// The program with the libraries that it was linked to.
    static Module ofProgram();
    /// Checks a shared library against its `Signature` and loads it from these very bytes, never from a file that
    /// could change in between. Throws `NotGenuine`, or another `std::runtime_error` if the system cannot run it.
    static Module load(std::string_view bytes, std::string_view signature, std::string_view publicKey);

    /// An `extern "C"` function; null if there is none of this name.
    template <class Pointer>
    Pointer function(const char* name) const {
        return reinterpret_cast<Pointer>(find(name));
    }

private:
    explicit Module(void* handle) : _handle(handle) {}
    void* find(const char* name) const;

    void* _handle;
};

} // namespace platform
