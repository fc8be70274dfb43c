// What only this machine has: ten firecrackers, and a strip of rewards that runs below them.
#pragma once

#include "LineModel.h"
#include "MachineRules.h"
#include "ZivezaRevodDefine.h"

namespace NS_DRAGON_DANCE {
// How far the game of the firecrackers is.
struct ZivezaRevodSpecial {
	int specialLeftCount = 0;
	// One a reel, 1 when it has got one.
	std::vector<int> specialFirecrackersList;
	// On the strip of rewards, from 1; there lies the first of those that count.
	int specialReelStop = 0;
	bool specialIsGotGrand = false;
	SLOTS_GAME_TYPES specialPrevGameType = NORMAL_GAME;
};

class ZivezaRevodModel : public LineModel, public ZivezaRevodSpecial {
public:
	// What a reward is when it is no multiple of the bet.
	enum JACKPOT { GRAND = -3, MAJOR, MINOR };
	static constexpr int FIRECRACKERS = MachineRules::FIRECRACKER_REELS;

	ZivezaRevodModel() { jackpotMultiple = {{"minor", 20}, {"major", 100}, {"grand", 1000}}; }
	static ZivezaRevodModel &Inst() { return Service<ZivezaRevodModel>(); }

	void ParseTableCall(const Json &result) override;
	bool IsBonusGame() const override { return !CheckBonusToEnd(); }
	bool IsBonusFromFree() const override { return specialPrevGameType == FREE_GAME; }
	bool CheckBonusToEnd() const { return specialLeftCount < 1; }
	bool CheckBonusFirecrackerColumnResult(int column) const;

	// While the rewards run, and when they have stopped; cell 0 is the first.
	int GetBonusRewardViewSymbol();
	int GetBonusRewardResultSymbol(int cell) const;
	// "minor", "major" or "grand"; empty when it is a multiple.
	static Text JackpotOf(int reward);
	int64_t WinOf(int reward) const;

	int Scatter() const override { return ZivezaRevodDefine::SYMBOL_SCATTER; }
	bool IsNearWin(int lastColumn) const override;
	bool IsHope(int code, int column) const override;
	Text GetAudioFile(const Text &name) const override { return ZivezaRevodDefine::GetAudioFile(name); }

private:
	static constexpr int BONUS_SYMBOLS = MachineRules::HELD;

	std::vector<int> specialReelData;
	size_t reelDataIndex = 0;
};
}
