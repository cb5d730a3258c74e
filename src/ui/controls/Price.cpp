#include "ui/controls/Price.h"

#include "base/BASE.h"
#include "platform/text/TextField.h"
#include "ui/GlobalConsts.h"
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
    LiveField::keep(field, [&field, amount, stock = std::move(stock), affordable = field.format().color] {
        field.setTextColor(amount > stock() ? GlobalConsts::COLOR_RED : affordable);
    });
}
