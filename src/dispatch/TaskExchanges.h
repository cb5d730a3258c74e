#pragma once

/// The newcomer's targets, and the reward for staying online. The HUD asks for both through `HudExchanges`.
class TaskExchanges {
public:
    enum class Payment { None, Credits };
    /// Row 0 is the whole day.
    static void requestFinishNewTask(int day, int row, Payment payment);
    static void tellOfFailure();

protected:
    static void bindHandlers();
};
