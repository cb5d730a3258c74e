#pragma once

#include "platform/foundation/Json.h"

#include <string>
#include <vector>

/// Changes that the server has set for a later time.
class UPDATES {
public:
    /// Forgets those that wait; they belong to the base that is being left.
    static void Setup();
    /// Each record's "data" is the JSON text of a list of updates: [due time, code, arguments...].
    static void Process(const std::vector<platform::Json>& records);
    /// Applies those that are due, in the order of their arrival.
    static void Check();

    /// The ids of the records that were applied since the last export, as the JSON text of a list.
    static std::string exportAppliedUpdates();
    static void addAppliedUpdate(const std::string& id);
};
