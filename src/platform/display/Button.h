#pragma once

#include "platform/display/Sprite.h"

#include <map>

namespace platform {

/// Takes the pointer as one piece and shows the look that fits, beneath its other children (a caption, an icon).
class Button : public Sprite {
public:
    enum class Look { Up, Over, Down, Disabled };

    Button();

    /// A look that is not given is replaced by `Up`.
    void setLook(Look look, DisplayObjectPtr picture);
    Look look() const;

    bool enabled() const { return _enabled; }
    /// A disabled button still covers what lies beneath it, but is never clicked.
    void setEnabled(bool enabled);

    /// It puts away what it belongs to: the back key presses the foremost of these.
    bool closes() const { return _closes; }
    void setCloses(bool closes) { _closes = closes; }

protected:
    /// For buttons that do more with their look than swap a picture.
    virtual void onLookChanged() {}

private:
    friend class Input;

    void setPointer(bool over, bool pressed);
    void showLook();

    std::map<Look, DisplayObjectPtr> _pictures;
    bool _enabled = true;
    bool _closes = false;
    bool _over = false;
    bool _pressed = false;
};

} // namespace platform
