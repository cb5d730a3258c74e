#pragma once

// The small windows that the bag opens. None of them sends anything itself.

#include "ui/WindowArguments.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/CountStepper.h"

/// Has a button that cancels and one that confirms.
class BagDialog : public Wnd_Base {
protected:
    explicit BagDialog(std::string_view symbol);
    /// The window closes before the action runs.
    void onConfirm(Action action);
};

/// How many items to use, to fetch or to throw away. It is opened with `UseCardArguments`.
class Wnd_UseCard : public BagDialog {
public:
    Wnd_UseCard() : BagDialog("useCardWindow") {}

private:
    void excuteBeforeOpen() override;

    CountStepper _count{material()};
};

struct ExpendBagArguments {
    int gridNum = 0; ///< that the expansion adds
    int cost = 0;
    Action confirmFunc;
};

/// Offers the bag's next level.
class Wnd_ExpendBag : public BagDialog {
public:
    Wnd_ExpendBag() : BagDialog("expendBagWindow") {}

private:
    void excuteBeforeOpen() override;
};

/// Asks whether to throw something away. It is opened with the `Action` that does it.
class Wnd_ThrowCard : public BagDialog {
public:
    Wnd_ThrowCard() : BagDialog("throwCardWindow") {}

private:
    void excuteBeforeOpen() override { onConfirm(arguments<Action>()); }
};

/// Asks for the base's new name. It is opened with the id of the rename card's record, and closed by `Renaming`.
class Wnd_ModifyName : public BagDialog {
public:
    Wnd_ModifyName() : BagDialog("modifyNameWindow") {}

private:
    void excuteBeforeOpen() override;
};
