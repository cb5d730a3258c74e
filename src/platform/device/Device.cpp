/*
 * Answers questions about the machine from SDL, GLib and Linux system calls, and keeps what the
 * runtime has told the program in one shared state. Whether the desktop is in use decides how the
 * clipboard and addresses are handled: without it they touch nothing outside the program. Both
 * kinds of address, web and mail, end in the same helper, which notes them before it tries to open
 * them.
 */
#include "platform/device/Device.h"

#include "platform/foundation/Crypto.h"
#include "platform/foundation/Log.h"
#include "platform/foundation/Strings.h"
#include "platform/network/Url.h"

#include <SDL.h>
#include <fstream>
#include <gio/gio.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <netpacket/packet.h>
#include <sys/utsname.h>
#include <unistd.h>

namespace platform {
namespace {

struct State {
    EventDispatcher events;
    bool active = true;
    bool usesDesktop = false;
    Size screenSize{1280, 720};
    Device::Parameters launchParameters;
    std::string clipboard;
    std::vector<std::string> openedAddresses;
    std::optional<int> exitCode;
};

State& state() {
    // Made on first use, so it is ready however early another part of the program asks for it.
    static State instance;
    return instance;
}

// Frees with SDL_free what SDL hands over. A null pointer may be passed in and is not freed.
template <class T>
std::unique_ptr<T, decltype(&SDL_free)> owned(T* fromSdl) {
    return {fromSdl, SDL_free};
}

utsname systemNames() {
    // Zeroed first, so that the names are empty strings if the call fails.
    utsname names{};
    uname(&names);
    return names;
}

std::string hardwareAddress(const sockaddr_ll& link) {
    std::vector<std::string> bytes;
    // The length comes with the entry, so it is also held to the size of the array that is read.
    for (std::size_t index = 0; index < link.sll_halen && index < sizeof link.sll_addr; ++index)
        bytes.push_back(toHex(std::string(1, static_cast<char>(link.sll_addr[index]))));
    return join(bytes, ":");
}

/// SDL never hears whether anything was found that opens the address.
bool hasProgramFor(const std::string& address) {
    // "mailto:someone" gives "mailto". Without a colon the whole text is taken as the scheme.
    const std::string scheme = address.substr(0, address.find(':'));
    g_autoptr(GAppInfo) program = g_app_info_get_default_for_uri_scheme(scheme.c_str());
    return program || std::getenv("BROWSER");
}

bool open(const std::string& address) {
    // Noted before the attempt, so the list also holds addresses that could not be opened.
    state().openedAddresses.push_back(address);
    if (!state().usesDesktop)
        return true;
    if (SDL_OpenURL(address.c_str()) == 0)
        return hasProgramFor(address);
    warn(std::string("cannot open an address: ") + SDL_GetError());
    return false;
}

} // namespace

EventDispatcher& Device::events() {
    return state().events;
}

bool Device::isActive() {
    return state().active;
}

Size Device::screenSize() {
    return state().screenSize;
}

std::string Device::language() {
    const auto locale = owned(SDL_GetPreferredLocales());
    // Looks for the name inside "C POSIX", so both of these locales, which name no language, count
    // as English.
    if (!locale || !locale->language || contains("C POSIX", locale->language))
        return "en";
    // Only the first preferred locale is used: "de" with "AT" gives "de-AT", and without a country
    // just "de".
    return locale->language + (locale->country ? '-' + std::string(locale->country) : "");
}

std::string Device::operatingSystem() {
    const utsname names = systemNames();
    return std::string(names.sysname) + ' ' + names.release;
}

std::string Device::processor() {
    const std::string machine = systemNames().machine;
    // Matches "x86_64" as well as "i686".
    if (contains(machine, "86"))
        return "x86";
    return machine.starts_with("arm") || machine.starts_with("aarch") ? "ARM" : machine;
}

std::size_t Device::memoryInUse() {
    std::size_t mappedPages = 0, residentPages = 0;
    // The first two numbers in statm count pages, mapped and resident. Only the resident ones are
    // used: 2560 pages of 4096 bytes make 10485760. If the file cannot be read, the result is 0.
    std::ifstream("/proc/self/statm") >> mappedPages >> residentPages;
    return residentPages * sysconf(_SC_PAGESIZE);
}

std::vector<NetworkInterface> Device::networkInterfaces() {
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0)
        return {};
    std::vector<NetworkInterface> interfaces;
    for (const ifaddrs* entry = first; entry; entry = entry->ifa_next) {
        // An interface is listed once for each of its addresses, and the packet entry is the one
        // with the hardware address. An entry may have no address at all; it is kept, with an
        // empty one.
        const auto* link = reinterpret_cast<const sockaddr_ll*>(entry->ifa_addr);
        if (!link || link->sll_family == AF_PACKET) // the other entries are their internet addresses
            interfaces.push_back(
                {entry->ifa_name, link ? hardwareAddress(*link) : "", (entry->ifa_flags & IFF_RUNNING) != 0});
    }
    // The list belongs to us and is freed only now, after the names have been copied out of it.
    freeifaddrs(first);
    return interfaces;
}

const Device::Parameters& Device::launchParameters() {
    return state().launchParameters;
}

std::string Device::clipboard() {
    return state().usesDesktop ? owned(SDL_GetClipboardText()).get() : state().clipboard;
}

void Device::setClipboard(const std::string& text) {
    state().clipboard = text;
    if (state().usesDesktop)
        SDL_SetClipboardText(text.c_str());
}

void Device::keepAwake() {
    SDL_DisableScreenSaver();
}

bool Device::openWebAddress(const std::string& url) {
    if (Url::isWeb(url))
        return open(url);
    warn("refused to open an address that is neither http nor https");
    return false;
}

bool Device::openMail(const std::string& to, const std::string& subject, const std::string& body) {
    Json fields = Json::object();
    if (!subject.empty())
        fields["subject"] = subject;
    if (!body.empty())
        fields["body"] = body;
    // Encoding turns "@" into "%40"; it is put back so that the address keeps its usual form.
    return open(Url::withQuery("mailto:" + replaceAll(Url::encode(to), "%40", "@"), Url::query(fields)));
}

const std::vector<std::string>& Device::openedAddresses() {
    return state().openedAddresses;
}

void Device::exit(int code) {
    // A code that is already set stays: exit(1) followed by exit(0) leaves 1.
    state().exitCode = state().exitCode.value_or(code);
}

std::optional<int> Device::exitCode() {
    return state().exitCode;
}

void Device::useDesktop() {
    state().usesDesktop = true;
}

void Device::setScreenSize(Size size) {
    state().screenSize = size;
}

void Device::setLaunchParameters(Parameters parameters) {
    state().launchParameters = std::move(parameters);
}

void Device::setActive(bool active) {
    // The new value is in place before the event goes out, so a listener that calls isActive()
    // already sees it.
    if (std::exchange(state().active, active) != active)
        events().dispatchEvent(active ? activate : deactivate);
}

} // namespace platform
