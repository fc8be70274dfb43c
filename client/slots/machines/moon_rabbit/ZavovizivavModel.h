#pragma once

#include "ZavovizivavDefine.h"
#include "client/slots/ways/WaysModel.h"

namespace NS_SLOTS {
// Moon Rabbit's own data: moons that count from the left without a gap, higher reels in free games, and a bowl that collects wilds.
class ZavovizivavModel : public WaysModel {
public:
	// The choice of random free games.
	static constexpr int RANDOM = 4;

	ZavovizivavModel();
	static ZavovizivavModel &Inst() { return Service<ZavovizivavModel>(); }

	void ParseTableCall(const Json &result) override;
	// Counts the reels from the left until one shows neither a moon nor a wild. Only the first `reels` of them have stopped.
	int CheckTransToFree(int reels = ALL_REELS) const;
	static bool IsMoonOrWild(int code) { return ZavovizivavDefine::IsScatterSymbol(code) || ZavovizivavDefine::IsWildSymbol(code); }
	// Whether such a symbol on this reel is one of those that have won the free games.
	bool HasHelpedWin(int code, int column) const { return IsMoonOrWild(code) && column < CheckTransToFree(); }
	bool WinsChoice() const override { return CheckTransToFree() >= NEEDED_SCATTERS; }
	bool IsNearWin(int lastColumn) const override { return lastColumn > 0 && CheckTransToFree(lastColumn + 1) > lastColumn; }
	bool CanHelpWin(int code, int column) const override { return code != ScatterCode() || CheckTransToFree(column + 1) > column; }

	// The wilds whose coins are in the bowl. This device stores them for each player.
	static int WildCount();
	// Adds the wilds that stand on the reels.
	void CountWilds();
	static void ClearWildCount();

	// The visible rows in the free games.
	Owned<int, ZavovizivavModel> freeViewCount = 3;
	// The symbols on each reel there, two of them hidden.
	int freePoolSize() const { return freeViewCount + 2; }
	// The scale of the symbols in free games: all rows share the height of three.
	float freeScale() const { return 3.f / float(freeViewCount); }

private:
	void SetFreeGameParams(int freeType);
};
}
