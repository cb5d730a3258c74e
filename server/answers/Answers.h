#pragma once

#include "net/CommunicateTypeList.h"
#include "net/Message.h"
#include "server/answers/Hooks.h"

#include <functional>
#include <map>
#include <unordered_map>
#include <vector>

namespace server {

class Building;
struct Operation;
struct Purchase;
enum class Refusal;

/// What the server does about each request on the game line. Each file of answers lies in the folder of its feature and
/// ends in a function that adds its rows and its hooks; that function is declared and listed in Answers.cpp.
class Answers {
public:
    using Code = CommunicateTypeList::BuildingModify;

    /// Starts with the rows of all features.
    Answers();

    // What a feature adds.

    /// Binds each function to the request that it takes.
    template <class... Request>
    void add(void (*... answers)(Session&, const Request&)) {
        (set<Request>(answers), ...);
    }

    /// Replaces an earlier row.
    template <class Request>
    void set(std::function<void(Session&, const Request&)> answer) {
        _rows[Request::descriptor()] = [answer = std::move(answer)](Session& session, const wire::Message& request) {
            answer(session, static_cast<const Request&>(request));
        };
    }

    /// One code of `RceBuildingModify`; see Operations.h. The second form is given the building that the request names.
    void addOperation(Code code, Refusal (*carryOut)(const Operation&));
    void addOperation(Code code, Refusal (*carryOut)(const Operation&, Building&));
    /// One store code of `RcePurchase`.
    void addPurchase(const std::string& code, Refusal (*carryOut)(const Purchase&));

    void hook(const Hooks& hooks) { _hooks.push_back(hooks); }

    // What the server does with it.

    /// A request without a row is dropped, with a warning.
    void answer(Session& session, const wire::Message& request) const;
    Refusal carryOut(const Operation& operation) const;
    Refusal carryOut(const Purchase& purchase) const;

    const std::vector<Hooks>& hooks() const { return _hooks; }
    /// Calls one hook of every feature that has it: `run(&Hooks::login, session)`.
    template <class Hook, class... Argument>
    void run(Hook Hooks::*hook, Argument&&... arguments) const {
        for (const Hooks& hooks : _hooks) {
            if (hooks.*hook)
                (hooks.*hook)(arguments...);
        }
    }

private:
    std::unordered_map<const wire::MessageClass*, std::function<void(Session&, const wire::Message&)>> _rows;
    std::map<int, std::function<Refusal(const Operation&)>> _operations;
    std::map<std::string, Refusal (*)(const Purchase&)> _purchases;
    std::vector<Hooks> _hooks;
};

} // namespace server
