#pragma once

#include "features/generals/windows/GeneralParts.h"
#include "ui/BasePanel.h"

#include <set>

/// Banishes many generals of the three lowest qualities at once. A switch chooses all of one quality who are not
/// posted; a tap spares one.
class GeneralBanishPanel : public BasePanel {
public:
    GeneralBanishPanel() : BasePanel("General_BanishPanel") {}

    void resetPanel();

private:
    void registerEvent() override;
    void setShow() override;

    void toggleQuality(int quality);
    void removeGeneral(int id);
    void askToBanish();
    std::int64_t soulOfChosen() const;

    Generals _chosen;
    std::set<int> _qualities; ///< whose switches are on
    PagedStrip& _pages = generals::makePages(material());
};
