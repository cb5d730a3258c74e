#include "server/answers/Answers.h"

namespace server {
namespace {

constexpr void (*features[])(Answers&) = {
    addSessionAnswers,
};

} // namespace

Answers::Answers() {
    for (const auto addRows : features)
        addRows(*this);
}

void Answers::answer(Session& session, const wire::Message& request) const {
    if (const auto row = _rows.find(request.GetDescriptor()); row != _rows.end())
        row->second(session, request);
}

} // namespace server
