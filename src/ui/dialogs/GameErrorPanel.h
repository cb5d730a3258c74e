#pragma once

/// Tells of an uncaught error, above everything else; its one button ends the program.
class GameErrorPanel {
public:
    static void Show();
};
