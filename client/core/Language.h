#pragma once

#include "Global.h"

namespace Rivu {
// The language that the game shows: English, or Chinese in one of its two scripts.
struct Language {
	static bool IsEnglish() { return Global::lang() == "EN"; }
	static bool IsSimplified() { return Global::lang() == "CN"; }
	static bool IsTraditional() { return Global::lang() == "TW"; }
};
}
