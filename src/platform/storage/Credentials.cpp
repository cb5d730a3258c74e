#include "platform/storage/Credentials.h"

#include "platform/time/Clock.h"

#include <deque>
#include <libsecret/secret.h>
#include <map>
#include <utility>

namespace platform {
namespace {

using Password = std::optional<std::string>;

/// Long enough for the player to unlock the keyring when the desktop asks.
constexpr Duration patience = 20s;
constexpr Duration pollingPeriod = 10ms;

const SecretSchema schema{"application.AccountPassword",
                          SECRET_SCHEMA_NONE,
                          {{"program", SECRET_SCHEMA_ATTRIBUTE_STRING}, {"account", SECRET_SCHEMA_ATTRIBUTE_STRING}}};

/// The desktop's keyring. It is given one errand at a time, so that a later change cannot overtake an earlier one.
/// A service that is missing or refuses is no fault: the password then lasts for this run.
class SecretService {
public:
    explicit SecretService(std::string program) : _program(std::move(program)) {}

    void store(const std::string& account, const std::string& password) {
        enqueue([=, this] {
            const std::string label = _program + ": " + account;
            secret_password_store(&schema, SECRET_COLLECTION_DEFAULT, label.c_str(), password.c_str(), nullptr, onDone,
                                  this, "program", _program.c_str(), "account", account.c_str(), nullptr);
        });
    }

    void forget(const std::string& account) {
        enqueue([=, this] {
            secret_password_clear(&schema, nullptr, onDone, this, "program", _program.c_str(), "account",
                                  account.c_str(), nullptr);
        });
    }

    void lookUp(const std::string& account, Credentials::Handler handler) {
        const auto ask = [=, this] {
            secret_password_lookup(&schema, nullptr, onFound, this, "program", _program.c_str(), "account",
                                   account.c_str(), nullptr);
        };
        enqueue(ask, std::move(handler));
    }

private:
    struct Errand {
        std::function<void()> begin;
        Credentials::Handler onFound;
    };

    void enqueue(std::function<void()> begin, Credentials::Handler onFound = {}) {
        _errands.push_back({std::move(begin), std::move(onFound)});
        if (_errands.size() == 1)
            beginNext();
    }

    void beginNext() {
        if (_errands.empty())
            return _polling.stop();
        _polling.every(pollingPeriod, [] { g_main_context_iteration(nullptr, FALSE); });
        _errands.front().begin();
    }

    static void onFound(GObject* source, GAsyncResult* result, gpointer service) {
        gchar* found = secret_password_lookup_finish(result, nullptr);
        static_cast<SecretService*>(service)->_errands.front().onFound(found ? Password(found) : std::nullopt);
        secret_password_free(found);
        onDone(source, result, service);
    }

    static void onDone(GObject*, GAsyncResult*, gpointer data) {
        auto& service = *static_cast<SecretService*>(data);
        service._errands.pop_front();
        service.beginNext();
    }

    std::string _program;
    std::deque<Errand> _errands;
    Timer _polling;
};

std::optional<SecretService> service;
/// What was stored, or forgotten, in this run. It is newer than anything that the service could say.
std::map<std::string, Password> ofThisRun;

} // namespace

void Credentials::useSecretService(std::string program) {
    if (!service)
        service.emplace(std::move(program));
}

void Credentials::store(const std::string& account, const std::string& password) {
    ofThisRun[account] = password;
    if (service)
        service->store(account, password);
}

void Credentials::forget(const std::string& account) {
    ofThisRun[account].reset();
    if (service)
        service->forget(account);
}

void Credentials::lookUp(const std::string& account, Owner owner, Handler handler) {
    const auto waiting = std::make_shared<Handler>(std::move(handler));
    const auto answerOnce = [account, waiting](const Password& found) {
        if (const Handler handler = std::exchange(*waiting, nullptr))
            handler(ofThisRun.contains(account) ? ofThisRun[account] : found);
    };
    const auto answerAfter = [=](Duration delay, const Password& found) {
        Clock::after(delay, owner, std::bind_front(answerOnce, found));
    };

    if (!service || ofThisRun.contains(account))
        return answerAfter(0s, std::nullopt);
    service->lookUp(account, std::bind_front(answerAfter, 0s));
    answerAfter(patience, std::nullopt);
}

} // namespace platform
