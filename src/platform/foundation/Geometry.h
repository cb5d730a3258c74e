#pragma once

#include <cmath>
#include <numbers>

namespace platform {

constexpr double toRadians(double degrees) {
    return degrees * std::numbers::pi / 180;
}
constexpr double toDegrees(double radians) {
    return radians * 180 / std::numbers::pi;
}

/// x grows to the right, y downwards.
struct Point {
    double x = 0;
    double y = 0;

    double length() const { return std::hypot(x, y); }
    Point operator+(Point other) const { return {x + other.x, y + other.y}; }
    Point operator-(Point other) const { return {x - other.x, y - other.y}; }
    Point operator*(double factor) const { return {x * factor, y * factor}; }
    bool operator==(const Point&) const = default;
};

struct Size {
    double width = 0;
    double height = 0;

    bool operator==(const Size&) const = default;
};

struct Rect {
    double x = 0;
    double y = 0;
    double width = 0;
    double height = 0;

    double right() const { return x + width; }
    double bottom() const { return y + height; }
    Point topLeft() const { return {x, y}; }
    Point center() const { return {x + width / 2, y + height / 2}; }
    Size size() const { return {width, height}; }

    bool isEmpty() const { return !(width > 0 && height > 0); }
    /// The left and top edges belong to the rectangle, the right and bottom ones do not.
    bool contains(Point point) const { return point.x >= x && point.x < right() && point.y >= y && point.y < bottom(); }
    /// None of the edges counts.
    bool surrounds(Point point) const { return point.x > x && point.x < right() && point.y > y && point.y < bottom(); }
    bool intersects(const Rect& other) const { return !intersection(other).isEmpty(); }

    Rect intersection(const Rect& other) const;
    /// The smallest rectangle around both; an empty one does not count.
    Rect united(const Rect& other) const;
    Rect moved(Point by) const { return {x + by.x, y + by.y, width, height}; }
    Rect grown(double margin) const { return {x - margin, y - margin, width + 2 * margin, height + 2 * margin}; }
    /// The same area with no negative side.
    Rect normalized() const;
    /// The smallest rectangle of whole pixels around this one.
    Rect roundedOut() const;

    bool operator==(const Rect&) const = default;
};

/// Takes (x, y) to (a x + c y + tx, b x + d y + ty).
struct Matrix {
    double a = 1;
    double b = 0;
    double c = 0;
    double d = 1;
    double tx = 0;
    double ty = 0;

    static Matrix translation(Point by) { return {1, 0, 0, 1, by.x, by.y}; }
    static Matrix scaling(double x, double y) { return {x, 0, 0, y, 0, 0}; }
    /// Scales, then turns clockwise, then moves.
    static Matrix placing(Point position, double scaleX, double scaleY, double radians) {
        if (radians == 0)
            return {scaleX, 0, 0, scaleY, position.x, position.y};
        const double cos = std::cos(radians);
        const double sin = std::sin(radians);
        return {cos * scaleX, sin * scaleX, -sin * scaleY, cos * scaleY, position.x, position.y};
    }

    Point apply(Point point) const { return {a * point.x + c * point.y + tx, b * point.x + d * point.y + ty}; }
    /// The upright rectangle around the moved corners.
    Rect apply(const Rect& rect) const;

    /// First `inner`, then this one.
    Matrix operator*(const Matrix& inner) const {
        return {a * inner.a + c * inner.b, b * inner.a + d * inner.b,        a * inner.c + c * inner.d,
                b * inner.c + d * inner.d, a * inner.tx + c * inner.ty + tx, b * inner.tx + d * inner.ty + ty};
    }

    bool isInvertible() const { return std::isnormal(a * d - b * c); }
    /// The way back. A matrix that flattens everything has none; its inverse takes all points to the origin.
    Matrix inverse() const;

    /// The same, but the origin lands on the nearest corner of a pixel.
    Matrix onWholePixels() const { return {a, b, c, d, std::floor(tx + 0.5), std::floor(ty + 0.5)}; }

    bool isUpright() const { return b == 0 && c == 0; }
    /// How long a step of one along x and along y becomes.
    Point scale() const { return {std::hypot(a, b), std::hypot(c, d)}; }

    bool operator==(const Matrix&) const = default;
};

} // namespace platform
