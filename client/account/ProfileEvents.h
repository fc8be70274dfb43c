// Events about players' profiles.
#pragma once

#include "client/core/Raise.h"

namespace Rivu {
struct NameChanged {
	static constexpr const char *EVENT = "user_chg_name";
	// Always 0: a refusal raises nothing.
	int code = 0;
	Text name;
	int isFree = 0;
};

// Only scripts hear it.
struct SexChanged {
	static constexpr const char *EVENT = "user_chg_sex";
	// Always 0, likewise.
	int code = 0;
	int sex = 0;
};
}
