#pragma once

#include <optional>

/// The track that suits what happens on the map, for `SOUNDS::MusicIntensity`; none while the tutorial picks it.
std::optional<int> fittingTrack();
