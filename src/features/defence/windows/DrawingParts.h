#pragma once

#include "features/defence/DefenceDrawingInfoManager.h"
#include "platform/foundation/Lifetime.h"

#include <string>

// What the windows of the drawings have in common. All texts are markup.

namespace platform {
class Holder;
}

/// What the windows for fitting, raising and choosing are opened with.
struct DrawingSlot {
    platform::Weak<BuildingBase> building;
    FittedDrawing info; ///< of an empty slot, only the position
};

void showDrawingPicture(platform::Holder& holder, const DefenceDrawingCfg& drawing);

std::string localesName(const DefenceDrawingCfg& drawing);
std::string localesSuitName(const SuitDrawingCfg& suit);
/// Its name in the colour of its quality, and the three lines that begin its tip.
std::string colouredNameOf(const DefenceDrawingCfg& drawing);
std::string nameLineOf(const DefenceDrawingCfg& drawing);
std::string qualityLineOf(const DefenceDrawingCfg& drawing);
std::string levelLineOf(const DefenceDrawingCfg& drawing);

/// One line for each effect.
std::string getDefenceDrawingEffectTip(const DefenceDrawingCfg& drawing);
std::string getSuitDrawingEffectStr(const SuitDrawingCfg& suit);
/// Its suit and what that gives, in grey unless these drawings complete it. Empty if it belongs to none.
std::string getSuitTipIfAchieve(const DefenceDrawingCfg& drawing, const DrawingSet& fitted);
/// All that there is to say of it.
std::string getTipString(const DefenceDrawingCfg& drawing);
