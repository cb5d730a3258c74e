#include "base/yard/Figures.h"

#include "base/yard/Housing.h"
#include "base/yard/Stock.h"
#include "core/global/Formats.h"
#include "core/global/Wealth.h"

BASE::Figures BASE::getResources() {
    return {.r1 = GLOBAL::FormatNumber(_resources.r1),
            .r2 = GLOBAL::FormatNumber(_resources.r2),
            .cash = GLOBAL::FormatNumber(_credits),
            .power = GLOBAL::FormatShare(_powerUsage, _powerProduction),
            .pop = GLOBAL::FormatShare(GetHousingUsed(), GetHousingCapacity())};
}
