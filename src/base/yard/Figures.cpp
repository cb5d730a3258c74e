/*
 * Formats the stock, credits, power and housing of the current base as text and puts them into a
 * window's fields. `showFigures` asks `getResources` for new strings on each call and keeps no
 * link to the window, so it has to be called again whenever the numbers change.
 */
#include "base/yard/Figures.h"

#include "base/yard/Housing.h"
#include "base/yard/Stock.h"
#include "core/global/Formats.h"
#include "core/global/Wealth.h"
#include "ui/View.h"

using namespace platform;

BASE::Figures BASE::getResources() {
    return {.r1 = GLOBAL::FormatNumber(_resources.r1),
            .r2 = GLOBAL::FormatNumber(_resources.r2),
            .cash = GLOBAL::FormatNumber(_credits),
            .power = GLOBAL::FormatShare(_powerUsage, _powerProduction),
            .pop = GLOBAL::FormatShare(GetHousingUsed(), GetHousingCapacity())};
}

void BASE::showFigures(View& window, const FigureFields& fields) {
    const Sprite& parts = window.material();
    const Figures figures = getResources();
    parts.get<TextField>(fields.metal).setText(figures.r1);
    parts.get<TextField>(fields.oil).setText(figures.r2);
    parts.get<TextField>(fields.power).setText(figures.power);
    parts.get<TextField>(fields.housing).setText(figures.pop);
    parts.get<TextField>(fields.credits).setText(figures.cash);
}
