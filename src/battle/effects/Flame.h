#pragma once

#include "platform/display/Bitmap.h"
#include "platform/display/Sprite.h"

#include <array>

/// Fire without a film: heat rises from a picture, spreads, and cools under two drifting noises; sparks ride on it,
/// and a palette turns it into colours.
class Flame : public platform::Sprite {
public:
    /// The room around the emitter, into which the flames can lick.
    static constexpr int sideRoom = 10;
    static constexpr int headRoom = 60;

    Flame(platform::ImagePtr source, int width, int height);

    void Tick();

    platform::ImagePtr emitter;
    double enhance = 1;   ///< factor of the emitter's brightness
    double cooling = 0.1; ///< factor of the noise that is taken from the heat
    int phase = 0;        ///< 0 while it ignites, then the steps that it has burned
    std::array<platform::Pixel, 256> palette; ///< by heat; from nothing through red, orange and gold to white
    int sparkLife = 50;                       ///< in steps
    int sparkThreshold = 50;                  ///< more heat than this gives a spark its life back

private:
    /// A value from 0 to 255 for each pixel.
    struct Field {
        int width, height;
        std::vector<int> values = std::vector<int>(width * height);

        bool has(int x, int y) const { return x >= 0 && x < width && y >= 0 && y < height; }
        int at(int x, int y) const { return has(x, y) ? values[y * width + x] : 0; }
        int wrapped(int x, int y) const { return at((x % width + width) % width, (y % height + height) % height); }
        void set(int x, int y, int value);
    };
    struct Spark {
        platform::Point place;
        double clock = 0;
        int life = 0;
    };

    Field noiseOf(double cellWidth) const;
    void feed();
    void riseAndCool();
    void fly(Spark& spark);
    void paint();

    Field _heat;
    Field _fineNoise, _coarseNoise;
    std::array<Spark, 50> _sparks;
    std::shared_ptr<platform::Bitmap> _picture;
    int _steps = 0;
};
