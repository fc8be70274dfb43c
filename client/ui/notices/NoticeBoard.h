#pragma once

namespace Rivu {
// The server's notice board, a page of the activities' window. It opens once a day, when the player enters the lobby.
struct NoticeBoard {
	// Whether it has notices that the player has yet to see today.
	static bool IsDue();
	// Whether it could not open in its turn, and can now. Tells so once.
	static bool TakePostponed();
	// Opens the board once its files are there.
	static void Open();

	static bool IsSeen();
	static void SetSeen(bool isSeen);
};
}
