#pragma once

#include "platform/text/TextField.h"

/// Drives the fields for an account's name and password, and the message line beneath them. Each field shows a grey
/// tip until the player starts on it. It listens for as long as it exists.
class AccountInput : public platform::Tracked {
public:
    /// A new account's name and password are limited in their characters and length; a login takes any.
    enum class Mode { Login, Register };

    /// `layout` holds the symbol "accountFields".
    AccountInput(const platform::Sprite& layout, Mode mode);

    void setZhanghao(const std::string& text);
    /// It keeps the colour of the tip until the player touches it.
    void setMima(const std::string& text) { fill(_password, text); }
    /// The name as it stands in its field; empty while the tip shows.
    std::string typedName() const { return _name.isStarted ? _name.field.text() : ""; }
    /// What is typed next goes to the name, or to the password if there is a name.
    void takeFocus();

    /// Whether the input may be sent. If not, the message line says why.
    bool check();
    void showMessage(std::string_view key);

    /// What the last check found: the name without its spaces, the password as typed.
    std::string name, mima;
    /// Offered again when the login window opens the next time in this run.
    static inline std::string cacheName;

private:
    struct Entry {
        platform::TextField& field;
        const char* tipKey;
        const char* registerCharacters;
        bool isSecret = false;
        bool isStarted = false;

        bool hasInput() const { return isStarted && !field.text().empty(); }
    };

    void listenTo(Entry& entry);
    void touch(Entry& entry);
    void fill(Entry& entry, const std::string& text);
    void showTip(Entry& entry);

    const Mode _mode;
    Entry _name;
    Entry _password;
    platform::TextField& _message;
};
