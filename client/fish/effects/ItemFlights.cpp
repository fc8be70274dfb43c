/*
 * Takes what a seat has won from the place of the catch to its target: single items, heaps of
 * diamonds, and a season's items. Play sets the effect down, at a free place if need be, and
 * schedules Fly. While that call is pending, OnFrame may put it off for items that wait behind a
 * show, or bring it forward when they have to leave. Fly cancels the pending call and starts the
 * movement. On landing, items and diamonds release their held-back amount, while the season's
 * items raise an event.
 */
#include "ItemFlights.h"

#include "SideButtons.h"
#include "WinPresentation.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/core/Raise.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/places/PassingPanels.h"
#include "client/fish/places/PassingPlaces.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/tables/Items.h"
#include "client/wallet/Wallet.h"

using namespace std;

namespace Rivu {
// The time grows with the logarithm of the distance: at speed 1, 99 units take 2 seconds and 999
// take 3. The 1 makes a flight of no length last 0 seconds.
float FlightSeconds(Vec2 from, Vec2 to, float speed) { return log10((to - from).Length() + 1) / speed; }

namespace {
	constexpr float SHOWN_SECONDS = 2, SECONDS_AFTER_SHOW = 1;

	// Beside a boss or a show a prize would look like a part of him: it flies to its seat at once.
	bool CanRest() { return TableStage::LetsPrizesRest() && !FocusAreas::IsBossHere(); }
}

bool UntilSeen::HasToWait(Ref<Node> item, int holdId)
{
	const bool isBesideGreater = !TableStage::IsFree() || !TableStage::IsMiddleEmpty();
	// Only a hidden sea starts the wait, but a greater prize or a filled middle prolongs it. An
	// item already in sight is not hidden by those.
	const bool wasWaiting = exchange(isWaiting, HidesWithSea::IsSeaHidden() || (isWaiting && isBesideGreater));
	if(wasWaiting != isWaiting)
		item->GetOrAdd<CanvasGroup>()->alpha = isWaiting ? 0 : 1;
	if(isWaiting)
		Wallet::HandTo(item, holdId);
	return isWaiting;
}

Vec2 PlaceOffFaces(Ref<Node> item, Vec2 from, int seatId, Vec2 size, Vec2 pictureOffset)
{
	if(!CanRest())
		return from;
	const float scale = WinPresentation::ScaleFor(seatId);
	// The room is asked for around the picture, then the offset is taken off again. At scale 1
	// with offset {0, 46}, an item from {100, 100} asks for {100, 146}; if it gets {160, 146}, it
	// stands at {160, 100}.
	const Vec2 offset = pictureOffset * scale;
	const TableSpot wanted{.owner = item, .at = from + offset, .size = size * scale};
	return PassingPlaces::Take(wanted, SHOWN_SECONDS, Game::IsOwnSeat(seatId)) - offset;
}

namespace {
	// Seconds from one diamond or season's item to the next.
	constexpr float INTERVAL_SECONDS = 0.15f;
	constexpr float SMALL_ITEM_SPEED = 5.5f;
	// Small items shrink on their way, to the size of the icon where they land.
	constexpr float SMALL_ITEM_END_SCALE = 0.4f;
}

void GameEffectItemFly::Play(const ItemFlight &newFlight, const Item &item)
{
	constexpr Vec2 PICTURE_OFFSET{0, 46}, PLATE_OFFSET{25, 46}, PLATE_SIZE{130, 70};
	flight = newFlight;
	if(const Text picture = ItemPicture::Of(item.itemId, item.heap); !picture.empty())
		icon->sprite = picture;
	// The figure and its plate show only from two on. Where `text` is set, `plate` is needed too.
	if(text) {
		text->text = "x" + Numbers::Format(item.itemCount);
		text->node->SetActive(item.itemCount > 1);
		plate->SetActive(item.itemCount > 1);
	}

	if(flight.keepsOffFaces) {
		flight.from = item.itemCount > 1
			? PlaceOffFaces(node, flight.from, flight.seatId, PLATE_SIZE, PLATE_OFFSET)
			: PlaceOffFaces(node, flight.from, flight.seatId, ITEM_SIZE, PICTURE_OFFSET);
	}
	float scale = WinPresentation::ScaleFor(flight.seatId);
	if(Game::IsOwnSeat(flight.seatId)) {
		SendEarlierItems();
		// Beside a greater prize it is small, and goes sooner.
		constexpr float SCALE_BESIDE = 0.66f;
		if(TableStage::IsOwnPrizeShown())
			scale = SCALE_BESIDE;
	}
	node->localPos = flight.from;
	node->localScale = {scale, scale, 1};
	appearTime = Time::GameTime();
	// A smaller item rests for less: 2 seconds at scale 0.66 become 1.32.
	CallIn(&GameEffectItemFly::Fly, item.restSeconds * scale);
}

// The item makes way for a boss who comes there, and for the player's next item, but not before he has seen it.
void GameEffectItemFly::OnFrame()
{
	constexpr double MIN_SHOWN_SECONDS = 1;
	if(!IsPending(&GameEffectItemFly::Fly))
		return;
	// This check comes before CanRest, or an unseen item would fly off behind the show. Each frame
	// of waiting sets the flight one second ahead again.
	if(untilSeen.HasToWait(node, flight.holdId))
		return CallOnceIn(&GameEffectItemFly::Fly, SECONDS_AFTER_SHOW);
	if(!CanRest())
		return Fly();
	// A boss or a show sends the item off before this minimum is over, while a later prize does
	// not.
	if(Time::GameTime() < appearTime + MIN_SHOWN_SECONDS)
		return;
	if(isFollowed || PassingPanels::IsOutdated(node) || PassingPlaces::IsOvertaken(node))
		Fly();
}

// One prize at a time is on show.
void GameEffectItemFly::SendEarlierItems()
{
	// This only marks them: each leaves from its own OnFrame, once its minimum time is over.
	for(Ref<GameEffectItemFly> earlier : node->Parent()->FindAll<GameEffectItemFly>()) {
		if(earlier != Ref<GameEffectItemFly>(this) && earlier->flight.seatId == flight.seatId)
			earlier->isFollowed = true;
	}
}

void GameEffectItemFly::Land() { Wallet::Release(flight.holdId); }

void GameEffectItemFly::Fly()
{
	constexpr float ITEM_SPEED = 3.5f;
	// OnFrame can call Fly before its timer does; the timer would otherwise start a second flight.
	Cancel(&GameEffectItemFly::Fly);
	isFlying = true;
	if(flight.keepsOffFaces)
		WinPresentation::LayBelowWords(node);
	const float seconds = FlightSeconds(flight.from, flight.to, ITEM_SPEED);
	const float endScale = WinPresentation::ScaleFor(flight.seatId) / 2;
	Obj<GAction> fly = Spawn({MoveTo(seconds, flight.to)->Ease(EaseType::QuadIn), ScaleTo(seconds, endScale)});
	RunAction(node, Sequence({fly, CallFunc(this, &GameEffectItemFly::Land), RemoveSelf()}));
}

void GameEffectDiamondFly::Play(const ItemFlight &newFlight, int64_t count, const Callback<void()> &finish)
{
	constexpr Vec2 HEAP_SIZE{130, 100};
	flight = newFlight;
	if(flight.keepsOffFaces)
		flight.from = PlaceOffFaces(node, flight.from, flight.seatId, HEAP_SIZE);
	flyingCount = GetDiamondFlyCount(count);
	finishAction = finish;
	const float scale = WinPresentation::ScaleFor(flight.seatId);
	root->localPos = flight.from;
	root->localScale = {scale, scale, 1};
	// With too few places or diamonds none fly, but Fly still runs, so the hold is released and
	// `finish` is called.
	if(diamondGo.Size() < flyingCount || diamondChild.Size() < flyingCount)
		flyingCount = 0;
	for(int i = 0; i < flyingCount; ++i)
		diamondGo.At(i)->SetActive(true);
	CallIn(&GameEffectDiamondFly::Fly, delayTime);
}

void GameEffectDiamondFly::OnFrame()
{
	if(!IsPending(&GameEffectDiamondFly::Fly))
		return;
	if(untilSeen.HasToWait(node, flight.holdId))
		return CallOnceIn(&GameEffectDiamondFly::Fly, SECONDS_AFTER_SHOW);
	if(!CanRest())
		Fly();
}

void GameEffectDiamondFly::Fly()
{
	Cancel(&GameEffectDiamondFly::Fly);
	isFlying = true;
	if(flight.keepsOffFaces)
		WinPresentation::LayBelowWords(node);
	const float seconds = FlightSeconds(flight.from, flight.to, SMALL_ITEM_SPEED);
	// The diamonds leave `root` for the layer, so its scale has to be part of their end scale.
	const float endScale = SMALL_ITEM_END_SCALE * root->localScale.x;
	CallIn(&GameEffectDiamondFly::FinishFunc, seconds);
	// The last diamond lands 0.15 * (count - 1) seconds after the first. For ten that is 1.35
	// seconds, and the node goes after 2, when all have arrived.
	Destroy(node, seconds + INTERVAL_SECONDS * float(flyingCount) + 0.5f);
	for(int i = 0; i < flyingCount; ++i) {
		Ref<Node> diamond = diamondChild.At(i);
		auto leavePlace = [diamond, layer = node] { diamond->SetParent(layer); };
		RunAction(diamond,
			Sequence({
				DelayTime(INTERVAL_SECONDS * float(i)),
				CallFunc(this, leavePlace),
				Spawn({MoveTo(seconds, flight.to), ScaleTo(seconds, endScale)}),
				RemoveSelf(),
			}));
	}
}

void GameEffectDiamondFly::FinishFunc()
{
	Wallet::Release(flight.holdId);
	// Emptied before the call, so it cannot run twice.
	if(finishAction)
		exchange(finishAction, nullptr)();
}

void GameEffectCompetitionDropFlyRevision::Play(Vec2 from, Vec2 newTarget, int wonCount)
{
	constexpr int MAX_ITEMS = 5;
	constexpr float SHOWN_SECONDS = 1.8f;
	constexpr Vec2 HEAP_SIZE{180, 140};
	root->localPos = PlaceOffFaces(node, from, Game::seatId(), HEAP_SIZE);
	target = newTarget;

	dropCnt = wonCount;
	showCnt = min({dropCnt, MAX_ITEMS, allDropEffects.Size()});
	// With none to fly, Land would never come to destroy the node.
	if(showCnt <= 0)
		return Destroy(node);
	for(int i = 0; i < showCnt; ++i)
		allDropEffects.At(i)->SetActive(true);
	CallIn(&GameEffectCompetitionDropFlyRevision::Fly, SHOWN_SECONDS);
}

void GameEffectCompetitionDropFlyRevision::OnFrame()
{
	if(!CanRest() && IsPending(&GameEffectCompetitionDropFlyRevision::Fly))
		Fly();
}

void GameEffectCompetitionDropFlyRevision::Fly()
{
	Cancel(&GameEffectCompetitionDropFlyRevision::Fly);
	// On their way they cover no sum.
	node->ToFirst();
	const float seconds = FlightSeconds(root->localPos.Flat(), target, SMALL_ITEM_SPEED);
	for(int i = 0; i < showCnt; ++i) {
		Ref<Node> item = allDropEffects.At(i);
		auto leavePlace = [item, layer = node] { item->SetParent(layer); };
		RunAction(item,
			Sequence({
				DelayTime(INTERVAL_SECONDS * float(i)),
				CallFunc(this, leavePlace),
				Spawn({MoveTo(seconds, target), ScaleTo(seconds, SMALL_ITEM_END_SCALE)}),
				CallFunc(this, &GameEffectCompetitionDropFlyRevision::Land),
				RemoveSelf(),
			}));
	}
}

void GameEffectCompetitionDropFlyRevision::Land()
{
	++flyOnPosCnt;
	Raise(CompetitionItemLanded{.count = dropCnt, .landed = flyOnPosCnt});
	// Compared with those that fly, not with those won: with eight won and five flying, dropCnt
	// would never be reached.
	if(flyOnPosCnt == showCnt)
		Destroy(node);
}

REFLECT(GameEffectItemFly, Component) { FIELDS(icon, text, plate); }
REFLECT(GameEffectCrystalFly, GameEffectItemFly) {}
REFLECT(GameEffectDiamondFly, Component) { FIELDS(delayTime, diamondGo, diamondChild, root); }
REFLECT(GameEffectCompetitionDropFlyRevision, Component) { FIELDS(root, allDropEffects); }
}
