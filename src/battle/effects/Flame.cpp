/*
 * Simulates fire on a grid of heat values and shows it as a bitmap child of the sprite. Tick()
 * runs the whole chain: the emitter's brightness is laid into _heat, the heat climbs, spreads and
 * is cooled by two noise fields, sparks add their spots, and the palette turns the result into
 * pixels. The stages share _heat, so their order matters. Palette, noises and sparks are set up
 * once in the constructor.
 */
#include "battle/effects/Flame.h"

#include "platform/foundation/Random.h"
#include "platform/graphics/Noise.h"

#include <algorithm>

namespace {

constexpr int hottest = 255;
constexpr int risePerStep = 3;
constexpr double noiseStrength = 0.25;

// Blends linearly between the two stops around the heat. Heat 51 lies halfway between 30 and 72,
// which gives alpha 81, red 250, green 85 and blue 0.
platform::Pixel colourOfHeat(int heat) {
    struct Stop {
        int heat;
        double alpha, red, green, blue;
    };
    static constexpr Stop stops[] = {{0, 0, 0, 0, 0},          {1, 0, 0, 0, 0},           {2, 2, 127, 0, 0},
                                     {30, 47, 249, 70, 0},     {72, 115, 252, 100, 0},    {149, 215, 253, 101, 0},
                                     {197, 246, 254, 254, 1},  {210, 255, 255, 255, 60},  {254, 255, 255, 255, 255},
                                     {256, 255, 255, 255, 255}};
    // The stop at 256 guarantees a stop above even the hottest value, 255, and the stop at 0
    // guarantees one below, so the step back by one stays inside the table.
    const Stop& above = *std::ranges::upper_bound(stops, heat, {}, &Stop::heat);
    const Stop& below = (&above)[-1];
    const auto mixed = [&](double Stop::*channel) {
        return std::uint32_t(std::lerp(below.*channel, above.*channel, double(heat - below.heat) / (above.heat - below.heat)));
    };
    return platform::toPixel({mixed(&Stop::red) << 16 | mixed(&Stop::green) << 8 | mixed(&Stop::blue), mixed(&Stop::alpha) / 255.0});
}

} // namespace

// noiseOf() reads the size of _heat, so _heat has to stay declared before the two noise fields.
Flame::Flame(platform::ImagePtr source, int width, int height)
    : emitter(std::move(source)), _heat{width + 2 * sideRoom, height + headRoom},
      _fineNoise(noiseOf(_heat.width * 0.1)), _coarseNoise(noiseOf(_heat.width * 2)),
      _picture(std::make_shared<platform::Bitmap>(std::make_shared<platform::Image>(_heat.width, _heat.height))) {
    platform::Random& chance = platform::Random::shared();
    for (Spark& spark : _sparks)
        spark = {{chance.between(0, _heat.width), chance.between(0, _heat.height)},
                 chance.between(0, 2 * std::numbers::pi)};
    for (int heat = 0; heat <= hottest; ++heat)
        palette[heat] = colourOfHeat(heat);
    // Moves the bitmap up and left by the margins, so that the emitter's top left corner falls on
    // the sprite's own origin.
    _picture->setPosition({-sideRoom, -headRoom});
    addChild(_picture);
}

// Sparks come after the rise because riseAndCool() replaces the whole field; drawn earlier, their
// spots would be smeared and cooled before they were painted.
void Flame::Tick() {
    feed();
    riseAndCool();
    for (Spark& spark : _sparks)
        fly(spark);
    paint();
    ++_steps;
}

Flame::Field Flame::noiseOf(double cellWidth) const {
    platform::Image clouds(_heat.width, _heat.height);
    const platform::Noise noise{.cell = {cellWidth, double(_heat.height)},
                                .seed = std::uint32_t(platform::Random::shared().below(1000)),
                                .kind = platform::Noise::Kind::Turbulence};
    noise.paint(clouds);
    Field field{_heat.width, _heat.height};
    std::ranges::transform(clouds.pixels(), field.values.begin(), [](platform::Pixel grey) { return grey & 0xff; });
    return field;
}

/// The brighter the emitter, the hotter.
void Flame::feed() {
    for (int y = 0; y < emitter->height(); ++y)
        for (int x = 0; x < emitter->width(); ++x) {
            const platform::Pixel pixel = emitter->pixel(x, y);
            const double alpha = pixel >> 24;
            // Capping at alpha keeps a channel from outshining its own opacity, however large
            // enhance is.
            const auto channel = [&](int shift) { return std::min((pixel >> shift & 0xff) * enhance, alpha); };
            const double brightness = 0.298912 * channel(16) + 0.586611 * channel(8) + 0.114478 * channel(0);
            // Old heat survives as far as the pixel is transparent. A white pixel with alpha 51
            // over heat 100 gives 51 + 80 = 131.
            const double showingThrough = _heat.at(x + sideRoom, y + headRoom) * (1 - alpha / 255);
            _heat.set(x + sideRoom, y + headRoom, int(brightness + showingThrough));
        }
}

void Flame::riseAndCool() {
    // Works from the old field into a copy, so that no cell reads a neighbour already moved. The
    // lowest three rows are not written and keep their heat.
    Field next = _heat;
    for (int y = risePerStep; y < _heat.height; ++y)
        for (int x = 0; x < _heat.width; ++x) {
            const int around = _heat.at(x - 1, y) + _heat.at(x + 1, y) + _heat.at(x, y - 1) + _heat.at(x, y + 1);
            // The growing offsets make the noises drift: the fine one upwards, the coarse one
            // upwards and to the right. wrapped() also takes the negative columns.
            const int noise = _fineNoise.wrapped(x, y + 10 * _steps) + _coarseNoise.wrapped(x - 2 * _steps, y + 5 * _steps);
            // The two noises sum to at most 510, so with the default cooling a step takes away at
            // most 12. A negative result is raised to 0 by set().
            next.set(x, y - risePerStep, (_heat.at(x, y) + around) / 5 - int(noise * cooling * noiseStrength));
        }
    _heat = std::move(next);
}

/// One that leaves the emitter comes back on its other side, cold.
void Flame::fly(Spark& spark) {
    const int heat = _heat.at(int(spark.place.x), int(spark.place.y));
    // Hot sparks climb faster: 1 pixel a step in the cold, 13.75 at heat 255.
    spark.place = spark.place + platform::Point{std::sin(spark.clock), -0.05 * heat - 1};
    spark.clock += 0.01;
    spark.life = heat > sparkThreshold ? sparkLife : spark.life - 1;

    const platform::Size bounds = emitter->size();
    const platform::Point back{spark.place.x > bounds.width ? -bounds.width : spark.place.x < 0 ? bounds.width : 0,
                               spark.place.y < 0 ? bounds.height : 0};
    if (back != platform::Point{}) {
        spark.place = spark.place + back;
        spark.life = 0;
    }
    if (spark.life > 0)
        _heat.set(int(spark.place.x) + sideRoom, int(spark.place.y) + headRoom / 2,
                  std::max(spark.life * hottest / sparkLife, heat));
}

void Flame::paint() {
    const platform::ImagePtr image = _picture->image();
    // Heat is used directly as an index into the 256 colours, which relies on set() keeping it in
    // range.
    std::ranges::transform(_heat.values, image->editPixels().begin(), [this](int heat) { return palette[heat]; });
    _picture->setImage(image);
}

// Writes outside the field are dropped, so callers need not check the edges.
void Flame::Field::set(int x, int y, int value) {
    if (has(x, y))
        values[y * width + x] = std::clamp(value, 0, hottest);
}
