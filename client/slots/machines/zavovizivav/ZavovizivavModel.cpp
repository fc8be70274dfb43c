/*
 * Holds what the machine keeps beyond a spin: the free games' type from the server, and the count
 * of wilds in the settings. It also tells how far the scatters reach across the reels.
 */
#include "ZavovizivavModel.h"

#include "Me.h"
#include "Settings.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	// The user's id is in the key, so players on one device each have their own bowl.
	Text Key() { return "JuBaoPen" + to_string(Me::userId); }
}

// With the choice, and again with the table while its free games last: types 1 to 3 have three rows to five.
void ZavovizivavModel::ParseTableCall(const Json &result)
{
	ParseJackpots(result);
	// The clamp keeps an unexpected type within the known layouts. An answer without a type leaves
	// the last one standing.
	if(const Json *info = JsonObj(result, "free_game_info"); info && info->Has("type"))
		freeColumnType = FREE_COLUMN_TYPE(clamp(Int(*info, "type") + 2, int(COLUMN_3), int(COLUMN_5)));
}

int ZavovizivavModel::CheckTransToFree(int lastColumn) const
{
	auto gap = ranges::find_if(results, [](const vector<int> &column) { return ranges::none_of(column, [](int code) { return code == SCATTER || code == WILD; }); });
	// Counts the reels from the left up to the first with neither scatter nor wild. Scatter, wild,
	// nothing, scatter gives 2, and with lastColumn 0 it gives 1. INT_MAX means no limit and is
	// not raised by one, as that would overflow.
	return min(int(gap - results.begin()), lastColumn == INT_MAX ? lastColumn : lastColumn + 1);
}

int ZavovizivavModel::WildCount() { return int(Settings::GetInt(Key())); }
void ZavovizivavModel::AddWilds(int count) { Settings::SetInt(Key(), WildCount() + count); }

Text ZavovizivavModel::GetAudioFile(const Text &name) const
{
	static const map<Text, Text> files{{"MUSIC_NORMAL_BGM", "fufu_bg_normal"}, {"MUSIC_FREE_BGM", "fufu_bg_free"}, {"MUSIC_FORTUNE_BGM", "fufu_bg_bonus"}, {"EFFECT_NORMAL_STOP", "normal_stop"},
		{"EFFECT_SETTLEMENT", "game_win"}, {"EFFECT_COIN_SPRAY", "coin_spray"}, {"EFFECT_COIN_FLY", "coin_fly"}, {"EFFECT_COIN_TURN", "coin_turn"}, {"EFFECT_COIN_TURN_FINAL", "coin_turn_final"},
		{"EFFECT_BONUSGAME_INTER", "bonusgame_inter"}, {"EFFECT_CHOICE_FIRE", "switch_select"}, {"EFFECT_CHOICE_MELT", "freegame_inter"}, {"EFFECT_MYSTERY_PICK", "mystery_pick"},
		{"EFFECT_SCATTER_REWARD", "scatter_gong"}, {"EFFECT_SCATTER_DOOR1", "scatter_moon_1"}, {"EFFECT_SCATTER_DOOR2", "scatter_moon_2"}, {"EFFECT_SCATTER_DOOR3", "scatter_moon_3"},
		{"EFFECT_NEAR_WIN", "nearwin"}};
	auto found = files.find(name);
	// An unknown name gives an empty text.
	return found == files.end() ? "" : found->second;
}
}
