/*
 * Builds matrices of 4 rows by 5 columns for colour changes, chains them, and runs them over an
 * image's pixels. The factors apply to colours that are not multiplied by alpha, so each pixel is
 * divided by its old alpha first and multiplied by its new one at the end. Rows are stored one
 * after another, each with its offset last.
 */
#include "platform/graphics/ColorMatrix.h"

#include <algorithm>

namespace platform {
namespace {

constexpr int rows = 4;
constexpr int columns = 5;
constexpr int offsetColumn = 4;

ColorMatrix scaledAndLifted(double factor, double lift) {
    ColorMatrix matrix = ColorMatrix::multiplying(factor, factor, factor);
    for (int row = 0; row < 3; ++row)
        matrix.values[row * columns + offsetColumn] = lift;
    return matrix;
}

double withinByte(double value) {
    return value > 255 ? 255 : value > 0 ? value : 0;
}

Pixel transformed(Pixel pixel, const double* row) {
    const double alpha = pixel >> 24;
    const double unmultiply = 255 / alpha;
    const double red = (pixel >> 16 & 0xff) * unmultiply;
    const double green = (pixel >> 8 & 0xff) * unmultiply;
    const double blue = (pixel & 0xff) * unmultiply;

    double result[rows];
    for (int channel = 0; channel < rows; ++channel, row += columns)
        result[channel] = withinByte(row[0] * red + row[1] * green + row[2] * blue + row[3] * alpha + row[4]);
    // The results are already clamped, so no colour can come out above its alpha.
    const double multiply = result[3] / 255;
    return Pixel(result[3] + 0.5) << 24 | Pixel(result[0] * multiply + 0.5) << 16 |
           Pixel(result[1] * multiply + 0.5) << 8 | Pixel(result[2] * multiply + 0.5);
}

} // namespace

ColorMatrix ColorMatrix::brightness(double amount) {
    return scaledAndLifted(1, (amount - 1) * 100);
}

ColorMatrix ColorMatrix::contrast(double amount) {
    // The offset keeps 128 in place: for 1.3 it is -38.4, and 128 × 1.3 - 38.4 is 128 again.
    return scaledAndLifted(amount, (1 - amount) * 128);
}

ColorMatrix ColorMatrix::saturation(double amount) {
    constexpr double lightness[] = {0.3, 0.6, 0.1};
    ColorMatrix matrix = multiplying(amount, amount, amount);
    // Each colour row's factors still add up to 1, so greys stay as they are at whatever amount.
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            matrix.values[row * columns + column] += (1 - amount) * lightness[column];
    return matrix;
}

ColorMatrix ColorMatrix::multiplying(double red, double green, double blue, double alpha) {
    return {{red, 0, 0, 0, 0, /**/ 0, green, 0, 0, 0, /**/ 0, 0, blue, 0, 0, /**/ 0, 0, 0, alpha, 0}};
}

ColorMatrix ColorMatrix::then(const ColorMatrix& next) const {
    ColorMatrix both;
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column) {
            // An offset of the first matrix goes through the factors of `next`, whose own offset
            // is added as it is.
            double sum = column == offsetColumn ? next.values[row * columns + offsetColumn] : 0;
            for (int channel = 0; channel < rows; ++channel)
                sum += next.values[row * columns + channel] * values[channel * columns + column];
            both.values[row * columns + column] = sum;
        }
    return both;
}

void ColorMatrix::applyTo(Image& image) const {
    // Alpha 0 is left out because `transformed` divides by it.
    for (Pixel& pixel : image.editPixels())
        if (pixel >> 24 != 0)
            pixel = transformed(pixel, values.data());
}

} // namespace platform
