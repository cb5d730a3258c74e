#pragma once

#include "features/generals/AdmiralOptData.h"
#include "ui/BasePanel.h"

/// One of the own generals in full, and all that can be done with that one.
class GeneralInfoPanel : public BasePanel {
public:
    GeneralInfoPanel() : BasePanel("General_InfoPanel") {}

    void showGeneral(const AdmiralOptData& general);

private:
    void registerEvent() override;

    /// The text is asked for at each tap.
    void offerTip(std::string_view path, std::function<std::string()> text);
    void onSkillSlot(platform::DisplayObject& slot, int index);
    void postOrShowCentre();
    void takeOffOrBanish();
    bool isInLineUp() const;

    AdmiralOptData _general; ///< the panel is hidden until it has one
};
