#pragma once

#include "Account.h"

namespace Rivu {
struct Festival {
	static bool IsOn(const Account &account, double now);
	// Players who did not begin here as newcomers have a festival of their own while there is a note of their gifts.
	static bool HasOwn(const Account &account);
};
}
