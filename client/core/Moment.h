#pragma once

namespace Rivu {
// A moment of the server's clock, in seconds since 1970. How long something lasts is a plain number of seconds: it is added to a moment, or
// lies between two. Time::Moment is one of the game's own clock.
enum class Moment : int64_t { NONE };

constexpr Moment operator+(Moment moment, int64_t seconds) { return Moment(int64_t(moment) + seconds); }
constexpr Moment operator-(Moment moment, int64_t seconds) { return Moment(int64_t(moment) - seconds); }
constexpr int64_t operator-(Moment later, Moment earlier) { return int64_t(later) - int64_t(earlier); }
}
