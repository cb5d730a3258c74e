#pragma once

#include "core/Action.h"
#include "features/weapons/WeaponBag.h"
#include "features/weapons/windows/WeaponComponentGrid.h"
#include "ui/BasePanel.h"
#include "ui/controls/Tabs.h"

/// The tab of the components, the signets or the books: it shows a `WeaponBag`, and passes on what is tapped.
class WeaponItemPanel : public BasePanel {
public:
    explicit WeaponItemPanel(WeaponKind kind);

    bool hasGrid(const platform::DisplayObject& object) const;
    /// Ends the pick, with its marks and its tip.
    void stopProcessEmptyGrid();

private:
    using Grid = WeaponComponentGrid;
    static constexpr int BAG_COUNT_PER_PAGE = 9;

    void initModule() override;
    void registerEvent() override;
    void setShow() override;

    std::vector<Grid> gridsNamed(const std::string& stem) const;
    void listenTo(Grid& grid, Action placeHere, Action takeOut);
    void onBagGridTapped(Grid& grid);
    void changeBagPage(int page);

    void showBag();
    void showLineUp();
    void showComposeSlots();
    void updateAbilityDesc();
    void showPartTip(const Grid& grid);
    void composeAnimation();

    WeaponBag& _weapons;
    std::vector<Grid> _bagGrids = gridsNamed("bag");
    std::vector<Grid> _equipGrids = gridsNamed("equipPanel");
    Grid _mainPart{part<platform::MovieClip>("mainPart")};
    Grid _secondPart{part<platform::MovieClip>("secondaryPart")};
    std::optional<Tabs> _labels; ///< books have one line-up only
    int _bagPageIndex = 0;
    platform::Weak<platform::DisplayObject> _flyingPart;
};
