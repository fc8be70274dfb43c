#pragma once

#include "Account.h"

namespace Rivu {
// Settings with which walks and tests arrange that something can be seen at once. These notes are in no player's account: `given luck
// 1` in a walk sets one.
struct Staging {
	// Tests write them by these names: account.Write(Staging::LUCK, 1). The functions with their names below explain them.
	static inline const Note<bool> CALM{"calm"}, BOARD_DUE{"boardDue"}, CAT_BANK{"piggy"};
	static inline const Note<int> LUCK{"luck"}, ROOM{"room"}, SEAT{"seat"};
	static inline const Note<double> SECONDS_TO_BEAST{"beastIn"}, SECONDS_TO_PIG{"pigIn"}, SECONDS_TO_RACE{"raceIn"};
	static inline const Note<Text> RACE_PRIZE{"racePrize"}, DICE{"dice"}, TOUR{"tour"}, CONTEST{"contest"}, HOLIDAY{"holiday"};
	static inline const Note<Text> REFUSED_PACK{"refusedPack"};
	static inline const Note<int> BOSS_ROUNDS{"bossRounds"}, CARD_GAME{"cardGame"}, WHEEL_TURNS{"wheelTurns"};
	static inline const Note<int64_t> SEASON_SECONDS{"seasonSeconds"};
	static inline const Note<int> EVENT_SECONDS{"eventSeconds"}, PEARL_SECONDS{"pearlSeconds"};

	// No bosses, hunts and races come by themselves, and neighbours use no weapons and skills.
	static bool IsCalm(const Account &account) { return account.Has(CALM); }
	// 1 when each shot of the player catches and brings more, and when the forge succeeds; 0 when it fails.
	static std::optional<int> Luck(const Account &account) { return Find(account, LUCK); }
	static bool IsLucky(const Account &account) { return Luck(account).value_or(0); }
	// Seconds from sitting down until the Sea Beast, the Golden Pig or the treasure race comes.
	static std::optional<double> SecondsToBeast(const Account &account) { return Find(account, SECONDS_TO_BEAST); }
	static std::optional<double> SecondsToPig(const Account &account) { return Find(account, SECONDS_TO_PIG); }
	static std::optional<double> SecondsToRace(const Account &account) { return Find(account, SECONDS_TO_RACE); }
	// The prize of the race: chip, dmd or items.
	static std::optional<Text> RacePrize(const Account &account) { return Find(account, RACE_PRIZE); }
	static std::optional<int> Room(const Account &account) { return Find(account, ROOM); }
	static std::optional<int> Seat(const Account &account) { return Find(account, SEAT); }
	// How many rounds the show of a caught boss has.
	static std::optional<int> BossRounds(const Account &account) { return Find(account, BOSS_ROUNDS); }
	// The card game that comes next: TableMiniGames::MERMAID or CHESTS.
	static std::optional<int> CardGame(const Account &account) { return Find(account, CARD_GAME); }
	// The faces of the next throw in the slots hall: 256.
	static std::optional<Text> Dice(const Account &account) { return Find(account, DICE); }
	// How often the Great Wheel turns.
	static std::optional<int> WheelTurns(const Account &account) { return Find(account, WHEEL_TURNS); }
	// Each slot machine first shows all that it can do. "other" takes the other way at each choice.
	static std::optional<Text> Tour(const Account &account) { return Find(account, TOUR); }
	// The event for which fish drop things: competition or pearls.
	static std::optional<Text> Contest(const Account &account) { return Find(account, CONTEST); }
	static std::optional<int64_t> SeasonSeconds(const Account &account) { return Find(account, SEASON_SECONDS); }
	static std::optional<int> EventSeconds(const Account &account) { return Find(account, EVENT_SECONDS); }
	// How long the first day of the pearls lasts.
	static std::optional<int> PearlSeconds(const Account &account) { return Find(account, PEARL_SECONDS); }
	// The holiday that Timetable::Holiday returns.
	static std::optional<Text> Holiday(const Account &account) { return Find(account, HOLIDAY); }
	// The notice board opens by itself.
	static bool IsBoardDue(const Account &account) { return account.Has(BOARD_DUE); }
	// The piggy bank is a cat.
	static bool HasCatBank(const Account &account) { return account.Read(CAT_BANK); }
	// The pack that the shop does not sell.
	static std::optional<Text> RefusedPack(const Account &account) { return Find(account, REFUSED_PACK); }

private:
	template <class T> static std::optional<T> Find(const Account &account, const Note<T> &note)
	{
		return account.Has(note) ? std::optional(account.AllNotes().At(note.name).template As<T>()) : std::nullopt;
	}
};
}
