#pragma once

#include "LobbyMessages.h"
#include "OnePlayer.h"

namespace Rivu {
// What the system writes to the player, and what other players do.
struct Mail {
	// Tells who shows it: "popup_mail_view" while no window is open, else "mail_list"; "read_mail" for a single one.
	static void SetMailData(const Mails &msg);

	// Letters that wait to be read or emptied.
	static int Waiting(const Mails &mails);

	static inline OnePlayer<Mails> mailData, privateMailData;
	static inline OnePlayer<bool> isShown = false;
	// The next window begins with a letter to that player.
	static inline OnePlayer<bool> isShowSendMail = false;
	static inline OnePlayer<int64_t> currentSendID = 0;
};
}
