#pragma once

#include "MailMessages.h"
#include "client/core/PerPlayer.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Letters from the system and from other players.
struct Mail {
	static void SetMailData(const Mails &msg);

	// The letter has an attachment to collect.
	static bool HasAttachment(const Mails::Msgs &letter) { return letter.attachment && !letter.IsCollected(); }
	// The sender of a letter, or the subject if the system wrote it.
	static Text SenderOf(const Mails::Msgs &letter, bool isSystem);
	// In the player's language.
	static Text TimeOf(const Mails::Msgs &letter);
	// Whether there is an attachment to collect, or the newest letter is unread.
	static bool IsDotDue(const Mails &mails);

	// Opens the mail window with a new letter to this player.
	static void WriteTo(int64_t userId);
	static bool isShowSendMail() { return currentSendID.has_value(); }
	// The player to write to, if the window has been opened for that. Asked once, it is forgotten.
	static std::optional<int64_t> TakeRecipient();

	static inline PerPlayer<Mails, Mail> mailData, privateMailData;

private:
	// The next mail window opens with a new letter to this player.
	static inline PerPlayer<std::optional<int64_t>> currentSendID;
};
}
