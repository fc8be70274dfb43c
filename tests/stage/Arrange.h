#pragma once

#include "PerPlayer.h"

namespace Rivu {
// Arrange(Me::gold) = 500;
template <class T, class Owner> T &Arrange(PerPlayer<T, Owner> &value) { return value.Mutable(); }
}
