/*
 * Holds the two sides of a transfer and the steps that choose them.
 */
#pragma once

#include "features/generals/AdmiralOptData.h"
#include "ui/BasePanel.h"

/// Passes a share of one general's experience on to another.
class GeneralTeachPanel : public BasePanel {
public:
    GeneralTeachPanel() : BasePanel("General_TeachPanel") {}

private:
    void registerEvent() override;
    void setShow() override;

    void pickFor(void (GeneralTeachPanel::*offer)(const AdmiralOptData&));
    void offerGiver(const AdmiralOptData& general);
    void offerReceiver(const AdmiralOptData& general);
    void transfer();

    // Either may be empty; the offers keep both from being the same general.
    std::optional<AdmiralOptData> _giver, _receiver;
};
