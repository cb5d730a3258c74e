// A long list with countdowns, and pages of items beside a long text, on made-up data.

#include "platform/layout/Controls.h"
#include "ui/controls/Countdown.h"
#include "ui/controls/ItemIcon.h"
#include "ui/controls/PagedStrip.h"
#include "ui/controls/ScrollSet.h"
#include "ui/controls/TextFieldScroll.h"
#include "ui/samples/SampleWindow.h"

using namespace platform;

namespace {

// What a row or a page item stands for: the icon is shown in both windows, the name in the list
// and above the long text.
struct Supply {
    std::string name;
    ItemIcon icon;
};

// Mixes glyphs with portraits, and the portraits differ in quality, so that neighbouring entries
// look different.
const Supply supplies[] = {
    {"Metal", {.glyph = "metal", .count = 250'000}},
    {"Mammoth", {.picture = "units/portrait/960x640/Mammoth.jpg", .count = 2, .quality = 5}},
    {"Oil", {.glyph = "oil", .count = 36'000}},
    {"Humvee", {.picture = "units/portrait/960x640/Humvee.jpg", .count = 12, .quality = 2}},
    {"Credits", {.glyph = "credits", .count = 150}},
    {"Cobra", {.picture = "units/portrait/960x640/Cobra.jpg", .count = 4, .quality = 4}},
    {"Medic", {.picture = "units/portrait/960x640/Medic.jpg", .count = 20, .quality = 3}},
};

// Repeats the seven supplies without end: index 7 is Metal again, and 199, the last row of the
// list, is 199 % 7 = 3, the Humvee. The index must not be negative, because the unsigned size
// would turn it into a huge number before the remainder is taken. The reference stays valid as
// long as the program runs.
const Supply& supplyNumber(int index) {
    return supplies[index % std::size(supplies)];
}

class Wnd_ListSample : public Wnd_Base {
public:
    Wnd_ListSample() : Wnd_Base({.windowClassName = "listSample", .isNeedBlock = true}) {}

private:
    void excuteBeforeOpen() override {
        ScrollSet::Init(part("convoys")).setCards({.symbol = "listSampleRow", .count = 200, .gap{0, 4}, .fill = fill});
    }

    // Everything a row shows follows from its index alone, so the function needs no window and can
    // be static. Indices start at 0 and the printed numbers at 1: index 7 reads "8. Metal".
    static void fill(MovieClip& row, int index) {
        supplyNumber(index).icon.showIn(row.get<Sprite>("cargo"));
        row.get<TextField>("name").setText(std::to_string(index + 1) + ". " + supplyNumber(index).name);
        // The square spreads the times widely: 42 for the first row, 473 for the second, 43'142
        // for index 10 and 17'068'073 for index 199, which still fits an int.
        Countdown::run(row.get<TextField>("time"), 42 + index * index * 431);
    }
};

class Wnd_PagesSample : public Wnd_Base {
public:
    Wnd_PagesSample() : Wnd_Base({.windowClassName = "pagesSample", .isNeedBlock = true}) {}

private:
    void excuteBeforeOpen() override {
        _strip.turnWith(part<Button>("prevBtn"), part<Button>("nextBtn"));
        _strip.showPageIn(field("pageNum_txt"));
        // 47 is no multiple of the seven supplies, so the last item, index 46, is 46 % 7 = 4, the
        // Credits.
        _strip.setCards({.symbol = "itemIcon",
                         .count = 47,
                         .fill = [](MovieClip& icon, int index) { supplyNumber(index).icon.showIn(icon); },
                         .connect =
                             [this](MovieClip& icon, int index) {
                                 // The index is captured by value, because the listener runs long
                                 // after this call has returned.
                                 addTargetEvent(icon, MouseEvent::click,
                                                [this, index] { describe(supplyNumber(index)); });
                             }});
        // Describes the Mammoth at the start, so that the text is not blank until an item is
        // tapped.
        describe(supplyNumber(1));
    }

    // Replaces the whole text, of which just the heading changes. The name goes into the markup as
    // it stands, so names in the table must not contain "<" or "&".
    void describe(const Supply& supply) {
        _story.setHtmlText(
            "<font color='#f6cf6a' size='18'>" + supply.name +
            "</font><br>Brought in by the last convoy and signed for by the quartermaster.<br><br>"
            "What lies in the depot is safe from raiders, but does nothing for the base until it is handed out. "
            "Metal and oil need room in the stores, and troops need housing.<br><br>"
            "Convoys arrive every day at dawn. Whatever has not been collected within a week goes to another front, "
            "so look in often.");
    }

    // Both controls are bound while the window is constructed, so `excuteBeforeOpen` can already
    // fill the strip and the story.
    PagedStrip& _strip = PagedStrip::Init(part("items"));
    TextFieldScroll& _story = TextFieldScroll::InitPage(field("story"));
};

// The name of a row is also the name under which its window is registered and then opened.
const Samples listSamples{
    {"controls.list", [] { openSampleWindow<Wnd_ListSample>("controls.list"); }},
    {"controls.pages", [] { openSampleWindow<Wnd_PagesSample>("controls.pages"); }},
};

} // namespace
