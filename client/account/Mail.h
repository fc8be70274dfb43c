#pragma once

#include "Component.h"
#include "LobbyMessages.h"
#include "PerPlayer.h"

namespace Rivu {
// What the system writes to the player, and what other players do.
struct Mail {
	// Tells who shows it: "popup_mail_view" while no window is open, else "mail_list"; "read_mail" for a single one.
	static void SetMailData(const Mails &msg);

	// Something lies in it.
	static bool IsFull(const Mails::Msgs &letter) { return letter.attachment && letter.isReceived != 1; }
	// Something lies in a letter, or the newest one has not been read.
	static bool IsDue(const Mails &mails);

	static inline PerPlayer<Mails> mailData, privateMailData;
	static inline PerPlayer<bool> isShown = false;
	// The next window begins with a letter to that player.
	static inline PerPlayer<bool> isShowSendMail = false;
	static inline PerPlayer<int64_t> currentSendID = 0;
	// What lies in all letters is taken when they are known.
	static inline PerPlayer<bool> isTakingAll = false;
};
}
