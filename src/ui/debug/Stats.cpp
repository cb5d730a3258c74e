/*
 * Shows figures for the running frames and a graph that gains one column with each sample. Two
 * clock listeners bracket the script work of a frame; from its end, the probe times the scene and
 * the panel's own drawing times the rendering. Script and scene times are summed and averaged in
 * `takeSample`, while the frame and render times shown are those of a single frame.
 */
#include "ui/debug/Stats.h"

#include "platform/device/Device.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Shape.h"
#include "platform/display/Stage.h"
#include "platform/foundation/Numbers.h"
#include "platform/text/TextField.h"

#include <algorithm>
#include <climits>

using namespace platform;

namespace {

constexpr Rect box{0, 0, 90, 110};
constexpr int graphWidth = 90, graphHeight = 50;
constexpr Color background = 0x000033;

int inMilliseconds(auto time) {
    return static_cast<int>(std::chrono::duration_cast<std::chrono::milliseconds>(time).count());
}

std::string coloured(const std::string& colour, const std::string& line) {
    return "<font color='" + colour + "'>" + line + "</font><br>";
}

int heightOfMemory(double megabytes) {
    // The fourth root flattens the curve so that large amounts still fit: 100 megabytes give 26.6,
    // cut to 26, and so a height of 24. The cap applies before the 2 is taken off, so the highest
    // value is 48. With no memory the result is -2, which `plot` leaves out.
    return std::min(graphHeight, wholePartInt(std::pow(megabytes * 5000, 0.25))) - 2;
}

/// Lies under all the glass, and so hears when the scene has been drawn.
class SceneProbe : public DisplayObject {
public:
    explicit SceneProbe(std::function<void()> onSceneDrawn) : _onSceneDrawn(std::move(onSceneDrawn)) {}
    Rect bounds() const override { return {}; }

private:
    void drawContent(const Pen&) override { _onSceneDrawn(); }

    std::function<void()> _onSceneDrawn;
};

} // namespace

Stats::Stats() {
    setName("stats");
    setAlpha(0.5);
    setMouseChildren(false);
    add<Shape>().drawRect(box, {.fill = background});
    _graph = &add<Bitmap>(std::make_shared<Image>(graphWidth, graphHeight));
    // 110 - 50 puts the graph at 60, just below the 60 units of the text field.
    _graph->setY(box.height - graphHeight);
    _text = &add<TextField>(Size{box.width, 60}, TextFormat{.font = Font::Device, .size = 9, .leading = -2});
    _text->setName("lines");

    addEventListener(addedToStage, this, &Stats::start);
    addEventListener(removedFromStage, this, &Stats::stop);
    addEventListener(MouseEvent::click, this, &Stats::onTap);
}

void Stats::drawContent(const Pen& pen) {
    // Counted from the end of the scripts, so it includes the scene and whatever else was drawn
    // before the panel.
    _renderTime = inMilliseconds(RealClock::now() - _scriptEnded);
    Sprite::drawContent(pen);
}

void Stats::start() {
    // Without a fresh start here, the first frame time after a return to the stage would include
    // the whole absence.
    _lastSample = _lastFrame = Clock::now();
    _scriptEnded = RealClock::now();
    // The extreme priorities put the other frame listeners between these two, so their work is
    // what `_scriptSum` adds up.
    Clock::events().addEventListener(Clock::frame, this, &Stats::beginFrame, {.priority = INT_MAX});
    Clock::events().addEventListener(Clock::frame, this, &Stats::endScript, {.priority = INT_MIN});
    // The stage owns the probe, which can outlive the panel for a moment, hence the weak pointer.
    const auto probe = std::make_shared<SceneProbe>([stats = Weak(this)] {
        if (stats)
            stats->_engineSum += RealClock::now() - stats->_scriptEnded;
    });
    stage()->addChildAt(probe, 0);
    _sceneProbe = probe.get();
}

void Stats::stop() {
    Clock::events().removeEventListeners(this);
    // The probe's removal is left to `Clock::soon`, so the stage's children do not change in the
    // middle of the removal event. The task has no owner and holds its own weak copy, so it needs
    // no living panel and leaves alone a probe that a new `start` has made.
    Clock::soon(Owner::none(), [probe = _sceneProbe] {
        if (probe)
            probe->removeFromParent();
    });
}

void Stats::beginFrame() {
    _frameBegan = RealClock::now();
    const Duration now = Clock::now();
    if (now - _lastSample > 1s) {
        _lastSample = now;
        takeSample();
    }
    // Counted after the sample is taken, so the frame that triggers a sample belongs to the next
    // one.
    ++_frames;
    _frameTime = inMilliseconds(now - std::exchange(_lastFrame, now));
    showLines();
}

void Stats::endScript() {
    _scriptEnded = RealClock::now();
    _scriptSum += _scriptEnded - _frameBegan;
}

void Stats::takeSample() {
    constexpr double megabytesPerByte = 9.54e-7;
    _memory = std::round(Device::memoryInUse() * megabytesPerByte * 1000) / 1000;
    _memoryMax = std::max(_memoryMax, _memory);
    _fps = std::exchange(_frames, 0);
    // 30 frames with 240 ms of script work give 8 ms each. The lower bound of 1 prevents a
    // division by zero when no frame was counted.
    _scriptTime = inMilliseconds(std::exchange(_scriptSum, {}) / std::max(_fps, 1));
    _engineTime = inMilliseconds(std::exchange(_engineSum, {}) / std::max(_fps, 1));
    plot();
}

/// Moves the graph on by one column.
void Stats::plot() {
    const ImagePtr before = _graph->image(), graph = std::make_shared<Image>(graphWidth, graphHeight);
    // Each pixel moves one column to the left. The oldest column drops out, and the last stays
    // blank for the new dots.
    for (int y = 0; y < graphHeight; ++y)
        for (int x = 1; x < graphWidth; ++x)
            graph->setColor(x - 1, y, before->color(x, y));
    // Where two heights are equal, the later entry covers the earlier. At 30 of 60 frames a second
    // the first dot stands at 25; a frame of 16 ms stands at 8.
    const std::pair<int, Color> dots[] = {
        {std::min(graphHeight, wholePartInt(_fps / Clock::frameRate() * graphHeight)), 0xffff00},
        {_frameTime / 2, 0x00ff00},
        {heightOfMemory(_memory), 0x00ffff},
        {heightOfMemory(_memoryMax), 0xff0070},
    };
    // Height 1 is the bottom row and 50 the top one. Values outside get no dot, such as a frame of
    // 102 ms, which would stand at 51.
    for (const auto& [height, colour] : dots)
        if (height > 0 && height <= graphHeight)
            graph->setColor(graphWidth - 1, graphHeight - height, colour);
    _graph->setImage(graph);
}

void Stats::showLines() {
    using std::to_string;
    _text->setHtmlText(coloured("#ffff00", "FPS: " + to_string(_fps) + " / " + toText(Clock::frameRate())) +
                       coloured("#00ff00", "MS: " + to_string(_frameTime)) +
                       coloured("#00ffff", "MEM: " + toText(_memory)) +
                       coloured("#00ffff", "Scene: " + to_string(_engineTime)) +
                       coloured("#00ffff", "Run:" + to_string(_scriptTime) + " / Render:" + to_string(_renderTime)));
}

void Stats::onTap(MouseEvent& tap) {
    const bool isLowerHalf = globalToLocal(tap.position).y > box.height / 2;
    // The rate never falls below 1, which also keeps the division in `plot` valid.
    Clock::setFrameRate(std::max(1.0, Clock::frameRate() + (isLowerHalf ? -1 : 1)));
    showLines();
}
