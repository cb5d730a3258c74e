#pragma once

/// Marks a body that others already call, but whose room is still to be built. `src/not-built-yet.txt` lists them
/// all: run `tools/not-built-yet` after adding or filling one. A test fails while list and code differ.
constexpr void notBuiltYet(const char* /*function*/) {}
