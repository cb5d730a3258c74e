#pragma once

#include "features/activities/windows/ActivityPanel.h"
#include "launcher/edition/ItemsXmlLoaderProxy.h"

/// A card from the edition's store, whose holder collects credits every day.
class MonthCardPanel : public ActivityPanel {
public:
    MonthCardPanel();

    void updatePanel(const wire::Message& answer) override;
    void showResult(const wire::Message& answer) override;

private:
    void initActivityOther() override;
    void requestActivityInfo() override;
    void chooseProduct(const TopUpCatalogue& products);
    void showCard(std::int64_t cardEndTime);
    void showClaim(bool hasCard);
    void onClickBuy();

    bool _configLoaded = false;
    std::optional<std::string> _monthCardItemId;
    int _repayDay = 7; ///< a card with at most so many days left may be bought again
};
