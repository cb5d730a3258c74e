/*
 * Shows an amount in a field and has LiveField compare it with the stock again and again,
 * recolouring the text each time.
 */
#include "ui/controls/Price.h"

#include "core/global/Wealth.h"
#include "platform/layout/Painters.h"
#include "platform/text/TextField.h"
#include "ui/TextManager.h"
#include "ui/controls/LiveField.h"

using namespace platform;

std::int64_t Price::metal() {
    return BASE::_resources.r1;
}

std::int64_t Price::oil() {
    return BASE::_resources.r2;
}

std::int64_t Price::credits() {
    return BASE::_credits;
}

void Price::show(TextField& field, std::int64_t amount, Stock stock) {
    TextManager::setResource(field, TextManager::Kind::Number, amount);
    const Color affordable = field.format().color;
    const Color lacking = *colorNamed("red");
    // Captures the field by reference, which holds because the update ends with the field. An
    // amount equal to the stock counts as affordable.
    LiveField::keep(
        field, [=, &field, stock = std::move(stock)] { field.setTextColor(amount > stock() ? lacking : affordable); });
}
