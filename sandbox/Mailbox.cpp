// Letters to the player. Gifts in a letter are paid once.
#include "Mailbox.h"
#include "DateTime.h"
#include "EventRuns.h"
#include "OtherPlayers.h"
#include "ReadNote.h"
#include "RedDots.h"
#include "ServerDay.h"

using namespace std;

namespace Rivu {
namespace {
	// The note with the saved letters, oldest first. New ids and the order of display both rely on
	// that.
	constexpr const char *OWN = "letters";

	struct Letter {
		int32_t id = 0, kind = Mailbox::SYSTEM;
		Text from, time, text;
		Json gifts = Json::Array();
		// When the letter expires; 0 for one that stays as long as there is room.
		int64_t until = 0;

		// Gifts are read apart from the rest: when they are missing or no array, the empty array
		// stays, and Size() and Items() can still be used on it.
		void Read(const Json &in)
		{
			READ(in, id, kind, from, time, text, until);
			if(Json things = in.At("gifts"); things.IsArray())
				gifts = things;
		}

		Json Write() const
		{
			return {{"id", id}, {"kind", kind}, {"from", from}, {"time", time}, {"text", text}, {"gifts", gifts}, {"until", until}};
		}
	};
	// Letters of players who have been here for a while.
	const Letter LETTERS[]{
		{1, Mailbox::SYSTEM, "System", "2026-12-01 10:00:00", "string_letter_welcome", Account::Rewards({{Account::COINS, 5000}})},
		{2, Mailbox::SYSTEM, "System", "2026-11-28 08:30:00", "购买60点券，获得66张点券"},
		{3, Mailbox::PLAYER, "Player2", "2026-11-30 19:12:00", "Thanks for the game last night!"},
	};

	// How many letters of a kind fit into one message.
	constexpr int MAX_LETTERS = 100;

	// Note("read", 100) gives "letter100read". As the marks lie outside the letter, they work for
	// the fixed LETTERS too, which are not in the saved list.
	Text Note(const char *what, int id) { return Text("letter") + to_string(id) + what; }

	// Marks have to go with their letter because ids can come again: WriteLetter counts on from
	// the last letter, and from 100 when none is left. An old "taken" would make the gifts of a
	// new letter look paid.
	void Forget(Account &account, int id)
	{
		for(const char *what : {"read", "taken", "gone"})
			account.notes.Remove(Note(what, id));
	}

	// Whether gifts are still in the letter.
	bool IsFull(const Account &account, const Letter &letter)
	{
		return letter.gifts.Size() && !account.notes.Has(Note("taken", letter.id));
	}

	// A letter with gifts waits until they are taken, even if it has been read; others wait until
	// they are read.
	bool Waits(const Account &account, const Letter &letter)
	{
		return letter.gifts.Size() ? IsFull(account, letter) : !account.notes.Has(Note("read", letter.id));
	}

	vector<Letter> Own(const Account &account)
	{
		vector<Letter> letters;
		ReadMember(account.notes, OWN, letters);
		return letters;
	}

	void Save(Account &account, const vector<Letter> &letters)
	{
		Json kept = Json::Array();
		for(const Letter &letter : letters)
			kept.Append(letter.Write());
		account.notes.Set(OWN, kept);
	}

	// Does not check whether the gifts were paid before. Callers ask IsFull first or pass a letter
	// just written.
	Json PayOut(Account &account, const Letter &letter)
	{
		account.notes.Set(Note("taken", letter.id), 1);
		account.AddRewards(letter.gifts);
		return {{"msgid", letter.id}, {"rewards", letter.gifts}};
	}

	// Removes the oldest letters when there are too many, but none with gifts. What a player writes again stays once.
	void Tidy(Account &account, double now)
	{
		vector<Letter> letters = Own(account);
		// Counting starts at -100, so what is above 0 is the excess: 103 letters of a kind give 3.
		// A kind that is not listed here would start at 0, and all its letters would be too many.
		map<int, int64_t> tooMany{{Mailbox::SYSTEM, -MAX_LETTERS}, {Mailbox::PLAYER, -MAX_LETTERS}};
		for(const Letter &letter : letters)
			++tooMany[letter.kind];
		size_t before = letters.size();
		map<pair<Text, Text>, int> last;
		// Later letters overwrite earlier ones, which leaves the newest id for each sender and
		// text.
		for(const Letter &letter : letters)
			last[{letter.from, letter.text}] = letter.id;
		erase_if(letters, [&](const Letter &letter) {
			bool isAgain = letter.kind == Mailbox::PLAYER && !letter.gifts.Size() && last.at({letter.from, letter.text}) != letter.id;
			// Gifts protect a letter only from the limit below. One whose time is over goes even
			// when they were not taken.
			bool isOver = isAgain || account.notes.Has(Note("gone", letter.id)) || (letter.until && now >= double(letter.until));
			if(!isOver && (tooMany[letter.kind] <= 0 || IsFull(account, letter)))
				return false;
			// Each removal lowers the excess, so removal for lack of room ends as soon as the rest
			// fits.
			--tooMany[letter.kind];
			Forget(account, letter.id);
			return true;
		});
		if(letters.size() != before)
			Save(account, letters);
	}

	// Newest first.
	vector<Letter> All(const Account &account)
	{
		vector<Letter> letters = Own(account);
		ranges::reverse(letters);
		// The fixed letters have ids below 100, where those of saved letters begin, so the marks
		// of the two never mix.
		if(!account.notes.Has("newcomer"))
			letters.insert(letters.end(), begin(LETTERS), end(LETTERS));
		// Fixed letters can't be erased from a list, so this mark is all that hides them. Saved
		// ones are hidden by it until Tidy removes them.
		erase_if(letters, [&](const Letter &letter) { return account.notes.Has(Note("gone", letter.id)); });
		return letters;
	}

	Json Variant(const Account &account, int kind)
	{
		Json msgs = Json::Array();
		int unread = 0;
		for(const Letter &letter : All(account)) {
			// The letters come newest first, so the limit cuts off the oldest. Those left out
			// don't count as unread either.
			if(letter.kind != kind || msgs.Size() == MAX_LETTERS)
				continue;
			bool isRead = account.notes.Has(Note("read", letter.id)), isTaken = account.notes.Has(Note("taken", letter.id));
			Json msg{{"id", letter.id}, {"time", letter.time}, {"text", letter.text}, {"from", letter.from}, {"gameid", FISH_GAME},
				{"isRead", int(isRead)}, {"isReceived", int(isTaken)}};
			if(kind == Mailbox::PLAYER)
				msg.Set("from_uid", OtherPlayers::UserIdOf(account, letter.from));
			if(letter.gifts.Size()) {
				Json assets = Json::Array();
				for(const Json &gift : letter.gifts.Items())
					assets.Append({{"itemId", gift.At("name")}, {"count", gift.At("count")}});
				msg.Set("attachment", {{"typeid", "1"}, {"eventid", "gift"}, {"eventparam", 0}, {"create_time", 0}, {"assets", assets}});
			}
			msgs.Append(msg);
			unread += Waits(account, letter);
		}
		return {{"typeid", kind}, {"recvCnt", unread}, {"msgCnt", msgs.Size()}, {"msgs", msgs}};
	}
}

void Mailbox::WriteLetter(Account &account, double now, From kind, const Text &from, const Text &text, const Json &gifts, int days)
{
	constexpr int FIRST = 100;
	vector<Letter> letters = Own(account);
	// The last letter has the highest id, as letters are only appended and removal keeps their
	// order.
	int id = letters.empty() ? FIRST : letters.back().id + 1;
	letters.push_back({id, kind, from, DateTime::FromUnix(now).Format("yyyy-MM-dd HH:mm:ss"), text, gifts,
		days ? int64_t(now) + days * ServerDay::DAY : 0});
	Save(account, letters);
}

void Mailbox::SendPaidLetter(Sandbox &server, const Text &from, const Text &text, const Json &gifts)
{
	WriteLetter(server.account, server.Now(), SYSTEM, from, text, gifts);
	vector<Letter> letters = Own(server.account);
	// This has to be a copy: erasing moves the letters within the vector.
	Letter letter = letters.back();
	// Only the last letter with the same text is kept.
	erase_if(letters, [&](const Letter &old) {
		bool isOld = old.text == text && old.id != letter.id;
		if(isOld)
			Forget(server.account, old.id);
		return isOld;
	});
	Save(server.account, letters);
	// PayOut sets only the "taken" mark. Without this one the letter would be listed as unread,
	// though the player has been told of it.
	server.account.notes.Set(Note("read", letter.id), 1);
	Json result{{"action", "receive"}, {"code", 0}, {"text", text}};
	result.Merge(PayOut(server.account, letter));
	server.Send("message", result);
}

void Mailbox::WriteUncollected(Account &account, double now, const Text &from, const map<Text, int64_t> &things, const Text &text)
{
	Json gifts = Json::Array();
	for(const auto &[thing, count] : things)
		if(count)
			gifts.Append({{"name", thing}, {"count", count}});
	// Counts of 0 were left out above, so there may be nothing to write about.
	if(gifts.Size())
		WriteLetter(account, now, SYSTEM, from, text, gifts);
}

namespace {
	// A multimap, so that several writers can watch the same note. Registering therefore always
	// succeeds.
	multimap<Text, Mailbox::Writer> &Writers()
	{
		static multimap<Text, Mailbox::Writer> known;
		return known;
	}
}

bool Mailbox::Register(const char *note, Writer writer) { return Writers().emplace(note, writer), true; }

// Writers come before the renewals, which may reset the notes that hold what was left over. Tidy
// comes last, so that letters just written count towards the limit.
void Mailbox::WriteAllUncollected(Sandbox &server)
{
	for(const auto &[note, write] : Writers())
		if(server.account.notes.Has(note))
			write(server);
	EventRuns::Renew(server);
	Tidy(server.account, server.Now());
}

namespace {
	// Writes the letters of each new day.
	class Postman : public ServerFeature {
	public:
		using ServerFeature::ServerFeature;

		void Update() override
		{
			// The exchange stores the new day at once, so the letters are written once per change
			// of day and not at every update.
			if(int64_t today = ServerDay::DayNumber(server.Now()); exchange(day, today) != today)
				Mailbox::WriteAllUncollected(server);
		}

	private:
		// Starts with the present day, because the preparation below already writes the letters
		// for it.
		int64_t day = ServerDay::DayNumber(server.Now());
	};
}

PREPARE("game_data")
{
	server.Feature<Postman>();
	Mailbox::WriteAllUncollected(server);
}

// Letters with gifts, and the last words of another player. Older ones and receipts raise no dot.
RED_DOT("message")
{
	return int(ranges::count_if(All(account), [&](const Letter &letter) { return IsFull(account, letter); }));
}

RED_DOT("slots_chat_msg")
{
	vector<Letter> letters = All(account);
	auto last = ranges::find(letters, int(Mailbox::PLAYER), &Letter::kind);
	return last != letters.end() && Waits(account, *last);
}

ANSWER("message_list")
{
	// Also removes letters whose time is over, which the list itself does not check.
	Mailbox::WriteAllUncollected(server);
	Reply(Variant(account, params.At("typeid").As<int>()));
}

ANSWER("message_read")
{
	int id = params.At("msgid").As<int>();
	// Marked before the list is built, so that its unread count already leaves out a letter
	// without gifts.
	account.notes.Set(Note("read", id), 1);
	Json box = Variant(account, params.At("typeid").As<int>());
	box.Set("readid", id);
	Reply(box);
}

ANSWER("message_receive")
{
	// Once the gifts are paid IsFull is false, so a repeated request gets code 1 and no second
	// payment.
	int id = params.At("msgid").As<int>();
	for(const Letter &letter : All(account))
		if(letter.id == id && IsFull(account, letter))
			return Reply(PayOut(account, letter));
	Reply({{"code", 1}});
}

// 0 deletes all letters without gifts.
ANSWER("message_del")
{
	// Letters are only marked here, and the next Tidy erases the saved ones. Those with gifts
	// still inside are passed over, even when asked for by id.
	int id = params.At("msgid").As<int>();
	for(const Letter &letter : All(account))
		if(letter.kind == params.At("typeid").As<int>() && (!id || letter.id == id) && !IsFull(account, letter))
			account.notes.Set(Note("gone", letter.id), 1);
	Reply(Json::Object());
}

// Writing a letter costs coins, and gets an answer.
ANSWER("message_send_chat_msg")
{
	// As game_client_ctl_get_info.json tells the window.
	constexpr int64_t LETTER_COINS = 1000;
	constexpr int TOO_FEW_COINS = -5, NO_WORDS = -9;
	int64_t to_uid = 0;
	Text msg_text;
	READ(params, to_uid, msg_text);
	// A client that has heard no answer sends the same letter again.
	constexpr double REPEAT_SECONDS = 600;
	// The receiver is part of the comparison, so the same words to somebody else are a new letter.
	// This check comes before the charge, or a repeated request would cost coins again.
	Text words = to_string(to_uid) + " " + msg_text;
	if(ReadNote<Text>(account, "sentLetter") == words && Now() - ReadNote<double>(account, "sentLetterAt") < REPEAT_SECONDS)
		return Reply(Json::Object());
	// Empty text is checked first, so it costs nothing.
	if(msg_text.empty() || !account.Charge(Account::COINS, LETTER_COINS))
		return Reply({{"code", msg_text.empty() ? NO_WORDS : TOO_FEW_COINS}});
	// Noted only after the charge, so that a letter refused for lack of coins can be sent again at
	// once.
	account.notes.Set("sentLetter", words);
	account.notes.Set("sentLetterAt", Now());
	Mailbox::WriteLetter(account, Now(), Mailbox::PLAYER, OtherPlayers::NameOf(account, to_uid), "Ahoy! Good to hear from you.");
	Reply(Json::Object());
}

// An empty name from OtherPlayers means that there is no such player.
ANSWER("game_check_user")
{
	constexpr int NOBODY = -2;
	Reply({{"userId", USER}, {"code", OtherPlayers::NameOf(account, params.At("to_uid").As<int64_t>()).empty() ? NOBODY : 0}});
}
}
