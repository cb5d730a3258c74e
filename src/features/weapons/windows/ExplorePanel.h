#pragma once

#include "features/weapons/rules/Exploring.h"
#include "ui/BasePanel.h"

class ScrollSet;

/// The explore tab, in what its two layouts share: the list of finds and the totals of today and yesterday.
class ExplorePanel : public BasePanel {
public:
    using Finds = std::vector<const WeaponFind*>;

    /// Shows the scene that is current, also when only its counts have changed.
    virtual void changeScene(const WeaponSearchSceneData& scene) = 0;
    virtual void updateFreeCountReloadTime() = 0;
    virtual void playExploreAnimation() {}
    /// All since the window opened, oldest first.
    virtual void updateMyDropList(const Finds& finds) { _finds = finds; }
    void updateExploreCounts();

protected:
    explicit ExplorePanel(std::string_view symbol);

    /// The first that a scene offers: for nothing if it has free explorations.
    static void exploreOnce();
    /// The key's text has the time until the next free one.
    static std::string reloadText(std::string_view key, const WeaponSearchSceneData& scene);
    /// Markup.
    static std::string lineFor(const WeaponFind& find);
    void refillDropList();

private:
    void showWeaponCenterDropListPanel();
    void showDialog(std::string_view name);

    ScrollSet& _dropList;
    Finds _finds;
};
