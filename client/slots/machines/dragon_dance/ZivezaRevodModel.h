// Dragon Dance's own data: ten firecrackers, and the strip of rewards below them.
#pragma once

#include "ZivezaRevodDefine.h"
#include "client/core/MachineRules.h"
#include "client/slots/lines/LineModel.h"

namespace NS_DRAGON_DANCE {
// The hold game, which catches firecrackers.
struct FirecrackerGame {
	int spinsLeft = 0;
	// One per reel: 1 for a caught firecracker.
	std::vector<int> caughtFirecrackers;
	// The place on the strip of the reward below the first firecracker.
	int rewardStop = 0;
	bool hasWonGrand = false;
	SLOTS_GAME_TYPES previousGameType = NORMAL_GAME;
	void Read(const Json &in);
};

// The result, and the rewards on the strip.
class ZivezaRevodModel : public LineModel {
public:
	// Rewards that are no multiple of the bet; their plates have the same numbers.
	using JACKPOT = DragonDanceRules::Reward;
	using enum DragonDanceRules::Reward;
	static constexpr int FIRECRACKERS = DragonDanceRules::FIRECRACKER_REELS;

	ZivezaRevodModel() { jackpotMultiples = {{Jackpot::MINOR, 20}, {Jackpot::MAJOR, 100}, {Jackpot::GRAND, 1000}}; }
	static ZivezaRevodModel &Inst() { return Service<ZivezaRevodModel>(); }

	void ParseTableCall(const Json &result) override;
	bool IsBonusGame() const override { return !CheckBonusToEnd(); }
	bool IsBonusFromFree() const override { return game().previousGameType == FREE_GAME; }
	bool CheckBonusToEnd() const { return game().spinsLeft < 1; }
	// Whether that reel has caught a firecracker.
	bool CheckBonusFirecrackerColumnResult(int column) const;

	// The reward that comes next while the strip runs.
	int GetBonusRewardViewSymbol();
	// The reward in a cell of the strip after it has stopped; cell 0 is the first.
	int GetBonusRewardResultSymbol(int cell) const;
	// None for a reward that is a multiple of the bet.
	static std::optional<Jackpot> JackpotOf(int reward);
	int64_t WinOf(int reward) const;

	int ScatterCode() const override { return ZivezaRevodDefine::SYMBOL_SCATTER; }
	bool IsNearWin(int lastColumn) const override;
	bool CanHelpWin(int code, int column) const override;

	Owned<FirecrackerGame, ZivezaRevodModel> game;

private:
	static constexpr int NEEDED_FIRECRACKERS = HoldGameRules::SYMBOLS_TO_BEGIN;

	std::vector<int> rewardStrip;
	// Where the strip is while it runs.
	size_t rewardIndex = 0;
};
}
