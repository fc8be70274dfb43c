#pragma once

#include "sandbox/Registered.h"
#include "sandbox/Sandbox.h"

namespace Rivu {
struct SavedMail {
	// The sender of a mail, by the numbers that clients know.
	enum Kind : int { SYSTEM = 1, PLAYER = 4 };
	int id = 0;
	Kind kind = SYSTEM;
	Text from, time, text;
	// [{"name": "user:chip", "count": 1000}]
	Json gifts = Json::Array();
	// None for a mail that stays as long as there is room.
	std::optional<int64_t> expiryTime{};
	SAVED(id, kind, from, time, text, gifts, expiryTime);
};

// Mails to the player, beside those that everybody gets.
struct Mailbox {
	using Kind = SavedMail::Kind;
	using enum SavedMail::Kind;

	// The player's own mails, oldest first.
	static inline const SavedValue<std::vector<SavedMail>> MAILS{"mails"};
	// How many mails of a kind fit into one message.
	static constexpr int MAX_MAILS = 100;

	// Returns the mail. `gifts` have the form of other rewards, [{"name": "user:chip", "count": 1000}]. The mail is kept for `days`;
	// without them, as long as there is room.
	static SavedMail WriteMail(Account &account, double now, Kind kind, const Text &from, const Text &text,
		const Json &gifts = Json::Array(), std::optional<int> days = {});
	// A mail that need not be opened: its gifts are paid at once, and the client is told.
	static void SendPaidMail(Sandbox &server, const Text &from, const Text &text, const Json &gifts);
	// A mail with rewards that were earned and not claimed in time; none when there are no such rewards.
	static void WriteUnclaimed(Account &account, double now, const Text &from, const Account::Counts &itemCounts, const Text &text);

	// All mails that the player can see, newest first.
	static std::vector<SavedMail> VisibleMails(const Account &account);
	// What the player may have done with a mail.
	enum Mark { OPENED, EMPTIED, DELETED };
	static bool IsMarked(const Account &account, const SavedMail &mail, Mark mark);
	static void SetMark(Account &account, const SavedMail &mail, Mark mark);

	// Whether gifts are still in the mail.
	static bool HasGifts(const Account &account, const SavedMail &mail) { return mail.gifts.Size() && !IsMarked(account, mail, EMPTIED); }

	// Pays the gifts of a mail, and returns the members that messages have about it.
	static Json PayGifts(Account &account, const SavedMail &mail);

	// A feature that keeps unclaimed rewards names its saved value, and writes the mail:
	//
	//     UNCLAIMED(JOURNEY, Sandbox &server) { SettleJourney(server); }
	//
	// It is called when the player comes, when the day changes, and when the mailbox is opened.
	using Writer = void (*)(Sandbox &server);
	template <class T> static bool Register(const SavedValue<T> &value, Writer writer) { return RegisterWriter(value.name, writer); }
	// Writes the mails that are due by now, also those about events that have ended, and removes old ones.
	static void SettleMail(Sandbox &server);

private:
	static bool RegisterWriter(const Text &savedName, Writer writer);
};
}

#define UNCLAIMED(savedValue, server) REGISTERED(void, (server), ::Rivu::Mailbox::Register, savedValue)
