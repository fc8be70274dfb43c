#pragma once

#include "ReadNote.h"

namespace Rivu {
// What a walk or a test has arranged so that something can be seen at once. These notes are in no player's books: `given luck 1` in a
// walk sets one.
struct Staging {
	// No bosses, hunts and races come by themselves, and neighbours use no weapons and skills.
	static bool IsCalm(const Books &books) { return books.notes.Has("calm"); }
	// Each shot of the player catches, and brings more.
	static bool IsLucky(const Books &books) { return ReadNote<int>(books, "luck"); }
	// 1 when the forge succeeds.
	static std::optional<int> Forging(const Books &books) { return Read<int>(books, "luck"); }
	// Seconds from sitting down until the Sea Beast, the Golden Pig or the treasure race comes.
	static std::optional<double> BeastIn(const Books &books) { return Read<double>(books, "monster"); }
	static std::optional<double> PigIn(const Books &books) { return Read<double>(books, "pig"); }
	static std::optional<double> RaceIn(const Books &books) { return Read<double>(books, "treasure"); }
	// The prize of the race: chip, dmd or items.
	static std::optional<Text> RacePrize(const Books &books) { return Read<Text>(books, "prize"); }
	static std::optional<int> Room(const Books &books) { return Read<int>(books, "room"); }
	static std::optional<int> Seat(const Books &books) { return Read<int>(books, "seat"); }
	// How many rounds the show of a caught boss has.
	static std::optional<int> Rounds(const Books &books) { return Read<int>(books, "rounds"); }
	// TableMiniGames::MERMAID or CHIEF.
	static std::optional<int> CardGame(const Books &books) { return Read<int>(books, "cardGame"); }
	// The faces of the next throw in the slots hall: 256.
	static std::optional<Text> Dice(const Books &books) { return Read<Text>(books, "dice"); }
	// How often the Great Wheel turns.
	static std::optional<int> WheelTurns(const Books &books) { return Read<int>(books, "doleTurns"); }
	// Each slot machine first shows all that it can do. "other" takes the other way at each choice.
	static std::optional<Text> Tour(const Books &books) { return Read<Text>(books, "tour"); }
	// What runs beside the fish: competition or pearls.
	static std::optional<Text> Contest(const Books &books) { return Read<Text>(books, "activity"); }
	static std::optional<int64_t> SeasonSeconds(const Books &books) { return Read<int64_t>(books, "seasonLength"); }
	static std::optional<int> EventSeconds(const Books &books) { return Read<int>(books, "eventsLast"); }
	// How long the first day of the pearls lasts.
	static std::optional<int> TakePearlSeconds(Books &books)
	{
		std::optional<int> seconds = Read<int>(books, "pearlSeconds");
		books.notes.Remove("pearlSeconds");
		return seconds;
	}
	// As Timetable::Holiday tells it.
	static std::optional<Text> Holiday(const Books &books) { return Read<Text>(books, "holiday"); }
	// The notice board opens by itself.
	static bool IsBoardDue(const Books &books) { return books.notes.Has("boardDue"); }
	// The pack that the shop does not sell.
	static std::optional<Text> RefusedPack(const Books &books) { return Read<Text>(books, "refused"); }

private:
	template <class T> static std::optional<T> Read(const Books &books, const char *note)
	{
		return books.notes.Has(note) ? std::optional(books.notes.At(note).As<T>()) : std::nullopt;
	}
};
}
