#pragma once

#include "client/core/AtStart.h"
#include "engine/reflect/Reflect.h"

namespace Rivu {
// Gives scripts a function of a class that is described elsewhere, in a module that knows no scripts:
//
//     AT_START { AddStatic<Popup>("Show", &OpenPopup); }
template <class T, class F> void AddStatic(const char *name, F function) { Description<T>{ClassOf<T>()}.AddStatic(name, +function); }
}
