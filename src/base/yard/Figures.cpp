#include "base/yard/Figures.h"

#include "base/yard/Housing.h"
#include "base/yard/Stock.h"
#include "core/global/Formats.h"
#include "core/global/Wealth.h"
#include "core/text/EmbedFontUtil.h"
#include "ui/View.h"

using namespace platform;

namespace {

std::string powerShare() {
    const std::string share = GLOBAL::FormatShare(BASE::_powerUsage, BASE::_powerProduction);
    return BASE::_powerUsage > BASE::_powerProduction ? EmbedFontUtil::createHtmlText(share, "#ff5040") : share;
}

} // namespace

BASE::Figures BASE::getResources() {
    return {.r1 = GLOBAL::FormatNumber(_resources.r1),
            .r2 = GLOBAL::FormatNumber(_resources.r2),
            .cash = GLOBAL::FormatNumber(_credits),
            .power = powerShare(),
            .pop = GLOBAL::FormatShare(GetHousingUsed(), GetHousingCapacity())};
}

void BASE::showFigures(View& window, const FigureFields& fields) {
    const Sprite& parts = window.material();
    const Figures figures = getResources();
    parts.get<TextField>(fields.metal).setText(figures.r1);
    parts.get<TextField>(fields.oil).setText(figures.r2);
    parts.get<TextField>(fields.power).setHtmlText(figures.power);
    parts.get<TextField>(fields.housing).setText(figures.pop);
    parts.get<TextField>(fields.credits).setText(figures.cash);
}
