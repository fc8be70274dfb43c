#include "Mailbox.h"

#include "EventRuns.h"
#include "engine/core/DateTime.h"
#include "engine/core/Format.h"
#include "sandbox/Answer.h"
#include "sandbox/calendar/ServerDay.h"

using namespace std;

namespace Rivu {
namespace {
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

	// Whether the player has done that with the letter.
	SavedValue<bool> SavedMark(int letterId, Mailbox::Mark mark)
	{
		const Text letter = "letter" + to_string(letterId);
		switch(mark) {
			case Mailbox::OPENED: return {letter + "read"};
			case Mailbox::EMPTIED: return {letter + "taken"};
			case Mailbox::DELETED: return {letter + "gone"};
		}
		throw RangeError("no such mark");
	}

	void RemoveMarks(Account &account, const Letter &letter)
	{
		for(Mailbox::Mark mark : {Mailbox::OPENED, Mailbox::EMPTIED, Mailbox::DELETED})
			account.Remove(SavedMark(letter.id, mark));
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
			return isRepeated || hasExpired || Mailbox::IsMarked(account, letter, Mailbox::DELETED);
		});

		for(Letter::Kind kind : {Mailbox::SYSTEM, Mailbox::PLAYER}) {
			int64_t surplus = ranges::count(letters, kind, &Letter::kind) - Mailbox::MAX_LETTERS;
			removeIf([&](const Letter &letter) { return letter.kind == kind && !Mailbox::HasGifts(account, letter) && surplus-- > 0; });
		}

		if(letters.size() != before)
			account.Write(Mailbox::LETTERS, letters);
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
			Mailbox::SettleMail(server);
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
	SetMark(account, letter, OPENED);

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

vector<Letter> Mailbox::VisibleLetters(const Account &account)
{
	vector<Letter> letters = account.Read(LETTERS);
	ranges::reverse(letters);
	if(!account.IsNewcomer())
		letters.insert(letters.end(), begin(FIRST_LETTERS), end(FIRST_LETTERS));
	erase_if(letters, [&](const Letter &letter) { return IsMarked(account, letter, DELETED); });
	return letters;
}

bool Mailbox::IsMarked(const Account &account, const Letter &letter, Mark mark) { return account.Has(SavedMark(letter.id, mark)); }
void Mailbox::SetMark(Account &account, const Letter &letter, Mark mark) { account.Write(SavedMark(letter.id, mark), true); }

Json Mailbox::PayGifts(Account &account, const Letter &letter)
{
	SetMark(account, letter, EMPTIED);
	account.AddRewards(letter.gifts);
	return {{"msgid", letter.id}, {"rewards", letter.gifts}};
}

void Mailbox::SettleMail(Sandbox &server)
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
	Mailbox::SettleMail(server);
}
}
