#pragma once

/// For the windows that are open while the calendar turns: a day, a festival or an activity has ended. What shows a
/// rhythm of its own has a `Renewal`.
void showNewDay();
