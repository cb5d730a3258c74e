/*
 * Finds, parses and indexes the layout symbols and builds clips from them. `Library::shared` reads
 * the installed XML when first asked, and `Library::add` sorts the top-level tags into symbols and
 * glyphs. `Layouts::make` creates a clip and hands it to `fill`, which looks the symbol up and
 * passes a copy of its definition to `buildSymbol`. All calls share one static library, so
 * captions and the sample switch must be set before the texts they should affect are filled in.
 */
#include "platform/layout/Layouts.h"

#include "platform/foundation/Log.h"
#include "platform/layout/Builder.h"
#include "platform/layout/Library.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"

#include <set>

namespace platform {
namespace {

std::set<std::filesystem::path> installedFiles() {
    std::set<std::filesystem::path> files;
    std::error_code noFolder;
    // With the error code, a missing folder gives an empty range instead of an exception.
    // Directory order is unspecified; the set sorts the paths, so the same file wins a duplicate
    // name each time.
    for (const auto& entry : std::filesystem::directory_iterator(Folders::application() / "assets/layouts", noFolder))
        if (entry.path().extension() == ".xml")
            files.insert(entry.path());
    return files;
}

void addInstalledFiles(Library& library) {
    for (const std::filesystem::path& file : installedFiles()) {
        try {
            library.add(file.filename(), Files::read(file).value_or(""));
        } catch (const LayoutError& error) {
            warn(error.what());
        }
    }
}

} // namespace

std::shared_ptr<MovieClip> Layouts::make(std::string_view symbol, std::optional<Size> size) {
    auto clip = std::make_shared<MovieClip>();
    clip->setName(std::string(symbol));
    fill(*clip, symbol, size);
    return clip;
}

void Layouts::fill(MovieClip& clip, std::string_view symbol, std::optional<Size> size) {
    const Library::Definitions& symbols = Library::shared().symbols;
    const auto found = symbols.find(symbol);
    if (found == symbols.end())
        throw LayoutError("no layout has a symbol \"" + std::string(symbol) + '"');
    buildSymbol(Element(found->second), clip, size);
}

bool Layouts::has(std::string_view symbol) {
    return Library::shared().symbols.contains(symbol);
}

std::vector<std::string> Layouts::symbols() {
    std::vector<std::string> names;
    for (const auto& [name, symbol] : Library::shared().symbols)
        names.push_back(name);
    return names;
}

void Layouts::setCaptions(Captions captions) {
    Library::shared().captions = std::move(captions);
}

void Layouts::showSamples() {
    Library::shared().showsSamples = true;
}

void Layouts::add(std::string fileName, std::string xml) {
    Library::shared().add(std::move(fileName), std::move(xml));
}

Library& Library::shared() {
    static Library library;
    // A file that fails to parse still stays in `files`, so the folder is not read again on its
    // account.
    if (library.files.empty())
        addInstalledFiles(library);
    return library;
}

void Library::add(std::string fileName, std::string xml) {
    // Elements point to their LayoutFile, so its address must not change when more files are
    // added. A list guarantees that; a vector would not.
    LayoutFile& file = files.emplace_back();
    file.name = std::move(fileName);
    file.xml = std::move(xml);
    if (const pugi::xml_parse_result result = file.document.load_buffer(file.xml.data(), file.xml.size()); !result)
        throw LayoutError(file.locate(result.offset) + ": " + result.description());

    for (const pugi::xml_node node : file.document.document_element().children()) {
        const Element definition(file, node);
        if (definition.kind() != "symbol" && definition.kind() != "glyph")
            definition.fail("only <symbol> and <glyph> stand at the top");
        Definitions& itsKind = definition.kind() == "symbol" ? symbols : glyphs;
        // The first definition wins, and a later one is only warned of. Symbols stored before a
        // tag that fails stay defined.
        if (const auto [first, isNew] = itsKind.emplace(definition.name(), definition); !isNew)
            warn(definition.location() + ": " + first->first + " is already defined at " + first->second.location());
    }
}

} // namespace platform
