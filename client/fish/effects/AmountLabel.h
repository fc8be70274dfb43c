#pragma once

#include "Catch.h"
#include "client/core/Owned.h"
#include "client/fish/places/LiveRefs.h"
#include "client/fish/places/TableSpot.h"
#include "engine/scene/Component.h"

namespace Rivu {
// The amount of a catch. Each player has one at a time: what he catches meanwhile adds to it.
class AmountLabel : public Component {
public:
	void OnFrame() override;

	// Whether an amount of the player's is told on the table.
	static bool IsOwnSumShown();

	// The player's own amount ends in his balance: nobody has to ask whose it was.
	void FlyToBalance();

	Ref<LabelBase> gold_text;
	// The catch that this label tells of.
	Owned<Catch, AmountLabel> caught;

protected:
	void SetCatch(const Catch &newCatch) { caught = newCatch; }
	// Shows the coins of the catch here, or adds them to another label of the seat.
	void ShowAmount(Vec2 at, bool isValuable);
	virtual void Hide();
	void DestroySelf() { Destroy(node); }

private:
	enum Reach { ANYWHERE, NEARBY };

	// While the player's own show is on the stage, its total is the only sum: what anybody catches beside it is counted over his balance.
	// So is all that is caught during an entrance, what the player himself catches while he wins coins from a boss, all that he wins during
	// the hunt for the Sea Beast, and what anybody catches beside a wheel or a plate: for the player also beside a neighbour's.
	bool IsCountedOverBalance() const;
	bool IsBesideNeighboursBoss() const;
	// Another player's amount stands between his cannon and his balance: everybody sees whose it is.
	bool StaysAtSeat() const;
	Vec2 PlaceAtSeat() const;
	float HeightBesideCatch(float height) const;
	// The whole win of another player, whose panel has made room. It always finds a place.
	bool IsWholeWin() const { return caught.amountPlace == AmountPlace::AT_CANNON; }
	// The text fades, and what comes later may stand there.
	void GiveWay();
	// A great fish that turns over and bursts is seen whole: what small ones bring meanwhile is counted over the balance.
	bool IsOnGreatCatch(const TableSpot &text) const;
	bool IsAreaCatch() const { return caught.amountPlace == AmountPlace::IN_SUM; }
	// The first label of the seat that can take a further amount, if any.
	template <class F> Ref<AmountLabel> FindOther(F canGrow) const;
	void StyleText();
	void ShrinkBesideWheel();
	bool IsNew() const;
	// There is room for one at a seat, and on the table for the player's latest: the next one replaces what he has had time to read.
	bool MakesWayForNext() const;
	// Whether the text is a sum that is still on display, and can grow.
	bool IsGrowingSum() const;
	// False if there is no room for the greater sum.
	bool AddToNewAmount(int64_t amount, Vec2 at, bool isValuable);
	void AddToSum(int64_t amount);
	// Shows the amount at `at`, or at the next free place. False if there is none, or none nearby.
	bool PlaceText(int64_t amount, Vec2 at, Reach reach = ANYWHERE);

	// The place at the seat, or none while anything greater is there: the amount never goes into the lanes of the fish.
	std::optional<Vec2> TakeFixedPlace(const TableSpot &wanted, float seconds);

	// The amount that the text says.
	struct ShownAmount {
		int64_t coins = 0;
		// The point at which the text was meant to appear. It may have moved to a free place.
		Vec2 wantedPoint;
		// When the text appeared; the sum of a weapon appears anew with each catch.
		double appearTime = 0;
		// The text adds up several catches.
		bool isSum = false;
	};

	// None before the text has found room, and after it has made way for a show.
	std::optional<ShownAmount> shown;
	static inline LiveRefs<AmountLabel> ownSums;
	// The text is large: for a valuable fish, or for all that a weapon catches.
	bool isLarge = false;
};
}
