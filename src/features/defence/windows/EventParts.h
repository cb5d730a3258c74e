#pragma once

#include "features/defence/DefenceData.h"

#include <string>

// What several windows of the defence event have in common.

namespace platform {
class MovieClip;
class PaintedButton;
class Sprite;
} // namespace platform
class ScrollSet;

/// False, and the player is told, if the credits do not reach.
bool creditsCover(int price);

/// "+6%" or "+6".
std::string bonusAmountText(defence::BonusKind kind, int amount);
/// Fills the symbol "defenceBonusIcon", once. A tap explains the bonus.
void showBonusKind(platform::MovieClip& icon, defence::BonusKind kind);
/// Fills the four parts "total1" to "total4", once, with what the player has by now.
void showBonusTotals(platform::Sprite& layout);

/// Dark while it is not, though it still takes a tap: the window says why nothing comes of it.
void showAsOpen(platform::PaintedButton& button, bool isOpen);

/// Fills the symbol "itemIcon".
void showGotItem(platform::Sprite& icon, const GotItem& item);

/// A row of the symbol for each entry. Where it has a field "t4", that tells the gift of the place.
void showRanking(ScrollSet& list, const std::string& rowSymbol, const DefenceData::Ranking& ranking);
