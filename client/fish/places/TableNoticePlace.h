#pragma once

#include "TableSpot.h"
#include "client/ui/tips/NoticePlace.h"

namespace Rivu {
// A place for notices at the table. While it shows one, win panels and sums stand clear of it.
class TableNoticePlace : public NoticePlace {
public:
	void OnFrame() override;
	// Notices wait until a great catch has turned over.
	bool IsFree() const override;
	// Whether a boss swims there.
	bool IsOnBoss() const;
	// Whether a great fish, caught or not, or a win is there.
	bool IsOnGreatFishOrWin() const;

protected:
	// Whether no win panel, sum or flying prize is there.
	bool IsFreeOfWins() const;
	Vec2 PlaceUI() const;
	Vec2 SizeUI() const;
	// The notice fades: somebody greater has come.
	void MakeWay();
	// What the notice takes of the table: others stand clear of it, and fish hide below.
	virtual TableSpot TakenSpot() const { return {.at = PlaceUI(), .size = SizeUI()}; }

	// How far win panels stay away at either side: the plate with the sum is wider than its wheel.
	virtual float WinDistance() const { return 0; }

private:
	Ref<Node> leaving;
};
}
