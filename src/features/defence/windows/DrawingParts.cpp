/*
 * Turns the rows of drawings and suits into the markup that the windows show. Small functions each
 * make one line, and getTipString strings them together into the full tip. Drawings and suits
 * share one routine for their effects and differ in the text keys they hand it. The grey form of a
 * suit is made by recolouring the finished markup, so there is no second set of texts to keep in
 * step.
 */
#include "features/defence/windows/DrawingParts.h"

#include "core/global/Qualities.h"
#include "core/text/Locales.h"
#include "features/store/ItemNames.h"
#include "ui/controls/RemotePicture.h"

#include <algorithm>
#include <cctype>
#include <cstdio>

namespace {

std::string colourOfDrawing(const DefenceDrawingCfg& drawing) {
    char text[sizeof "#RRGGBBAA"];
    // Short values are padded to six digits, so 0xff00 becomes "#00ff00". The buffer has room for
    // eight digits, the most that 32 bits can need.
    std::snprintf(text, sizeof text, "#%06x", GLOBAL::getColorByQuality(drawing.quality));
    return text;
}

std::string effectLines(const DrawingEffects& effects, const std::string& signKey) {
    std::string lines;
    for (const DrawingEffect& effect : effects.counted()) {
        // Shares come in parts of 10000, so dividing by 100 gives whole percent: 600 reads "6%",
        // and 1250 reads "12%" because the fraction is dropped.
        const std::string amount =
            effect.isShare() ? std::to_string(effect.effectNum / 100) + "%" : std::to_string(effect.effectNum);
        // The direction is told by the text and not by the number: the key ends in 1 for an effect
        // that adds and in 2 for one that takes away.
        lines += "<li>" + GlobalFunction::getDrawingEffectName(static_cast<int>(effect.effectType)) +
                 Locales::Get(signKey + std::to_string(effect.adds() ? 1 : 2), positional(amount)) + "</li>";
    }
    return lines;
}

std::string getSuitEffectTip(const DefenceDrawingCfg& drawing) {
    const SuitDrawingCfg* suit = DefenceDrawingInfoManager::tables().suitOf(drawing);
    if (!suit)
        return {};
    // Part 2 of a suit of 4 puts "2/4" in brackets behind the name of the suit.
    const std::string part =
        Locales::joint("(") + std::to_string(drawing.suitPerID) + "/" + std::to_string(suit->suitNum) + ")";
    return Locales::Get("suitName_drawingTip", positional(localesSuitName(*suit) + part)) + "\n" +
           Locales::Get("suitEffect_drawingTip", positional(getSuitDrawingEffectStr(*suit)));
}

std::string withColoursGreyed(std::string markup) {
    constexpr std::string_view grey = "#999999";
    // Adding to the position, instead of subtracting from the size, keeps the unsigned sum from
    // wrapping when the text is shorter than a colour. The replacement is as long as what it
    // replaces, so the rest of the text stays in place. A '#' without six hex digits behind it is
    // left alone.
    for (std::size_t at = 0; at + grey.size() <= markup.size(); ++at) {
        const std::string_view digits = std::string_view(markup).substr(at + 1, grey.size() - 1);
        // The digit is taken as unsigned char because isxdigit is undefined for negative values,
        // which bytes of UTF-8 text can give.
        if (markup[at] == '#' && std::ranges::all_of(digits, [](unsigned char digit) { return std::isxdigit(digit); }))
            markup.replace(at, grey.size(), grey);
    }
    return markup;
}

} // namespace

void showDrawingPicture(platform::Holder& holder, const DefenceDrawingCfg& drawing) {
    RemotePicture::show(holder, GlobalFunction::getCardPathByID(drawing.id));
}

std::string localesName(const DefenceDrawingCfg& drawing) {
    return Locales::Get(drawing.name);
}

std::string localesSuitName(const SuitDrawingCfg& suit) {
    return Locales::Get(suit.suitName);
}

std::string colouredNameOf(const DefenceDrawingCfg& drawing) {
    return "<font color='" + colourOfDrawing(drawing) + "'>" + localesName(drawing) + "</font>";
}

std::string nameLineOf(const DefenceDrawingCfg& drawing) {
    // Colour and name go in as two arguments, in that order, so here the language pack sets the
    // colour, whereas colouredNameOf writes the tag itself.
    return Locales::Get("drawingName_drawingTip", positional(colourOfDrawing(drawing), localesName(drawing)));
}

std::string qualityLineOf(const DefenceDrawingCfg& drawing) {
    return Locales::Get("quality_drawingTip",
                        positional(colourOfDrawing(drawing), GLOBAL::getColorNameByQuality(drawing.quality)));
}

std::string levelLineOf(const DefenceDrawingCfg& drawing) {
    return Locales::Get("level_drawingTip", positional(drawing.level));
}

std::string getDefenceDrawingEffectTip(const DefenceDrawingCfg& drawing) {
    return effectLines(drawing.effects, "additionShow_");
}

std::string getSuitDrawingEffectStr(const SuitDrawingCfg& suit) {
    return effectLines(suit.effects, "suitAdditionShow_");
}

std::string getSuitTipIfAchieve(const DefenceDrawingCfg& drawing, const DrawingSet& fitted) {
    const SuitDrawingCfg* suit = DefenceDrawingInfoManager::tables().suitOf(drawing);
    // A drawing without a suit takes the second branch, where greying an empty text leaves it
    // empty.
    return suit && fitted.completes(*suit) ? getSuitEffectTip(drawing) : withColoursGreyed(getSuitEffectTip(drawing));
}

std::string getTipString(const DefenceDrawingCfg& drawing) {
    // The suit appears in its full colours here whether or not it is complete, as no fitted set is
    // known.
    return nameLineOf(drawing) + qualityLineOf(drawing) + levelLineOf(drawing) + "\n" +
           Locales::Get("effect_drawingTip") + getDefenceDrawingEffectTip(drawing) + getSuitEffectTip(drawing);
}
