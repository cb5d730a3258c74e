/*
 * Lets the player pick a picture through the desktop portal on D-Bus, without blocking. Choosing
 * stores the owner and handler and opens the dialog; a timer then runs GLib's main context, from
 * which the bus connection, the reply and the closing signal arrive as callbacks. Each way of
 * ending goes through finish, which passes the choice to the stored handler. A handler being set
 * is what marks the chooser as open.
 */
#include "platform/device/FileChooser.h"

#include "platform/time/Clock.h"

#include <gio/gio.h>
#include <utility>

namespace platform {
namespace {

using ChoiceOutcome = FileChooser::Choice::Outcome;

/// The dialog as every desktop offers it on the session bus: a call opens it, and a signal tells how it ended.
class DesktopPortal {
public:
    void open(std::string title) {
        _title = std::move(title);
        // The callbacks below are delivered only while GLib's context is being run. FALSE makes
        // each run return at once when there is nothing to do.
        _polling.every(10ms, [] { g_main_context_iteration(nullptr, FALSE); });
        // The connection and its signal subscription are kept from the first time, so later
        // dialogs ask straight away.
        if (_bus)
            askForFile();
        else
            g_bus_get(G_BUS_TYPE_SESSION, nullptr, onBus, this);
    }

private:
    static constexpr const char* service = "org.freedesktop.portal.Desktop";
    static constexpr const char* requestToken = "choosePicture"; ///< the last part of the request's path

    static void onBus(GObject*, GAsyncResult* result, gpointer data) {
        auto& portal = *static_cast<DesktopPortal*>(data);
        portal._bus = g_bus_get_finish(result, nullptr);
        if (!portal._bus)
            return portal.end({ChoiceOutcome::NoChooser});
        // A shared bus connection otherwise ends the process when the bus closes it.
        g_dbus_connection_set_exit_on_close(portal._bus, FALSE);
        // Subscribed before the first request is sent, so that even a quick answer is heard.
        g_dbus_connection_signal_subscribe(portal._bus, service, "org.freedesktop.portal.Request", "Response", nullptr,
                                           nullptr, G_DBUS_SIGNAL_FLAGS_NONE, onResponse, data, nullptr);
        portal.askForFile();
    }

    void askForFile() {
        GVariant* arguments = g_variant_new_parsed(
            "('', %s, {'handle_token': <%s>, 'filters': <[('PNG, JPEG', [(@u 1, 'image/png'), (1, 'image/jpeg')])]>})",
            _title.c_str(), requestToken);
        g_dbus_connection_call(_bus, service, "/org/freedesktop/portal/desktop", "org.freedesktop.portal.FileChooser",
                               "OpenFile", arguments, nullptr, G_DBUS_CALL_FLAGS_NONE, -1, nullptr, onOpened, this);
    }

    static void onOpened(GObject*, GAsyncResult* result, gpointer data) {
        auto& portal = *static_cast<DesktopPortal*>(data);
        // This reply only says that the request was accepted. The choice itself comes with the
        // signal, so just a failure ends things here.
        g_autoptr(GVariant) request = g_dbus_connection_call_finish(portal._bus, result, nullptr);
        if (!request)
            portal.end({ChoiceOutcome::NoChooser});
    }

    static void onResponse(GDBusConnection*, const gchar*, const gchar* path, const gchar*, const gchar*,
                           GVariant* response, gpointer portal) {
        // The subscription names no path and so hears every request of the portal. The token at
        // the end of the path picks out ours, and the type is checked before the values are
        // unpacked.
        if (g_str_has_suffix(path, requestToken) && g_variant_is_of_type(response, G_VARIANT_TYPE("(ua{sv})")))
            static_cast<DesktopPortal*>(portal)->end(choiceIn(response));
    }

    static FileChooser::Choice choiceIn(GVariant* response) {
        guint32 failure = 0;
        g_autoptr(GVariant) results = nullptr;
        g_variant_get(response, "(u@a{sv})", &failure, &results);
        g_auto(GStrv) addresses = nullptr;
        // Any code but 0 means that no file was picked. An answer without addresses is treated the
        // same way.
        if (failure != 0 || !g_variant_lookup(results, "uris", "^as", &addresses) || !addresses[0])
            return {ChoiceOutcome::Cancelled};
        // Gives null for an address that is not a local file; the choice then carries an empty
        // path.
        g_autofree gchar* file = g_filename_from_uri(addresses[0], nullptr, nullptr);
        return {ChoiceOutcome::Chosen, file ? file : ""};
    }

    void end(FileChooser::Choice choice) {
        _polling.stop();
        FileChooser::finish(std::move(choice));
    }

    GDBusConnection* _bus = nullptr;
    std::string _title;
    Timer _polling;
};

std::optional<DesktopPortal> desktopPortal;
Owner chooserOwner = Owner::none();
FileChooser::Handler onChoice;

} // namespace

void FileChooser::choosePicture(const std::string& title, Owner owner, Handler handler) {
    // Asked before the new handler is stored, since from then on isOpen() is true.
    const bool wasOpen = isOpen();
    chooserOwner = owner;
    onChoice = std::move(handler);
    if (desktopPortal && !wasOpen)
        desktopPortal->open(title);
}

bool FileChooser::isOpen() {
    return onChoice != nullptr;
}

void FileChooser::useDesktop() {
    if (!desktopPortal)
        desktopPortal.emplace();
}

void FileChooser::finish(Choice choice) {
    // The exchange empties the handler at once, so a second finish does nothing, and the handler
    // can itself open a new dialog when it runs.
    if (isOpen())
        Clock::soon(chooserOwner, std::bind_front(std::exchange(onChoice, nullptr), std::move(choice)));
}

} // namespace platform
