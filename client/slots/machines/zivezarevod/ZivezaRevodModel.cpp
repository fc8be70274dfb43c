#include "ZivezaRevodModel.h"

using namespace std;

namespace NS_SLOTS {
void ZivezaRevodModel::ParseTableCall(const Json &result)
{
	if(Get<Text>(result, "action") == "table_info") {
		static_cast<ZivezaRevodSpecial &>(*this) = {};
		specialReelData = Get<vector<int>>(result, "bonus_multiple_reel");
		reelDataIndex = 0;
	}
	ParseJackpots(result);
	if(const Json *info = JsonObj(result, "bg_info")) {
		specialLeftCount = Int(*info, "count");
		specialFirecrackersList = Get<vector<int>>(*info, "bg_firecrackers_list");
		specialReelStop = Int(*info, "bg_reel_stop");
		specialIsGotGrand = Int(*info, "is_got_grand") == 1;
		specialPrevGameType = Int(*info, "prev_gt") == 1 ? FREE_GAME : NORMAL_GAME;
	}
}

bool ZivezaRevodModel::CheckBonusFirecrackerColumnResult(int column) const
{
	return column >= 0 && column < int(specialFirecrackersList.size()) && specialFirecrackersList[size_t(column)] == 1;
}

int ZivezaRevodModel::GetBonusRewardViewSymbol()
{
	if(specialReelData.empty())
		return 0;
	reelDataIndex = (reelDataIndex + 1) % specialReelData.size();
	return specialReelData[reelDataIndex];
}

// Those before the first and after the last one are what the strip has there.
int ZivezaRevodModel::GetBonusRewardResultSymbol(int cell) const
{
	int count = int(specialReelData.size());
	return count ? specialReelData[size_t((max(specialReelStop - 1, 0) % count + cell % count + count) % count)] : 0;
}

Text ZivezaRevodModel::JackpotOf(int reward)
{
	switch(reward) {
		case MINOR: return "minor";
		case MAJOR: return "major";
		case GRAND: return "grand";
		default: return "";
	}
}

int64_t ZivezaRevodModel::WinOf(int reward) const
{
	return SlotsModel::Inst().GetBetPower() * (reward < 0 ? GetJackpotMultiple(JackpotOf(reward)) : reward);
}

bool ZivezaRevodModel::IsNearWin(int lastColumn) const
{
	return LineModel::IsNearWin(lastColumn) || CountSymbols(BONUS, lastColumn) >= BONUS_SYMBOLS - 2;
}

// Three a reel can still come.
bool ZivezaRevodModel::IsHope(int code, int column) const
{
	return code == BONUS ? CountSymbols(BONUS, column) + 3 * (int(results.size()) - 1 - column) >= BONUS_SYMBOLS : LineModel::IsHope(code, column);
}

Text ZivezaRevodModel::GetAudioFile(const Text &name) const
{
	static const map<Text, Text> files{{"MUSIC_NORMAL_BGM", "zivezarevod_bg_normal"}, {"MUSIC_FREE_BGM", "zivezarevod_bg_free"}, {"MUSIC_BONUS_BGM", "zivezarevod_bg_bonusgame"},
		{"EFFECT_NORMAL_STOP", "normal_stop"}, {"EFFECT_NEAR_WIN", "nearwin"}, {"EFFECT_SCATTER_DOOR1", "scatter_lion"}, {"EFFECT_SCATTER_DOOR2", "scatter_lion"}, {"EFFECT_SCATTER_DOOR3", "scatter_lion"},
		{"EFFECT_SCATTER_REWARD", "freegame_se"}, {"EFFECT_BONUS_APPEAR", "scatter_firecracker"}, {"EFFECT_BONUS_EFFECT", "bonusgame_se"}, {"EFFECT_BONUS_SPINS_INCREASE", "spins_increase"},
		{"EFFECT_BONUS_FIRECRACKER_READY", "firecracker_ready"}, {"EFFECT_BONUS_ROLL", "firecracker_roll"}, {"EFFECT_BONUS_FIRECRACKER_GET", "firecracker_get"},
		{"EFFECT_BONUS_REWEARD_ROLL", "number_roll"}, {"EFFECT_BONUS_LAUNCH", "firecracker_spell"}, {"EFFECT_BONUS_REWARD_FLY", "bonus_fly"}, {"EFFECT_BONUS_REWARD_SHOW", "bonus_se"}};
	auto found = files.find(name);
	return found == files.end() ? "" : found->second;
}
}
