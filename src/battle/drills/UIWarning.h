#pragma once

#include "core/Action.h"
#include "ui/controls/HudSheet.h"

/// The bar across the top that tells how a drill or the defence event stands, with a button to end it.
class UIWarning : public HudSheet {
public:
    explicit UIWarning(const std::string& stopCaption);

    /// The message is markup. Without an action the button goes, and does not come back.
    void Update(const std::string& message, Action stop = {});

private:
    void onStop();

    Action _buttonAction;
};

namespace MainUIs {

/// Puts the bar in the place of the HUD's others, and keeps taps off buildings and units.
/// Without a caption its button reads "Stop".
void beginWarning(const std::string& stopCaption = {});
void endWarning();

/// Null except between these two.
inline std::shared_ptr<UIWarning> UIWarning_;

} // namespace MainUIs
