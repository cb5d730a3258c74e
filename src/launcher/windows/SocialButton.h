#pragma once

#include "core/Action.h"
#include "ui/View.h"

/// The social network's button on a login window. It does what its caption says: binds the game account to a social
/// one, or logs in with that. A result that comes after the window has closed is not heard.
class SocialButton {
public:
    enum class Role { Hidden, Bind, Login };

    struct Plan {
        Role role = Role::Hidden;
        bool waitsForBind = true; ///< under the waiting indicator; a login always does
        Action onBound;
        Action beforeLogin; ///< before the launcher takes over with the social account
    };

    /// The window's layout holds the symbol "socialButton".
    explicit SocialButton(View& window) : _window(window) {}

    void setUp(Plan plan);

private:
    void bind();
    void onBound();
    void onBindError();
    void logIn();
    void handOver();

    View& _window;
    Plan _plan;
};
