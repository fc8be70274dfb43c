/*
 * Stores the two mail lists and turns single mails into texts for the window. A new list goes into
 * the private or the system store by its typeId, and the dots and rows read from there. WriteTo
 * leaves a recipient and requests both lists; the mail window takes the recipient when it opens.
 */
#include "Mail.h"

#include "client/core/PlayerName.h"
#include "client/net/CommonSender.h"
#include "client/tables/Config.h"
#include "engine/core/Format.h"

using namespace std;

namespace Rivu {
void Mail::SetMailData(const Mails &msg) { (msg.typeId == NetSender::PRIVATE_MAIL ? privateMailData : mailData) = msg; }

// Players can choose any name, "System" too: only the box tells whether the system wrote a mail. Its mails are named by their
// subject.
Text Mail::SenderOf(const Mails::Msgs &mail, bool isSystem)
{
	constexpr int MAX_LETTERS = 14;
	if(!isSystem)
		return PlayerName::Cut(mail.from, MAX_LETTERS);
	return Config::Str(mail.from == "System" ? "string_xitong" : mail.from);
}

Text Mail::TimeOf(const Mails::Msgs &mail)
{
	const Text &time = mail.time;
	constexpr string_view EXAMPLE = "2026-12-31 10:00";
	// The positions below need all 16 characters; a shorter text is shown as it came.
	if(time.size() < EXAMPLE.size())
		return time;
	const Text year = time.substr(0, 4);
	const Text month = time.substr(5, 2);
	const Text day = time.substr(8, 2);
	const Text hour = time.substr(11, 2);
	const Text minute = time.substr(14, 2);
	return Texts::Format(Config::Str("string_nianyueriqi"), {year, month, day, hour, minute});
}

bool Mail::IsDotDue(const Mails &mails)
{
	// The first mail counts as the newest. One with an attachment is left to the claim test, read
	// or not.
	const bool isNewestUnread = !mails.msgs.empty() && !mails.msgs[0].attachment && !mails.msgs[0].IsRead();
	return isNewestUnread || ranges::any_of(mails.msgs, &HasAttachment);
}

void Mail::WriteTo(int64_t userId)
{
	currentSendID = userId;
	NetSender::RequestMailInfo();
	NetSender::RequestPrivateMailInfo();
}

optional<int64_t> Mail::TakeRecipient() { return exchange<optional<int64_t>>(currentSendID, nullopt); }
}
