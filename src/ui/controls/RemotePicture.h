#pragma once

#include <string>

namespace platform {
class Holder;
}

/// A picture of the `ImageCache` in a holder of a layout.
class RemotePicture {
public:
    /// The holder is empty until the picture is there. One that comes after the holder was given another is dropped.
    /// An empty path only empties the holder.
    static void show(platform::Holder& holder, const std::string& path);
};
