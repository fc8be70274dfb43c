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
	// How many of the first reels show a moon or a wild, without a gap from the left.
	int CheckTransToFree(int reels = ALL_REELS) const;
	static bool IsMoonOrWild(int code) { return ZavovizivavDefine::IsScatterSymbol(code) || ZavovizivavDefine::IsWildSymbol(code); }
	// Whether such a symbol on this reel is one of those that have won the free games.
	bool HasHelpedWin(int code, int column) const { return IsMoonOrWild(code) && column < CheckTransToFree(); }
	bool WinsChoice() const override { return CheckTransToFree() >= NEEDED_SCATTERS; }
	bool IsNearWin(int lastColumn) const override { return lastColumn > 0 && CheckTransToFree(lastColumn + 1) > lastColumn; }
	bool CanHelpWin(int code, int column) const override { return code != ScatterCode() || CheckTransToFree(column + 1) > column; }
	Text GetAudioFile(const Text &name) const override { return ZavovizivavDefine::GetAudioFile(name); }

	// Each player's wilds are stored on this device.
	static int WildCount();
	static void AddWilds(int count);
	static void ClearWildCount() { AddWilds(-WildCount()); }

	// The visible rows in the free games.
	Owned<int, ZavovizivavModel> freeViewCount = 3;
	// The symbols on each reel there, two of them hidden.
	int freePoolSize() const { return freeViewCount + 2; }
	// The scale of those symbols: all rows share the height of three.
	float freeScale() const { return 3.f / float(freeViewCount); }

private:
	void SetFreeGameParams(int freeType);
};
}
