// Letters to the player. Gifts in a letter are paid once.
#include "Mailbox.h"
#include "EventRuns.h"
#include "OtherPlayers.h"
#include "RedDots.h"
#include "engine/core/DateTime.h"
#include "engine/core/Format.h"
#include "sandbox/calendar/ServerDay.h"

using namespace std;

namespace Rivu {
namespace {
	struct SentLetter {
		int64_t receiverId = 0;
		Text text;
		double time = 0;
		SAVED_AS({"receiverId", receiverId}, {"words", text}, {"time", time});
	};

	// The letter that the player has sent last.
	const SavedValue<SentLetter> LAST_SENT{"lastSentLetter"};
	// The id of the newest letter to the player. No id is used again, as clients may still ask for a letter that is gone.
	const SavedValue<int> LAST_ID{"lastLetter", 99};

	// Letters of players who have been here for a while.
	const Letter FIRST_LETTERS[]{
		{
			.id = 1,
			.from = "System",
			.time = "2026-12-01 10:00:00",
			.text = "string_letter_welcome",
			.gifts = Account::Rewards({{Account::COINS, 5000}}),
		},
		{
			.id = 2,
			.from = "System",
			.time = "2026-11-28 08:30:00",
			.text = Texts::Format("购买{0}点券，获得{1}张点券", {60, 66}),
		},
		{
			.id = 3,
			.kind = Mailbox::PLAYER,
			.from = "Player2",
			.time = "2026-11-30 19:12:00",
			.text = "Thanks for the game last night!",
		},
	};

	// How many letters of a kind fit into one message.
	constexpr int MAX_LETTERS = 100;

	// What the player may have done with a letter.
	enum Mark { OPENED, EMPTIED, DELETED };

	// Whether the player has done that with the letter.
	SavedValue<bool> MarkOf(int letterId, Mark mark)
	{
		const Text letter = "letter" + to_string(letterId);
		switch(mark) {
			case OPENED: return {letter + "read"};
			case EMPTIED: return {letter + "taken"};
			case DELETED: return {letter + "gone"};
		}
		throw RangeError("no such mark");
	}

	bool IsMarked(const Account &account, const Letter &letter, Mark mark) { return account.Has(MarkOf(letter.id, mark)); }

	void RemoveMarks(Account &account, const Letter &letter)
	{
		for(Mark mark : {OPENED, EMPTIED, DELETED})
			account.Remove(MarkOf(letter.id, mark));
	}

	// Whether gifts are still in the letter.
	bool HasGifts(const Account &account, const Letter &letter) { return letter.gifts.Size() && !IsMarked(account, letter, EMPTIED); }

	bool IsUnread(const Account &account, const Letter &letter)
	{
		return letter.gifts.Size() ? HasGifts(account, letter) : !IsMarked(account, letter, OPENED);
	}

	Json PayGifts(Account &account, const Letter &letter)
	{
		account.Write(MarkOf(letter.id, EMPTIED), true);
		account.AddRewards(letter.gifts);
		return {{"msgid", letter.id}, {"rewards", letter.gifts}};
	}

	// Removes the oldest letters when there are too many, except those with gifts. When a player has sent the same letter several times,
	// only the newest stays.
	void RemoveOldLetters(Account &account, double now)
	{
		vector<Letter> letters = account.Read(Mailbox::LETTERS);
		const size_t before = letters.size();
		auto removeIf = [&](auto isOver) {
			erase_if(letters, [&](const Letter &letter) {
				if(!isOver(letter))
					return false;
				RemoveMarks(account, letter);
				return true;
			});
		};

		map<pair<Text, Text>, int> newest;
		for(const Letter &letter : letters)
			newest[{letter.from, letter.text}] = letter.id;
		removeIf([&](const Letter &letter) {
			const bool isRepeated = letter.kind == Mailbox::PLAYER && letter.gifts.IsEmpty() &&
				newest.at({letter.from, letter.text}) != letter.id;
			const bool hasExpired = letter.expiryTime && now >= double(*letter.expiryTime);
			return isRepeated || hasExpired || IsMarked(account, letter, DELETED);
		});

		for(Letter::Kind kind : {Mailbox::SYSTEM, Mailbox::PLAYER}) {
			int64_t surplus = ranges::count(letters, kind, &Letter::kind) - MAX_LETTERS;
			removeIf([&](const Letter &letter) { return letter.kind == kind && !HasGifts(account, letter) && surplus-- > 0; });
		}

		if(letters.size() != before)
			account.Write(Mailbox::LETTERS, letters);
	}

	// All that the player can see, newest first.
	vector<Letter> VisibleLetters(const Account &account)
	{
		vector<Letter> letters = account.Read(Mailbox::LETTERS);
		ranges::reverse(letters);
		if(!account.IsNewcomer())
			letters.insert(letters.end(), begin(FIRST_LETTERS), end(FIRST_LETTERS));
		erase_if(letters, [&](const Letter &letter) { return IsMarked(account, letter, DELETED); });
		return letters;
	}

	Json LetterToJson(const Account &account, const Letter &letter)
	{
		Json message{
			{"id", letter.id},
			{"time", letter.time},
			{"text", letter.text},
			{"from", letter.from},
			{"gameid", FISH_GAME},
			{"isRead", int(IsMarked(account, letter, OPENED))},
			{"isReceived", int(IsMarked(account, letter, EMPTIED))},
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
		for(const Letter &letter : VisibleLetters(account)) {
			if(letter.kind != kind || messages.Size() == MAX_LETTERS)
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

	multimap<Text, Mailbox::Writer> &Writers()
	{
		static multimap<Text, Mailbox::Writer> writers;
		return writers;
	}

	// Writes the letters of each new day.
	class DailyMail : public ServerFeature {
	public:
		using ServerFeature::ServerFeature;

		void Update() override
		{
			const int64_t today = ServerDay::DayNumber(server.Now());
			if(day == today)
				return;
			day = today;
			Mailbox::WriteAllUnclaimed(server);
		}

	private:
		int64_t day = ServerDay::DayNumber(server.Now());
	};
}

Letter Mailbox::WriteLetter(Account &account, double now, Kind kind, const Text &from, const Text &text, const Json &gifts,
	optional<int> days)
{
	vector<Letter> letters = account.Read(Mailbox::LETTERS);
	const int id = 1 + max(account.Read(LAST_ID), letters.empty() ? 0 : letters.back().id);
	account.Write(LAST_ID, id);

	letters.push_back({
		.id = id,
		.kind = kind,
		.from = from,
		.time = DateTime::Local(now).Format("yyyy-MM-dd HH:mm:ss"),
		.text = text,
		.gifts = gifts,
		.expiryTime = days ? optional(int64_t(now) + *days * ServerDay::DAY_SECONDS) : nullopt,
	});
	account.Write(Mailbox::LETTERS, letters);
	return letters.back();
}

void Mailbox::SendPaidLetter(Sandbox &server, const Text &from, const Text &text, const Json &gifts)
{
	Account &account = server.account;
	const Letter letter = WriteLetter(account, server.Now(), SYSTEM, from, text, gifts);
	vector<Letter> letters = account.Read(Mailbox::LETTERS);
	// Only the last letter with the same text is kept.
	erase_if(letters, [&](const Letter &other) {
		const bool isReplaced = other.text == text && other.id != letter.id;
		if(isReplaced)
			RemoveMarks(account, other);
		return isReplaced;
	});
	account.Write(Mailbox::LETTERS, letters);
	account.Write(MarkOf(letter.id, OPENED), true);

	Json result{{"action", "receive"}, {"code", 0}, {"text", text}};
	result.Merge(PayGifts(account, letter));
	server.Send("message", result);
}

void Mailbox::WriteUnclaimed(Account &account, double now, const Text &from, const map<Text, int64_t> &itemCounts, const Text &text)
{
	Json gifts = Json::Array();
	for(const auto &[itemName, count] : itemCounts) {
		if(count)
			gifts.Append({{"name", itemName}, {"count", count}});
	}
	if(gifts.Size())
		WriteLetter(account, now, SYSTEM, from, text, gifts);
}

void Mailbox::WriteAllUnclaimed(Sandbox &server)
{
	for(const auto &[savedName, write] : Writers()) {
		if(server.account.SavedValues().Has(savedName))
			write(server);
	}
	EventRuns::Renew(server);
	RemoveOldLetters(server.account, server.Now());
}

bool Mailbox::RegisterWriter(const Text &savedName, Writer writer)
{
	Writers().emplace(savedName, writer);
	return true;
}

PREPARE("game_data", Sandbox &server)
{
	server.Start<DailyMail>();
	Mailbox::WriteAllUnclaimed(server);
}

// Letters with gifts.
RED_DOT("message", const Account &account, double)
{
	return ranges::any_of(VisibleLetters(account), [&](const Letter &letter) { return HasGifts(account, letter); });
}

// The newest letter of another player, until it was read.
RED_DOT("slots_chat_msg", const Account &account, double)
{
	vector<Letter> letters = VisibleLetters(account);
	auto last = ranges::find(letters, Mailbox::PLAYER, &Letter::kind);
	return last != letters.end() && IsUnread(account, *last);
}

ANSWER("message_list")
{
	Mailbox::WriteAllUnclaimed(server);
	Reply(LettersOfKind(account, params.At("typeid").As<int>()));
}

ANSWER("message_read")
{
	const int id = params.At("msgid").As<int>();
	if(ranges::count(VisibleLetters(account), id, &Letter::id))
		account.Write(MarkOf(id, OPENED), true);
	Json letters = LettersOfKind(account, params.At("typeid").As<int>());
	letters.Set("readid", id);
	Reply(letters);
}

ANSWER("message_receive")
{
	const int id = params.At("msgid").As<int>();
	for(const Letter &letter : VisibleLetters(account)) {
		if(letter.id == id && HasGifts(account, letter))
			return Reply(PayGifts(account, letter));
	}
	Refuse();
}

ANSWER("message_del")
{
	// For the id 0, all letters without gifts are deleted.
	const int id = params.At("msgid").As<int>();
	const int kind = params.At("typeid").As<int>();
	for(const Letter &letter : VisibleLetters(account)) {
		if(letter.kind == kind && (!id || letter.id == id) && !HasGifts(account, letter))
			account.Write(MarkOf(letter.id, DELETED), true);
	}
	Reply(Json::Object());
}

ANSWER("message_send_chat_msg")
{
	// The price of a letter. The window reads it from game_client_ctl_get_info.json.
	constexpr int64_t LETTER_COINS = 1000;
	constexpr int NOBODY = -2, TOO_FEW_COINS = -5, NO_WORDS = -9;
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
	constexpr int NOBODY = -2;
	const Text name = OtherPlayers::NameOf(account, params.At("to_uid").As<int64_t>());
	Reply({{"userId", USER_ID}, {"code", name.empty() ? NOBODY : 0}});
}
}
