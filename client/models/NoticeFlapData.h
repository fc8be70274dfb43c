#pragma once

#include "Json.h"
#include "PerPlayer.h"

namespace Rivu {
// The notice board that opens when the player enters the lobby or the slots hall. Others only read its values.
struct NoticeFlapData : Shared {
	// Called when the player enters the lobby or the slots hall.
	static void SendRequest();
	// The first answer raises "evt_notice_init".
	static void Apply(const Json &result);

	static bool HasSeenBoard(int64_t userId) { return FlapUserId == userId; }
	static void MarkBoardSeen(int64_t userId) { FlapUserId = userId; }
	// The board has something new.
	static void MarkBoardUnseen() { FlapUserId = 0; }

	// Whether the next answer is the first one after entering.
	static inline PerPlayer<bool, NoticeFlapData> isInitFlap = false;
	// Whether the notice board may open by itself.
	static inline PerPlayer<bool, NoticeFlapData> needFlapFace = false;
	static inline PerPlayer<int32_t, NoticeFlapData> noticeCount = 0;

private:
	// The player who has seen the board in this run.
	static inline PerPlayer<int64_t> FlapUserId = 0;
};
}
