#pragma once

#include "Account.h"
#include "client/core/Holiday.h"

namespace Rivu {
// Settings with which walks and tests arrange that something can be seen at once. These values are in no player's account: `given luck
// 1` in a walk sets one, account.Write(TestSettings::LUCK, 1) in a test.
struct TestSettings {
	// No bosses, hunts and races come by themselves, and neighbours use no weapons and skills.
	static inline const SavedValue<bool> CALM{"calm"};
	// Each shot of the player catches and brings more, and the forge succeeds. It always fails when this is set to false.
	static inline const SavedValue<bool> LUCK{"luck"};
	static inline const SavedValue<int> ROOM{"room"}, SEAT{"seat"};
	// From sitting down until the Sea Beast, the Golden Pig or the treasure race comes.
	static inline const SavedValue<double> SECONDS_TO_BEAST{"secondsToBeast"}, SECONDS_TO_PIG{"secondsToPig"};
	static inline const SavedValue<double> SECONDS_TO_RACE{"secondsToRace"};
	// The prize of the race: chip, dmd or items.
	static inline const SavedValue<Text> RACE_PRIZE{"racePrize"};
	// How many rounds the show of a caught boss has.
	static inline const SavedValue<int> BOSS_ROUNDS{"bossRounds"};
	// The card game that comes next: TableMiniGames::MERMAID or CHESTS.
	static inline const SavedValue<int> CARD_GAME{"cardGame"};

	// The faces of the next throw in the slots hall: 256.
	static inline const SavedValue<Text> DICE{"dice"};
	// How often the Great Wheel turns.
	static inline const SavedValue<int> WHEEL_TURNS{"wheelTurns"};
	// Each slot machine first shows all that it can do. "other" takes the other way at each choice.
	static inline const SavedValue<Text> TOUR{"tour"};

	// What fish and spins drop: things for the "season", or "pearls".
	static inline const SavedValue<Text> DROPS{"drops"};
	static inline const SavedValue<int64_t> SEASON_SECONDS{"seasonSeconds"};
	static inline const SavedValue<int> EVENT_SECONDS{"eventSeconds"};
	// How long the first day of the pearls lasts.
	static inline const SavedValue<int> PEARL_SECONDS{"pearlSeconds"};
	static inline const SavedValue<Holiday> HOLIDAY{"holiday"};
	// The notice board opens by itself.
	static inline const SavedValue<bool> BOARD_DUE{"boardDue"};
	// Windows with offers open by themselves.
	static inline const SavedValue<bool> OFFERS_OPEN{"offersOpen"};
	// The slots hall offers the Great Wheel.
	static inline const SavedValue<bool> WHEEL_OFFERED{"wheelOffered"};
	// The piggy bank is a cat.
	static inline const SavedValue<bool> CAT_BANK{"catBank"};
	// The pack that the shop does not sell.
	static inline const SavedValue<Text> REFUSED_PACK{"refusedPack"};
};
}
