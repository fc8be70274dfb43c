#pragma once

#include "client/core/PerPlayer.h"
#include "engine/core/Json.h"

namespace Rivu {
struct NoticeBoardState {
	// Whether the board may open by itself.
	bool needFlapFace = false;
	int noticeCount = 0;
};

// The notice board that opens when the player enters the lobby or the slots hall.
struct NoticeFlapData : Shared {
	static void SendRequest();
	// The first answer raises "evt_notice_init".
	static void Apply(const Json &result);

	// Whether the next answer is the first one after entering.
	static inline PerPlayer<bool, NoticeFlapData> isInitFlap = false;
	static inline PerPlayer<NoticeBoardState, NoticeFlapData> board;
};
}
