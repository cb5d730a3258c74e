#pragma once

#include "platform/display/InputEvents.h"
#include "platform/display/Sprite.h"
#include "platform/foundation/Json.h"

class GMainLoader;

/// The game root: all that the game shows on the glass lies under it. It takes over from the launcher, starts the
/// session, and moves the loading screen on until the own base stands (TavelkLoader.cpp).
class Tavelk : public platform::Sprite {
public:
    /// Puts the game between the launcher's layers and starts it.
    static void takeOver(GMainLoader& launcher);
    void Data(const platform::Json& launchValues);

    /// Begins a step of the loading screen, which gains one percent in each `millisecondsPerPoint`.
    static void UpdateLoader(std::string text, int millisecondsPerPoint);
    /// One frame of the loading screen.
    static void Tick();
    static void RemoveLoader();

    /// The base load sets it: the loading screen may go on to its closing steps.
    static inline bool _textComplete = false;

    std::string lang;

private:
    void takeLaunchValues(const platform::Json& values);
    static void startLoader();
    void listenToDevice();
    void onContextCreated();
    void onKeyDown(platform::KeyboardEvent& press);
};
