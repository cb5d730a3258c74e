/*
 * Combines rectangles by their edges and carries them through matrices. Results are new values;
 * nothing here changes its operands.
 */
#include "platform/foundation/Geometry.h"

#include <algorithm>

namespace platform {
namespace {

Rect between(double left, double top, double right, double bottom) {
    return {left, top, right - left, bottom - top};
}

} // namespace

Rect Rect::intersection(const Rect& other) const {
    // Where the two do not overlap, a side comes out zero or negative. Every such case becomes the
    // same zero rectangle.
    const Rect shared = between(std::max(x, other.x), std::max(y, other.y), std::min(right(), other.right()),
                                std::min(bottom(), other.bottom()));
    return shared.isEmpty() ? Rect{} : shared;
}

Rect Rect::united(const Rect& other) const {
    if (other.isEmpty())
        return *this;
    if (isEmpty())
        return other;
    return between(std::min(x, other.x), std::min(y, other.y), std::max(right(), other.right()),
                   std::max(bottom(), other.bottom()));
}

Rect Rect::normalized() const {
    // From x 10 and width -4 this makes x 6 and width 4.
    return {std::min(x, right()), std::min(y, bottom()), std::abs(width), std::abs(height)};
}

Rect Rect::roundedOut() const {
    constexpr double slack = 1e-6; // 100.00000001 is not worth another pixel
    return between(std::floor(x + slack), std::floor(y + slack), std::ceil(right() - slack),
                   std::ceil(bottom() - slack));
}

Rect Matrix::apply(const Rect& rect) const {
    const Point corner = apply(rect.topLeft());
    const Point across{a * rect.width, b * rect.width};
    const Point down{c * rect.height, d * rect.height};
    // The sides become two vectors, and their negative parts pull the corner back. A quarter turn
    // of a 4 by 2 rectangle at the origin gives across (0, 4) and down (-2, 0), so x is -2, the
    // width 2 and the height 4.
    return {corner.x + std::min(across.x, 0.0) + std::min(down.x, 0.0),
            corner.y + std::min(across.y, 0.0) + std::min(down.y, 0.0), std::abs(across.x) + std::abs(down.x),
            std::abs(across.y) + std::abs(down.y)};
}

Matrix Matrix::inverse() const {
    if (!isInvertible())
        return scaling(0, 0);
    const double area = a * d - b * c;
    // Doubling with tx 6 has area 4, so the way back halves and moves by -2 * 6 / 4 = -3: 10
    // returns to 2.
    return {d / area, -b / area, -c / area, a / area, (c * ty - d * tx) / area, (b * tx - a * ty) / area};
}

} // namespace platform
