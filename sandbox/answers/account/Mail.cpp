// The player's mail: reading letters, taking their gifts, and letters to other players.
#include "sandbox/shared/Mailbox.h"
#include "sandbox/shared/OtherPlayers.h"
#include "sandbox/shared/RedDots.h"

using namespace std;

namespace Rivu {
namespace {
	// The "code" of answers about a receiver who does not exist.
	constexpr int NOBODY = -2;

	struct SentLetter {
		int64_t receiverId = 0;
		Text text;
		double time = 0;
		SAVED_AS({"receiverId", receiverId}, {"words", text}, {"time", time});
	};

	// The letter that the player has sent last.
	const SavedValue<SentLetter> LAST_SENT{"lastSentLetter"};

	bool IsUnread(const Account &account, const Letter &letter)
	{
		return letter.gifts.Size() ? Mailbox::HasGifts(account, letter) : !Mailbox::IsMarked(account, letter, Mailbox::OPENED);
	}

	Json LetterToJson(const Account &account, const Letter &letter)
	{
		Json message{
			{"id", letter.id},
			{"time", letter.time},
			{"text", letter.text},
			{"from", letter.from},
			{"gameid", FISH_GAME},
			{"isRead", int(Mailbox::IsMarked(account, letter, Mailbox::OPENED))},
			{"isReceived", int(Mailbox::IsMarked(account, letter, Mailbox::EMPTIED))},
		};

		if(letter.kind == Mailbox::PLAYER)
			message.Set("from_uid", OtherPlayers::UserIdOf(account, letter.from).value_or(0));
		if(letter.gifts.IsEmpty())
			return message;

		Json assets = Json::Array();
		for(const Json &gift : letter.gifts.Items())
			assets.Append({{"itemId", gift.At("name")}, {"count", gift.At("count")}});
		message.Set("attachment", {{"typeid", "1"}, {"eventid", "gift"}, {"eventparam", 0}, {"create_time", 0}, {"assets", assets}});
		return message;
	}

	Json LettersOfKind(const Account &account, int kind)
	{
		Json messages = Json::Array();
		int unread = 0;
		for(const Letter &letter : Mailbox::VisibleLetters(account)) {
			if(letter.kind != kind || messages.Size() == Mailbox::MAX_LETTERS)
				continue;
			messages.Append(LetterToJson(account, letter));
			if(IsUnread(account, letter))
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

// Letters with gifts.
RED_DOT("message", const Account &account, double)
{
	return ranges::any_of(Mailbox::VisibleLetters(account), [&](const Letter &letter) { return Mailbox::HasGifts(account, letter); });
}

// The newest letter of another player, until it was read.
RED_DOT("slots_chat_msg", const Account &account, double)
{
	vector<Letter> letters = Mailbox::VisibleLetters(account);
	auto last = ranges::find(letters, Mailbox::PLAYER, &Letter::kind);
	return last != letters.end() && IsUnread(account, *last);
}

ANSWER("message_list")
{
	Mailbox::SettleMail(server);
	Reply(LettersOfKind(account, params.At("typeid").As<int>()));
}

ANSWER("message_read")
{
	const int id = params.At("msgid").As<int>();
	for(const Letter &letter : Mailbox::VisibleLetters(account)) {
		if(letter.id == id)
			Mailbox::SetMark(account, letter, Mailbox::OPENED);
	}
	Json letters = LettersOfKind(account, params.At("typeid").As<int>());
	letters.Set("readid", id);
	Reply(letters);
}

ANSWER("message_receive")
{
	const int id = params.At("msgid").As<int>();
	for(const Letter &letter : Mailbox::VisibleLetters(account)) {
		if(letter.id == id && Mailbox::HasGifts(account, letter))
			return Reply(Mailbox::PayGifts(account, letter));
	}
	Refuse();
}

ANSWER("message_del")
{
	// For the id 0, all letters without gifts are deleted.
	const int id = params.At("msgid").As<int>();
	const int kind = params.At("typeid").As<int>();
	for(const Letter &letter : Mailbox::VisibleLetters(account)) {
		if(letter.kind == kind && (!id || letter.id == id) && !Mailbox::HasGifts(account, letter))
			Mailbox::SetMark(account, letter, Mailbox::DELETED);
	}
	Reply(Json::Object());
}

ANSWER("message_send_chat_msg")
{
	// The price of a letter. The window reads it from game_client_ctl_get_info.json.
	constexpr int64_t LETTER_COINS = 1000;
	constexpr int TOO_FEW_COINS = -5, NO_WORDS = -9;
	constexpr double REPEAT_SECONDS = 600;

	int64_t to_uid = 0;
	Text msg_text;
	READ(params, to_uid, msg_text);

	// A client that has heard no answer sends the same letter again.
	const SentLetter last = account.Read(LAST_SENT);
	if(last.receiverId == to_uid && last.text == msg_text && Now() - last.time < REPEAT_SECONDS)
		return Reply(Json::Object());

	if(msg_text.empty())
		return Refuse(NO_WORDS);
	const Text receiver = OtherPlayers::NameOf(account, to_uid);
	if(receiver.empty())
		return Refuse(NOBODY);
	if(!account.Charge(Account::COINS, LETTER_COINS))
		return Refuse(TOO_FEW_COINS);

	account.Write(LAST_SENT, {.receiverId = to_uid, .text = msg_text, .time = Now()});
	// The receiver answers at once.
	Mailbox::WriteLetter(account, Now(), Mailbox::PLAYER, receiver, "Ahoy! Good to hear from you.");
	Reply(Json::Object());
}

ANSWER("game_check_user")
{
	const Text name = OtherPlayers::NameOf(account, params.At("to_uid").As<int64_t>());
	Reply({{"userId", USER_ID}, {"code", name.empty() ? NOBODY : 0}});
}
}
