#pragma once

#include "Component.h"
#include "LobbyMessages.h"
#include "PerPlayer.h"

namespace Rivu {
// Letters from the system and from other players.
struct Mail {
	// Raises "popup_mail_view" while the mail window is closed, else "mail_list"; "read_mail" for a single letter.
	static void SetMailData(const Mails &msg);

	// The letter has an attachment to collect.
	static bool IsFull(const Mails::Msgs &letter) { return letter.attachment && letter.isReceived != 1; }
	// Whether there is an attachment to collect, or the newest letter is unread.
	static bool IsDue(const Mails &mails);

	static inline PerPlayer<Mails> mailData, privateMailData;
	static inline PerPlayer<bool> isShown = false;
	// The mail window opens with a new letter to currentSendID.
	static inline PerPlayer<bool> isShowSendMail = false;
	static inline PerPlayer<int64_t> currentSendID = 0;
	// All attachments are collected when the list arrives.
	static inline PerPlayer<bool> isClaimingAll = false;
};
}
