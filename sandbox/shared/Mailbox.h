#pragma once

#include "sandbox/Registered.h"
#include "sandbox/Sandbox.h"

namespace Rivu {
struct Letter {
	// The sender of a letter, by the numbers that clients know.
	enum Kind : int32_t { SYSTEM = 1, PLAYER = 4 };
	int32_t id = 0;
	Kind kind = SYSTEM;
	Text from, time, text;
	// [{"name": "user:chip", "count": 1000}]
	Json gifts = Json::Array();
	// None for a letter that stays as long as there is room.
	std::optional<int64_t> expiryTime{};
	SAVED_AS({"id", id}, {"kind", kind}, {"from", from}, {"time", time}, {"text", text}, {"gifts", gifts}, {"until", expiryTime});
};

// Letters to the player, beside those that everybody gets.
struct Mailbox {
	using Kind = Letter::Kind;
	using enum Letter::Kind;

	// The player's own letters, oldest first.
	static inline const SavedValue<std::vector<Letter>> LETTERS{"letters"};
	// How many letters of a kind fit into one message.
	static constexpr int MAX_LETTERS = 100;

	// Returns the letter. `gifts` have the form of other rewards, [{"name": "user:chip", "count": 1000}]. The letter is kept for `days`;
	// without them, as long as there is room.
	static Letter WriteLetter(Account &account, double now, Kind kind, const Text &from, const Text &text,
		const Json &gifts = Json::Array(), std::optional<int> days = {});
	// A letter that need not be opened: its gifts are paid at once, and the client is told.
	static void SendPaidLetter(Sandbox &server, const Text &from, const Text &text, const Json &gifts);
	// A letter with rewards that were earned and not claimed in time; none when there are no such rewards.
	static void WriteUnclaimed(Account &account, double now, const Text &from, const std::map<Text, int64_t> &itemCounts, const Text &text);

	// All letters that the player can see, newest first.
	static std::vector<Letter> VisibleLetters(const Account &account);
	// What the player may have done with a letter.
	enum Mark { OPENED, EMPTIED, DELETED };
	static bool IsMarked(const Account &account, const Letter &letter, Mark mark);
	static void SetMark(Account &account, const Letter &letter, Mark mark);

	// Whether gifts are still in the letter.
	static bool HasGifts(const Account &account, const Letter &letter)
	{
		return letter.gifts.Size() && !IsMarked(account, letter, EMPTIED);
	}

	// Pays the gifts of a letter, and returns the members that messages have about it.
	static Json PayGifts(Account &account, const Letter &letter);

	// A feature that keeps unclaimed rewards names its saved value, and writes the letter:
	//
	//     UNCLAIMED(JOURNEY, Sandbox &server) { SettleJourney(server); }
	//
	// It is called when the player comes, when the day changes, and when the mailbox is opened.
	using Writer = void (*)(Sandbox &server);
	template <class T> static bool Register(const SavedValue<T> &value, Writer writer) { return RegisterWriter(value.name, writer); }
	// Writes the letters that are due by now, also those about events that have ended, and removes old ones.
	static void SettleMail(Sandbox &server);

private:
	static bool RegisterWriter(const Text &savedName, Writer writer);
};
}

#define UNCLAIMED(savedValue, server) REGISTERED(void, (server), ::Rivu::Mailbox::Register, savedValue)
