#pragma once

#include "client/core/Owned.h"

namespace Rivu {
// Arrange(Me::gold) = 500;
template <class T, class Owner> T &Arrange(Owned<T, Owner> &value) { return value.Mutable(); }
}
