/*
 * Turns the server's JSON into a SpinResult, under the names that each kind of answer uses. OfSpin
 * and OfState read the symbols and wins, then both call ReadFeatures, which can also renew the
 * features of an existing result. It has to come last, because a bonus may overwrite the symbols
 * read before.
 */
#include "SpinResult.h"

using namespace std;

namespace NS_SLOTS {
void FreeGameInfo::Read(const Json &in)
{
	ReadMember(in, "count", free_game_left_count);
	ReadMember(in, "pop_wnd_flag", isUnannounced);
	READ(in, fg_count_total);
}

void BonusGameInfo::Read(const Json &in)
{
	ReadMember(in, "count", bonus_game_left_count);
	ReadMember(in, "prev_game_type", bonus_prev_game_type);
	ReadMember(in, "pop_wnd_flag", isUnannounced);
	READ(in, diff_symbol_list);
}

void FortuneGameInfo::Read(const Json &in)
{
	ReadMember(in, "item", fortuneItem);
	ReadMember(in, "prev_game_type", fortune_prev_game_type);
	READ(in, bg_matrix);
}

SpinResult SpinResult::OfSpin(const Json &answer)
{
	SpinResult read;
	ReadRequiredMember(answer, "item_list", read.viewReels);
	ReadMember(answer, "total_multiple", read.totalMultiple);
	ReadMember(answer, "total_win", read.once_win_chip);
	ReadMember(answer, "win_chip", read.win_chip);
	read.winLines = SlotsDataParser::JArrayObj(answer, "win_lines");
	read.ReadFeatures(answer);
	return read;
}

SpinResult SpinResult::OfState(const Json &answer)
{
	SpinResult read;
	ReadMember(answer, "slot_item_list", read.viewReels);
	ReadMember(answer, "win_chip", read.win_chip);
	read.ReadFeatures(answer);
	return read;
}

void SpinResult::ReadFeatures(const Json &answer)
{
	featureBet.reset();
	auto read = [&](const char *name, auto &feature) {
		// A feature that this answer does not contain is gone afterwards, whatever the result held
		// before.
		feature.reset();
		if(const Json *info = SlotsDataParser::JsonObj(answer, name)) {
			// Begins with default values, so addedFreeGames, which Read does not fill, is 0 again
			// after each answer.
			feature.emplace().Read(*info);
			// A bet of 0 is passed over. If several features tell one, the last in the order of
			// the calls below stays.
			if(const int64_t bet = SlotsDataParser::Long(*info, "user_bet"))
				featureBet = bet;
		}
	};
	read("free_game_info", free_game_info);
	read("bonus_game_info", bonus_game_info);
	read("fortune_game_info", fortune_game_info);
	// The bonus may begin with other symbols than the spin has brought.
	if(bonus_game_info)
		ReadMember(answer.At("bonus_game_info"), "init_symbols", viewReels);
}
}
