// The result of a spin, and the features that it has won.
#pragma once

#include "SlotsGameTypes.h"
#include "client/slots/messages/SlotsDataParser.h"

namespace NS_SLOTS {
// The free games. They last until the player has seen their end, so there may be none left.
struct FreeGameInfo {
	int free_game_left_count = 0, fg_count_total = 0;
	// Won during the last free game.
	int addedFreeGames = 0;
	// The player has left before they were announced.
	bool isUnannounced = false;
	void Read(const Json &in);
};

// The hold game. It lasts as long, too.
struct BonusGameInfo {
	int bonus_game_left_count = 0;
	SLOTS_PREV_GAME_TYPE bonus_prev_game_type{};
	// Where the last spin has brought new symbols.
	std::vector<ReelCell> diff_symbol_list;
	// The player has left before it was announced.
	bool isUnannounced = false;
	void Read(const Json &in);
};

// The game with cells to turn over.
struct FortuneGameInfo {
	SLOTS_PREV_GAME_TYPE fortune_prev_game_type{};
	// The cells that lie open; 0 for the others.
	Cells bg_matrix;
	// The item that the last pick has revealed.
	int fortuneItem = 0;
	void Read(const Json &in);
};

// What the last answer of the server tells: where the reels stop, what that has won, and how the features stand.
struct SpinResult {
	// The symbols on the reels.
	Cells viewReels;
	// The format of the elements depends on the machine.
	Json winLines = Json::Array();
	// The sum of the collected numbers, at machines that have such.
	int totalMultiple = 0;
	// The win of the last spin.
	int64_t once_win_chip = 0;
	// The win of all spins of a feature.
	int64_t win_chip = 0;

	// The features, as long as the answers contain them.
	std::optional<FreeGameInfo> free_game_info;
	std::optional<BonusGameInfo> bonus_game_info;
	std::optional<FortuneGameInfo> fortune_game_info;
	// The bet that has won them, with which they are played. Not every answer tells it.
	std::optional<int64_t> featureBet;

	// Throws when the answer to a spin contains no symbols.
	static SpinResult OfSpin(const Json &answer);
	// The result on which the player finds the machine.
	static SpinResult OfState(const Json &answer);
	// Replaces the features alone.
	void ReadFeatures(const Json &answer);
};
}
