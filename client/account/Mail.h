#pragma once

#include "MailMessages.h"
#include "client/core/PerPlayer.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Mails from the system and from other players.
struct Mail {
	static void SetMailData(const Mails &msg);

	// The mail has an attachment to claim.
	static bool HasAttachment(const Mails::Msgs &mail) { return mail.attachment && !mail.IsClaimed(); }
	// The sender of a mail, or the subject if the system wrote it.
	static Text SenderOf(const Mails::Msgs &mail, bool isSystem);
	// In the player's language.
	static Text TimeOf(const Mails::Msgs &mail);
	// Whether there is an attachment to claim, or the newest mail is unread.
	static bool IsDotDue(const Mails &mails);

	// Opens the mail window with a new mail to this player.
	static void WriteTo(int64_t userId);
	static bool isShowSendMail() { return currentSendID.has_value(); }
	// The player to write to, if the window has been opened for that. Asked once, it is forgotten.
	static std::optional<int64_t> TakeRecipient();

	static inline PerPlayer<Mails, Mail> mailData, privateMailData;

private:
	// The next mail window opens with a new mail to this player.
	static inline PerPlayer<std::optional<int64_t>> currentSendID;
};
}
