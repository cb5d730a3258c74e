#pragma once

#include <cstdint>

/// What things are paid with, under the numbers that messages use.
enum class Resource { Metal = 1, Oil = 2, Credits = 3, Time = 4, Exploit = 5 };

/// So much metal (r1) and oil (r2).
struct MetalAndOil {
    std::int64_t r1 = 0;
    std::int64_t r2 = 0;

    bool operator==(const MetalAndOil&) const = default;
};

/// The member of a record that stands for metal or for oil: `amountOf(stock, Resource::Oil) += 5`.
constexpr auto& amountOf(auto& record, Resource metalOrOil) {
    return metalOrOil == Resource::Metal ? record.r1 : record.r2;
}
