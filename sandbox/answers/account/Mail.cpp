// The player's mail: reading mails, taking their gifts, and mails to other players.
#include "sandbox/shared/Mailbox.h"
#include "sandbox/shared/OtherPlayers.h"
#include "sandbox/shared/RedDots.h"

using namespace std;

namespace Rivu {
namespace {
	// The "code" of answers about a receiver who does not exist.
	constexpr int NOBODY = -2;

	// Only the last mail is kept. Sending A, B and then A again counts as three mails, and each is
	// paid for.
	struct SentMail {
		int64_t receiverId = 0;
		Text text;
		double time = 0;
		SAVED(receiverId, text, time);
	};

	// The mail that the player has sent last.
	const SavedValue<SentMail> LAST_SENT_MAIL{"lastSentMail"};

	bool IsUnread(const Account &account, const SavedMail &mail)
	{
		// A mail with gifts counts as unread until they are taken, even if it was opened. One
		// without gifts counts until it is opened.
		return mail.gifts.Size() ? Mailbox::HasGifts(account, mail) : !Mailbox::IsMarked(account, mail, Mailbox::OPENED);
	}

	Json MailToJson(const Account &account, const SavedMail &mail)
	{
		Json message{
			{"id", mail.id},
			{"time", mail.time},
			{"text", mail.text},
			{"from", mail.from},
			{"gameid", FISH_GAME},
			{"isRead", int(Mailbox::IsMarked(account, mail, Mailbox::OPENED))},
			{"isReceived", int(Mailbox::IsMarked(account, mail, Mailbox::EMPTIED))},
		};

		// A mail stores only the sender's name, so the id is looked up by it. A name that is not
		// found gives 0.
		if(mail.kind == Mailbox::PLAYER)
			message.Set("from_uid", OtherPlayers::UserIdOf(account, mail.from).value_or(0));
		// Mails without gifts go out with no "attachment" at all.
		if(mail.gifts.IsEmpty())
			return message;

		Json assets = Json::Array();
		for(const Json &gift : mail.gifts.Items())
			assets.Append({{"itemId", gift.At("name")}, {"count", gift.At("count")}});
		message.Set("attachment", {{"typeid", "1"}, {"eventid", "gift"}, {"eventparam", 0}, {"create_time", 0}, {"assets", assets}});
		return message;
	}

	Json MailsOfKind(const Account &account, int kind)
	{
		Json messages = Json::Array();
		int unread = 0;
		for(const SavedMail &mail : Mailbox::VisibleMails(account)) {
			// The limit holds for each kind. Mails beyond it are neither listed nor counted as
			// unread.
			if(mail.kind != kind || messages.Size() == Mailbox::MAX_MAILS)
				continue;
			messages.Append(MailToJson(account, mail));
			if(IsUnread(account, mail))
				++unread;
		}

		return {
			{"typeid", kind},
			{"recvCnt", unread},
			{"msgCnt", messages.Size()},
			{"msgs", messages},
		};
	}
}

// Mails with gifts.
RED_DOT("message", const Account &account, double)
{
	return ranges::any_of(Mailbox::VisibleMails(account), [&](const SavedMail &mail) { return Mailbox::HasGifts(account, mail); });
}

// The newest mail of another player, until it was read.
RED_DOT("slots_chat_msg", const Account &account, double)
{
	vector<SavedMail> mails = Mailbox::VisibleMails(account);
	// Takes the first mail from a player, so this relies on VisibleMails putting the newest first.
	// Older unread ones do not light the dot.
	auto last = ranges::find(mails, Mailbox::PLAYER, &SavedMail::kind);
	return last != mails.end() && IsUnread(account, *last);
}

ANSWER("message_list")
{
	// Comes before the list is built, so that the answer shows what it has changed.
	Mailbox::SettleMail(server);
	Reply(MailsOfKind(account, params.At("typeid").As<int>()));
}

ANSWER("message_read")
{
	const int id = params.At("msgid").As<int>();
	for(const SavedMail &mail : Mailbox::VisibleMails(account)) {
		// The mark is set before the list is made, so the answer already shows the mail as read.
		// If it has gifts, it still counts in "recvCnt".
		if(mail.id == id)
			Mailbox::SetMark(account, mail, Mailbox::OPENED);
	}
	Json mails = MailsOfKind(account, params.At("typeid").As<int>());
	mails.Set("readid", id);
	Reply(mails);
}

ANSWER("message_receive")
{
	const int id = params.At("msgid").As<int>();
	for(const SavedMail &mail : Mailbox::VisibleMails(account)) {
		// The check for gifts keeps a repeated request from being paid twice: it finds no match
		// and ends in the refusal below.
		if(mail.id == id && Mailbox::HasGifts(account, mail))
			return Reply(Mailbox::PayGifts(account, mail));
	}
	Refuse();
}

ANSWER("message_del")
{
	// For the id 0, all mails without gifts are deleted.
	const int id = params.At("msgid").As<int>();
	const int kind = params.At("typeid").As<int>();
	for(const SavedMail &mail : Mailbox::VisibleMails(account)) {
		// A mail that still has gifts stays even when it is named by its id, so that the player
		// cannot lose them. Others are only marked, and VisibleMails is read again for the next
		// list.
		if(mail.kind == kind && (!id || mail.id == id) && !Mailbox::HasGifts(account, mail))
			Mailbox::SetMark(account, mail, Mailbox::DELETED);
	}
	Reply(Json::Object());
}

ANSWER("message_send_chat_msg")
{
	// The price of a mail. The window reads it from game_client_ctl_get_info.json.
	constexpr int64_t MAIL_COINS = 1000;
	constexpr int TOO_FEW_COINS = -5, NO_WORDS = -9;
	constexpr double REPEAT_SECONDS = 600;

	int64_t to_uid = 0;
	Text msg_text;
	READ(params, to_uid, msg_text);

	// A client that has heard no answer sends the same mail again.
	const SentMail last = account.Read(LAST_SENT_MAIL);
	// The repeat is answered like a success but costs nothing. The stored time stays the same, so
	// the 600 seconds run from the mail that was paid for: after one sent at 1000, the same text
	// is taken as new from 1600 on.
	if(last.receiverId == to_uid && last.text == msg_text && Now() - last.time < REPEAT_SECONDS)
		return Reply(Json::Object());

	if(msg_text.empty())
		return Refuse(NO_WORDS);
	// Words and receiver are checked before the coins are spent, so a refused mail is free.
	const Text receiver = OtherPlayers::NameOf(account, to_uid);
	if(receiver.empty())
		return Refuse(NOBODY);
	if(!account.Spend(CurrencyId::COINS, MAIL_COINS))
		return Refuse(TOO_FEW_COINS);

	// Written only after payment. If a refused mail were noted, the next try would pass as a
	// repeat and never be sent.
	account.Write(LAST_SENT_MAIL, {.receiverId = to_uid, .text = msg_text, .time = Now()});
	// The receiver answers at once.
	Mailbox::WriteMail(account, Now(), Mailbox::PLAYER, receiver, "Ahoy! Good to hear from you.");
	Reply(Json::Object());
}

ANSWER("game_check_user")
{
	// Lets a client check a receiver before writing: an id without a name gives NOBODY, -2, and
	// any other gives 0.
	const Text name = OtherPlayers::NameOf(account, params.At("to_uid").As<int64_t>());
	Reply({{"userId", USER_ID}, {"code", name.empty() ? NOBODY : 0}});
}
}
