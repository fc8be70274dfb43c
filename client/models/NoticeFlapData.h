#pragma once

#include "client/core/PerPlayer.h"
#include "engine/core/Json.h"

namespace Rivu {
// The notice board that opens when the player enters the lobby or the slots hall.
struct NoticeFlapData : Shared {
	// Called when the player enters the lobby or the slots hall.
	static void SendRequest();
	// The first answer raises "evt_notice_init".
	static void Apply(const Json &result);

	// Whether the next answer is the first one after entering.
	static inline PerPlayer<bool, NoticeFlapData> isInitFlap = false;
	// Whether the notice board may open by itself.
	static inline PerPlayer<bool, NoticeFlapData> needFlapFace = false;
	static inline PerPlayer<int32_t, NoticeFlapData> noticeCount = 0;
};
}
