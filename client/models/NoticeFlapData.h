#pragma once

#include "Json.h"
#include "PerPlayer.h"

namespace Rivu {
// The board of notices that the lobby and the slots hall put before a player who comes.
struct NoticeFlapData : Shared {
	// Who comes in asks for it, and the first answer raises "evt_notice_init".
	static void Ask();
	static void Take(const Json &result);

	static inline PerPlayer<bool> isInitFlap = false;
	static inline PerPlayer<bool> needFlapFace = false;
	static inline PerPlayer<int32_t> noticeCount = 0;
	// Who has seen it in this run.
	static inline PerPlayer<int64_t> FlapUserId = 0;
};
}
