// Events about players' profiles.
#pragma once

#include "ReadArgs.h"

namespace Rivu {
// "user_chg_name"
struct NameChanged {
	int32_t code = 0;
	Text name;
	int32_t isFree = 0;
};

// "user_chg_sex": only scripts hear it.
struct SexChanged {
	int32_t code = 0, sex = 0;
};

// "verify_call_back": the player to whom something is to be given.
struct ReceiverVerified {
	// 0 for a registered player.
	int32_t reason = 0;
	int64_t userId = 0;
	Text name;
};
}
