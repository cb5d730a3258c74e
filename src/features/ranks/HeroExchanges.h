#pragma once

/// Heroes, who are put together from pieces.
namespace CommunicateWatcher {

void requestPieceCount(int hero);
void requestComposeHero(int hero);

/// Its rows of the handler table.
void bindHeroHandlers();

} // namespace CommunicateWatcher
