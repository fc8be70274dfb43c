#include "AmountLabel.h"
#include "SideButtons.h"
#include "client/View.h"
#include "client/fish/places/TableStage.h"

namespace Rivu {
// What has just come in is told over the balance only while no other sum is told: on a wheel, in a show, or in the middle. During the hunt
// for the Sea Beast it is the only one.
class FreshGains : public HidesDuringShow {
protected:
	bool ShouldHide() override;
	// A sum that has flown to the balance is told on there at once.
	float MinFreeSeconds() const override { return AmountLabel::IsOwnSumShown() ? 0 : HidesDuringShow::MinFreeSeconds(); }
	// Half faded it would stick out from below the other sum.
	bool HidesAtOnce() const override { return true; }
};

bool FreshGains::ShouldHide()
{
	const bool isSumTold = TableStage::IsPrizeOnTable() || !TableStage::IsMiddleEmpty() || AmountLabel::IsOwnSumShown();
	return !TableStage::IsHuntRunning() && (IsTableTaken() || isSumTold);
}

REFLECT(FreshGains, HidesDuringShow) {}
}
