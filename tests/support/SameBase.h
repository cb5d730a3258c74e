#pragma once

class Game;

/// What the client shows of the own base has to be what the server keeps of it.
void expectSameBase(Game& game);
