/*
 * Holds the samples in one table by name and prepares a stage for them. Constants of type Samples
 * in other files add their rows as they are constructed; `named` and `names` read the table
 * afterwards.
 */
#include "ui/samples/Samples.h"

#include "core/global/Screen.h"
#include "core/global/TutorialProgress.h"
#include "core/text/Locales.h"
#include "platform/display/Stage.h"
#include "platform/foundation/Strings.h"
#include "platform/layout/Artwork.h"
#include "platform/storage/Folders.h"
#include "ui/Layers.h"
#include "ui/ScaleManager.h"
#include "ui/WindowManager.h"

#include <ranges>

using namespace platform;

namespace {

// A static inside a function exists from its first use, so a Samples constant can add its rows
// whichever file is initialised first.
std::map<std::string, Sample>& table() {
    static std::map<std::string, Sample> samples;
    return samples;
}

void addBackdrop(Stage& stage) {
    stage.setColor(0xa39a6c);
    // The picture goes in at index 0, behind the layers although they were added earlier. Without
    // the picture the plain colour remains.
    if (const ImagePtr scene = Image::installed("assets/pictures/base_scene.jpg"))
        stage.addChildAt(std::make_shared<Picture>(scene, stage.size(), Fit::Cover), 0);
}

void addLayers(Stage& stage) {
    GLOBAL::_gameTargetSize = {0, 0, stage.size().width, stage.size().height};
    Sprite& game = stage.add<Sprite>();
    ScaleManager::getInstance().engineScale(game);
    buildLayersIn(game);
}

} // namespace

// The action keeps the view, not a copy of its text, so `name` must refer to something that lasts
// as long as the sample, such as a literal.
Sample Sample::window(std::string_view name, std::any arguments) {
    return {std::string(name), [name, arguments] { WindowManager::getInstance().openWindow(name, arguments); }};
}

Samples::Samples(std::initializer_list<Sample> rows) {
    // `emplace` never overwrites, so a repeated name is noticed here instead of hiding the earlier
    // sample.
    for (const Sample& row : rows)
        if (!table().emplace(row.name, row).second)
            throw std::logic_error("two samples have the name \"" + row.name + '"');
}

const Sample& Samples::named(const std::string& name) {
    const auto row = table().find(name);
    if (row == table().end())
        throw std::invalid_argument("there is no \"" + name + "\" to open. There are:\n  " + join(names(), "\n  "));
    return row->second;
}

// The map keeps its keys sorted, so the names come in alphabetical order and not in that of
// registration.
std::vector<std::string> Samples::names() {
    const auto keys = std::views::keys(table());
    return {keys.begin(), keys.end()};
}

void Samples::setStage() {
    if (!Locales::install(Folders::readInstalled("assets/" + Locales::lang).value_or("")))
        throw std::runtime_error("the language pack cannot be read");
    Stage& stage = Stage::current();
    GLOBAL::_stage = &stage;
    addLayers(stage);
    addBackdrop(stage);
    TUTORIAL::_completed = true;
}
