#pragma once

/// Does what the step does to the game, and shows its lesson. A number without a step is passed at once.
void playTutorialStep(int number);
