#pragma once

#include "Account.h"

namespace Rivu {
// What a walk or a test has arranged so that something can be seen at once. These notes are in no player's account: `given luck 1` in a
// walk sets one.
struct Staging {
	// No bosses, hunts and races come by themselves, and neighbours use no weapons and skills.
	static bool IsCalm(const Account &account) { return account.notes.Has("calm"); }
	// 1 when each shot of the player catches and brings more, and when the forge succeeds; 0 when it fails.
	static std::optional<int> Luck(const Account &account) { return Find<int>(account, "luck"); }
	static bool IsLucky(const Account &account) { return Luck(account).value_or(0); }
	// Seconds from sitting down until the Sea Beast, the Golden Pig or the treasure race comes.
	static std::optional<double> SecondsToBeast(const Account &account) { return Find<double>(account, "beastIn"); }
	static std::optional<double> SecondsToPig(const Account &account) { return Find<double>(account, "pigIn"); }
	static std::optional<double> SecondsToRace(const Account &account) { return Find<double>(account, "raceIn"); }
	// The prize of the race: chip, dmd or items.
	static std::optional<Text> RacePrize(const Account &account) { return Find<Text>(account, "racePrize"); }
	static std::optional<int> Room(const Account &account) { return Find<int>(account, "room"); }
	static std::optional<int> Seat(const Account &account) { return Find<int>(account, "seat"); }
	// How many rounds the show of a caught boss has.
	static std::optional<int> BossRounds(const Account &account) { return Find<int>(account, "bossRounds"); }
	// The card game that comes next: TableMiniGames::MERMAID or CHIEF.
	static std::optional<int> CardGame(const Account &account) { return Find<int>(account, "cardGame"); }
	// The faces of the next throw in the slots hall: 256.
	static std::optional<Text> Dice(const Account &account) { return Find<Text>(account, "dice"); }
	// How often the Great Wheel turns.
	static std::optional<int> WheelTurns(const Account &account) { return Find<int>(account, "wheelTurns"); }
	// Each slot machine first shows all that it can do. "other" takes the other way at each choice.
	static std::optional<Text> Tour(const Account &account) { return Find<Text>(account, "tour"); }
	// The event for which fish drop things: competition or pearls.
	static std::optional<Text> Contest(const Account &account) { return Find<Text>(account, "contest"); }
	static std::optional<int64_t> SeasonSeconds(const Account &account) { return Find<int64_t>(account, "seasonSeconds"); }
	static std::optional<int> EventSeconds(const Account &account) { return Find<int>(account, "eventSeconds"); }

	// How long the first day of the pearls lasts.
	static std::optional<int> TakePearlSeconds(Account &account)
	{
		std::optional<int> seconds = Find<int>(account, "pearlSeconds");
		account.notes.Remove("pearlSeconds");
		return seconds;
	}

	// The holiday that Timetable::Holiday returns.
	static std::optional<Text> Holiday(const Account &account) { return Find<Text>(account, "holiday"); }
	// The notice board opens by itself.
	static bool IsBoardDue(const Account &account) { return account.notes.Has("boardDue"); }
	// The pack that the shop does not sell.
	static std::optional<Text> RefusedPack(const Account &account) { return Find<Text>(account, "refusedPack"); }

private:
	template <class T> static std::optional<T> Find(const Account &account, const char *name)
	{
		return account.notes.Has(name) ? std::optional(account.notes.At(name).As<T>()) : std::nullopt;
	}
};
}
