// What only this machine has: moons that count from the left without a gap, free games on higher reels, and a bowl that
// keeps what wilds have brought.
#pragma once

#include "WaysModel.h"

namespace NS_SLOTS {
class ZavovizivavModel : public WaysModel {
public:
	enum Symbol { MINI = 101, MINOR, MAJOR, GRAND, WILD = 1101, SCATTER = 1201 };
	enum FREE_COLUMN_TYPE { COLUMN_3 = 3, COLUMN_4, COLUMN_5 };
	// The choice that leaves it to luck.
	static constexpr int RANDOM = 4;

	ZavovizivavModel() { jackpotMultiple = {{"mini", 20}, {"minor", 40}, {"major", 200}, {"grand", 1000}}; }
	static ZavovizivavModel &Inst() { return Service<ZavovizivavModel>(); }

	void ParseTableCall(const Json &result) override;
	// So many reels from the left, up to that one, show a moon or a wild.
	int CheckTransToFree(int lastColumn = INT_MAX) const;
	bool IsInTrigger(int code, int column) const { return (code == SCATTER || code == WILD) && column < CheckTransToFree(); }
	bool WinsChoice() const override { return CheckTransToFree() >= SCATTERS; }
	bool IsNearWin(int lastColumn) const override { return lastColumn > 0 && CheckTransToFree(lastColumn) > lastColumn; }
	bool IsHope(int code, int column) const override { return code != SCATTER || CheckTransToFree(column) > column; }
	Text GetAudioFile(const Text &name) const override;

	// How many rows the free games have.
	FREE_COLUMN_TYPE freeColumnType = COLUMN_3;

	// Each player has his own on this device.
	static int WildCount();
	static void AddWilds(int count);
	static void ClearWildCount() { AddWilds(-WildCount()); }
};
}
