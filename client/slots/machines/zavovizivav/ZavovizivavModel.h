// The machine's own data: moons that count from the left without a gap, higher reels in free games, and a bowl that collects wilds.
#pragma once

#include "WaysModel.h"
#include "ZavovizivavDefine.h"

namespace NS_SLOTS {
class ZavovizivavModel : public WaysModel {
public:
	// The choice of random free games.
	static constexpr int RANDOM = 4;

	ZavovizivavModel();
	static ZavovizivavModel &Inst() { return Service<ZavovizivavModel>(); }

	void ParseTableCall(const Json &result) override;
	// How many reels from the left, up to `lastColumn`, show a moon or a wild without a gap.
	int CheckTransToFree(int lastColumn = INT_MAX) const;
	static bool IsInRun(int code) { return ZavovizivavDefine::IsScatterSymbol(code) || ZavovizivavDefine::IsWildSymbol(code); }
	bool IsInTrigger(int code, int column) const { return IsInRun(code) && column < CheckTransToFree(); }
	bool WinsChoice() const override { return CheckTransToFree() >= NEEDED_SCATTERS; }
	bool IsNearWin(int lastColumn) const override { return lastColumn > 0 && CheckTransToFree(lastColumn) > lastColumn; }
	bool CanHelpWin(int code, int column) const override { return code != Scatter() || CheckTransToFree(column) > column; }
	Text GetAudioFile(const Text &name) const override { return ZavovizivavDefine::GetAudioFile(name); }

	// Each player's wilds are stored on this device.
	static int WildCount();
	static void AddWilds(int count);
	static void ClearWildCount() { AddWilds(-WildCount()); }

	// The reels of the free games: the visible rows, the symbols per reel, and their scale.
	int freeViewCount = 3, freePoolSize = 5;
	float freeScale = 1;

private:
	void SetFreeGameParams(int freeType);
};
}
