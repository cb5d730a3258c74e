#pragma once

#include <cstdint>

/// The prompt to rate the game. A player who has answered is asked again only after the operator has switched it off
/// and on. That is kept on the device, for all of its accounts.
class EvaluateInfo {
public:
    /// The first call of a run reads the operator's switch.
    static EvaluateInfo& getInstance();

    /// Apart from the tutorial and the edition's switch, which `POPUPS::showEvaluateWindow` adds.
    bool couldShowEvaluate() const;
    /// Asks, if all allows it.
    void showAlert();
    void setIsOpenEvaluate(bool isOn);

    /// What the server remembers. It has no say in whether the player is asked.
    void setEvaluateStatus(bool hasRated) { isAreadyEvaluate = hasRated; }
    bool isAreadyEvaluate = false;

private:
    EvaluateInfo();
    void goAndRate();
    void takeAnswer();
    void store() const;

    std::int64_t _armedAt = 0; ///< milliseconds of Unix time
    bool _isAnswered = false;
    bool _isArmed = false;
};

namespace POPUPS {

/// Whether the player may be asked now. It opens nothing.
bool showEvaluateWindow();

} // namespace POPUPS
