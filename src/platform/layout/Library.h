#pragma once

#include "platform/layout/Element.h"
#include "platform/layout/Layouts.h"

#include <list>

namespace platform {

/// All that the layout files define, and how the program wants it made.
struct Library {
    using Definitions = std::map<std::string, Element, std::less<>>;

    /// Reads the installed files when it is first asked for. A broken one is warned of and spoils no other.
    static Library& shared();

    void add(std::string fileName, std::string xml);

    std::list<LayoutFile> files;
    Definitions symbols;
    Definitions glyphs;
    Layouts::Captions captions;
    bool showsSamples = false;
};

} // namespace platform
