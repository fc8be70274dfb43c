#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
struct FortuneQuest {
	// Gives any player the quest. To newcomers it comes by itself, after the hall's guide.
	static void Begin(Account &account);
};
}
