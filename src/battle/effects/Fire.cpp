/*
 * Burns a limited number of flames, each from flaring up to dying down. Add hangs a flame on its
 * container and lists it, Tick moves the list on, and Remove takes a flame out of both.
 */
#include "battle/effects/Fire.h"

#include "battle/effects/Flame.h"

namespace {

/// A flame that cools more than this is out: it begins so, and ends so.
constexpr double coolingWhenOut = 5;
constexpr double coolingWhenAblaze = 0.8;
constexpr int stepsAblaze = 200;

std::vector<std::shared_ptr<Flame>> flames;
unsigned fireTicks = 0;

/// False once it has died down.
bool burn(Flame& flame) {
    flame.Tick();
    // Phase 0 flares up, with cooling falling from 5 to below 0.8 in some 21 steps. Phase then
    // counts the steps ablaze, and past 200 cooling climbs by 0.02 until it exceeds 5, after over
    // 200 more.
    if (flame.phase == 0) {
        flame.cooling -= 0.2;
        flame.phase = flame.cooling < coolingWhenAblaze ? 1 : 0;
    } else if (++flame.phase > stepsAblaze) {
        flame.cooling += 0.02;
    }
    return flame.cooling <= coolingWhenOut;
}

} // namespace

void Fire::Add(platform::Sprite& container, platform::ImagePtr picture, platform::Point place) {
    if (count() >= mostFlames)
        return;
    const auto flame =
        std::make_shared<Flame>(picture, picture->width() + 2 * Flame::sideRoom, picture->height() + Flame::headRoom);
    flame->enhance = 5;
    flame->cooling = coolingWhenOut;
    flame->setPosition(place + platform::Point{0, 2});
    container.addChild(flame);
    flames.push_back(flame);
}

void Fire::Tick() {
    // Flames burn at every second call only.
    if (++fireTicks % 2 != 0)
        return;
    // After a removal the next flame moves into this index, so it must not advance.
    for (int index = 0; index < count();) {
        if (burn(*flames[index]))
            ++index;
        else
            Remove(index);
    }
}

void Fire::Remove(int index) {
    flames.at(index)->removeFromParent();
    flames.erase(flames.begin() + index);
}

void Fire::Clear() {
    while (count() > 0)
        Remove(0);
}

int Fire::count() {
    return int(flames.size());
}
