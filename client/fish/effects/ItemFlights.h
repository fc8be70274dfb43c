// Flights of items from a catch to the seat.
#pragma once

#include "client/core/Owned.h"
#include "client/tables/ItemPicture.h"
#include "engine/scene/Component.h"

namespace Rivu {
// The seconds of a flight from one point to the other. The further it is, the faster the item flies.
float FlightSeconds(Vec2 from, Vec2 to, float speed = 1);
// The room that a single item needs.
constexpr Vec2 ITEM_SIZE{70, 60};
// The nearest place in the open where an item of that size covers no face. Beside a boss or a show it does not rest. `pictureOffset` leads
// to the middle of its picture.
Vec2 PlaceOffFaces(Ref<Node> item, Vec2 from, int seatId, Vec2 size, Vec2 pictureOffset = {});

// The way of what a seat has won.
struct ItemFlight {
	Vec2 from = {}, to = {};
	int seatId = 0;
	// Begins near `from`, at a place that covers no face: the same catch may begin a boss's show.
	bool keepsOffFaces = false;
	// Id of the held-back amount to release when the first item lands, 0 for none.
	int holdId = 0;
};

// What is won behind a show is seen after it: nothing lands where nobody can see it.
class UntilSeen {
public:
	// Call this in each frame. Until then, the item keeps what it pays.
	bool HasToWait(Ref<Node> item, int holdId);

private:
	bool isWaiting = false;
};

// One or more of an item, first shown where the fish was.
class GameEffectItemFly : public Component {
public:
	struct Item {
		int itemId = 0;
		int64_t itemCount = 1;
		Heap heap = Heap::SMALL;
		// Seconds on display before the flight.
		float restSeconds = 2;
	};

	void Play(const ItemFlight &newFlight, const Item &item);
	void OnFrame() override;

	Ref<Image> icon;
	Ref<LabelBase> text;
	// Holds them together when there are several.
	Ref<Node> plate;

	// The item has left for the seat.
	Owned<bool, GameEffectItemFly> isFlying = false;

private:
	void SendEarlierItems();
	void Land();
	void Fly();

	ItemFlight flight;
	UntilSeen untilSeen;
	double appearTime = 0;
	// Whether the player has won another item since.
	bool isFollowed = false;
};

// A crystal for the forge.
class GameEffectCrystalFly : public GameEffectItemFly {};

// Up to ten diamonds or pearls, one after the other.
class GameEffectDiamondFly : public Component {
public:
	// Calls `finish` when the first one lands.
	void Play(const ItemFlight &newFlight, int64_t count, const Callback<void()> &finish = nullptr);
	void OnFrame() override;
	// How many diamonds fly when the player has won `count`.
	static int GetDiamondFlyCount(int64_t count) { return int(std::min<int64_t>(count, 10)); }

	// Seconds on display before the flight.
	float delayTime = 1.8f;
	// The places at which the diamonds begin.
	SharedList<Ref<Node>> diamondGo;
	// The diamond at each of these places.
	SharedList<Ref<Node>> diamondChild;
	Ref<Node> root;

	// The first diamond has left for the balance.
	Owned<bool, GameEffectDiamondFly> isFlying = false;

private:
	void Fly();
	void FinishFunc();

	ItemFlight flight;
	UntilSeen untilSeen;
	int flyingCount = 0;
	Callback<void()> finishAction;
};

// One of the items has reached the season's button.
struct CompetitionItemLanded {
	static constexpr const char *EVENT = "competition_drop_fly_on_pos";
	// How many items the player has won. Not all of them fly.
	int count = 0;
	// How many have landed.
	int landed = 0;
};

// Up to five of the season's items that fly to their button.
class GameEffectCompetitionDropFlyRevision : public Component {
public:
	void Play(Vec2 from, Vec2 newTarget, int wonCount);
	void OnFrame() override;

	Ref<Node> root;
	SharedList<Ref<Node>> allDropEffects;

private:
	void Fly();
	void Land();

	Vec2 target;
	// How many items the player has won.
	int dropCnt = 0;
	// How many items fly.
	int showCnt = 0;
	// How many items have landed.
	int flyOnPosCnt = 0;
};
}
