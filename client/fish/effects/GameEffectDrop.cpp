/*
 * Turns the events of a catch into flying coins, items and cards. A handler makes a Catch from the
 * fish that still stands on the table, marks where its amount is to be told, and passes the items
 * one by one to DropByKind, which chooses the effect by item id. Coins go on to DropGold, which
 * plays the effects that the fish's row lists. The item's evtId travels along as holdId and goes
 * to the effect that tells the sum. Routines that wait for room or for reels hand that id to the
 * wallet before the long wait.
 */
#include "GameEffectDrop.h"

#include "GameEffect.h"
#include "ItemFlights.h"
#include "LaserCards.h"
#include "TableShow.h"
#include "WinPresentation.h"
#include "client/View.h"
#include "client/core/FishKind.h"
#include "client/core/ItemId.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/table/DieReason.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/net/NetCenter.h"
#include "client/tables/FishTables.h"
#include "client/wallet/Wallet.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
namespace {
	// Codes of `moneyEffect` in the fish table.
	enum GoldEffect { NUMBER, GOLD_FLY, GOLD_FLY_BIG, GOLD_SCROLL, GOLD_TURNTABLE, FLOAT_SCROLL, FLOAT_TURNTABLE, BIGWIN };

	// Codes without a case, such as NUMBER and BIGWIN, show nothing. GameEffect::inst must exist
	// here: CatchOf gives no catch without it, and so DropGold isn't reached.
	void ShowCoins(int code, const Catch &caught)
	{
		GameEffect &effects = *GameEffect::inst;
		switch(code) {
			case GOLD_FLY: return effects.GoldFly(caught);
			case GOLD_FLY_BIG: return effects.GoldPie(caught);
			case GOLD_SCROLL: return effects.GoldScroll(caught);
			case GOLD_TURNTABLE: return effects.GoldTurntable(caught);
			case FLOAT_SCROLL: return effects.FloatScroll(caught);
			case FLOAT_TURNTABLE: return effects.FloatTurntable(caught);
		}
	}

	// Empty when the fish has left the table.
	optional<Catch> CatchOf(int seatId, int fishId, int weaponId, bool isRecovery)
	{
		// A fish whose kind has no row counts as gone, because DropGold's callers read the row's
		// moneyEffect without asking again. The same test covers a missing GameEffect::inst.
		Ref<FishView> fish = GameEffect::inst ? GameView::GetFishByFishId(fishId) : nullptr;
		if(!fish || !Config::GetFish(fish->fishResId))
			return nullopt;
		// The place is dereferenced at once, so the fish must have been found first.
		return Catch{
			.seatId = seatId,
			.fishId = fishId,
			.fishResId = fish->fishResId,
			.fishPos = *GameView::GetCatchPosUI(fishId, seatId),
			.weaponId = weaponId,
			.isRecovery = isRecovery,
		};
	}

	void MarkAreaCatch(Catch &caught)
	{
		// A catch that flies to the counter of a show goes into the total. One that flies to the
		// seat does so only while TableShow counts for that seat, and otherwise stands in the sum.
		const bool isCounted = !caught.isRecovery || TableShow::IsCounting(caught.seatId);
		caught.amountPlace = isCounted ? AmountPlace::IN_TOTAL : AmountPlace::IN_SUM;
	}

	Vec2 TargetOf(const Catch &caught)
	{
		// The score panel is asked for with the table's seat number, the cannon with the seat
		// relative to the player.
		if(!caught.isRecovery)
			return Position::GetBossScorePanelPositionUI(caught.seatId);
		return Position::GetFirePositionUI(Position::GetRelativeSeat(caught.seatId));
	}

	// The distance of each dropped item from a boss, whose face stays free: side by side, alternately to the right and to the left.
	Vec2 OffsetFromFace(const Catch &caught, int index)
	{
		constexpr float DISTANCE_FROM_FACE = 130, ITEM_DISTANCE = 110;
		if(!Config::IsBoss(caught.fishResId))
			return {};
		// Counted in half gaps: index 0 gives 0, 1 gives 2, 2 gives -2 and 3 gives 4, so the items
		// stand at 0, 110, -110 and 220. Vertically they lie 130 from the boss, towards the middle
		// of the screen.
		const int halfGaps = index % 2 ? index + 1 : -index;
		return {float(halfGaps) * ITEM_DISTANCE / 2, caught.fishPos.y > 0 ? -DISTANCE_FROM_FACE : DISTANCE_FROM_FACE};
	}

	// A boss that fights on drops items at the side, towards the seat that has hit it.
	Vec2 OffsetFromFighter(const Catch &caught)
	{
		constexpr float DISTANCE_FROM_FACE = 300;
		constexpr float SPREAD_DEGREES = 15;
		const Vec2 flight = TargetOf(caught) - caught.fishPos;
		const float x = flight.x < 0 ? -DISTANCE_FROM_FACE : DISTANCE_FROM_FACE;
		// The space above the boss belongs to its bar.
		const float y = flight.y < 0 ? -DISTANCE_FROM_FACE / 2 : 0;
		// A target to the left and below gives {-300, -150}. The turn keeps that distance of about
		// 335 and only varies the direction, so that several items don't lie on one point.
		return Vec2{x, y}.Rotated(Random::Range(-SPREAD_DEGREES, SPREAD_DEGREES));
	}

	template <class T> Ref<T> LoadInFront(Ref<Node> layer, const char *name)
	{
		// The result is empty if the prefab can't be loaded. Callers test it, and then neither fly
		// anything nor play the sound.
		Ref<T> effect = Asset::LoadPrefab<T>(layer, "effect", name);
		if(effect)
			GameEffect::KeepInFront(effect->node);
		return effect;
	}

	ItemFlight FlightToSeat(const Catch &caught)
	{
		return {
			.from = caught.fishPos,
			.to = TargetOf(caught),
			.seatId = caught.seatId,
			.keepsOffFaces = true,
			.holdId = caught.holdId,
		};
	}

	Obj<CatchSuccessMsg> DropMessage(const Catch &caught, DieReason::Type reason, Obj<MsgCommonItem> item)
	{
		// Filled at once and not in DropBegin, which waits a frame: by then DropAll has moved
		// fishPos on for the next item.
		auto msg = New<CatchSuccessMsg>();
		msg->item = item;
		msg->fishId = caught.fishId;
		msg->fishResId = caught.fishResId;
		msg->reason = reason;
		msg->seatId = caught.seatId;
		msg->weaponId = caught.weaponId;
		msg->isRecovery = caught.isRecovery;
		msg->fishPos = caught.fishPos;
		return msg;
	}
}

// True for 1 to 6, the codes for which ShowCoins has a case. A new coin effect needs its place
// between NUMBER and BIGWIN as well as a case there.
bool GameEffectDrop::HasCoinEffect(int code) { return code > NUMBER && code < BIGWIN; }
void GameEffectDrop::OnEventCatchSuccess(const FishCaught &event) { DropAll(event, CAUGHT); }
void GameEffectDrop::OnSurvivorDrop(const BeastPaid &event) { DropAll(event, FIGHTS_ON); }

void GameEffectDrop::OnEventSkillExplode(const FishExploded &exploded)
{
	optional<Catch> caught = CatchOf(exploded.seatId, exploded.fishId, exploded.weaponId, exploded.isRecovery);
	// Larger fish have shows of their own.
	if(!caught || !Config::IsSmallFish(caught->fishResId))
		return;
	// This event brings one sum instead of a list of items, so it goes straight to DropGold and
	// past DropByKind.
	caught->gold = exploded.coins;
	MarkAreaCatch(*caught);
	DropGold(*caught, Config::GetFish(caught->fishResId)->moneyEffect);
}

void GameEffectDrop::OnEventLaserCatch(const CaughtByDrill &event)
{
	optional<Catch> caught = CatchOf(event.seatId, event.fishId, event.weaponId, event.isRecovery);
	if(!caught)
		return;
	MarkAreaCatch(*caught);
	// All items start from the same point here, and no "game_drop" event follows them as it does
	// in DropAll.
	for(const Obj<MsgCommonItem> &item : event.items)
		DropByKind(*caught, *item);
}

void GameEffectDrop::OnEventDrop(const RewardDropped &reward)
{
	constexpr int64_t MAX_FLIGHTS = 12;
	if(reward.items.IsEmpty() || !GameEffect::inst)
		return;
	Obj<MsgCommonItem> item = reward.items.At(0);
	// Done before the kinds part ways, so that it holds for coins, diamonds and other items alike.
	Wallet::HandTo(node, item->evtId);
	// There is no fish behind this catch. The effects used below therefore must not depend on its
	// kind, which is why DropByKind is not called.
	Catch caught{.seatId = Game::seatId(), .fishPos = reward.at, .gold = item->itemCount, .holdId = item->evtId};
	if(item->itemId == CurrencyId::COINS)
		return GameEffect::inst->GoldPieNodelay(caught);
	if(item->itemId == CurrencyId::DIAMONDS)
		return DropDiamond(caught, item->itemCount);

	// One flight for each piece, up to 12: a count of 5 gives 5 flights, 30 gives 12. Each starts
	// from a random point up to 100 to the side, 60 below or 30 above.
	for(int64_t i = 0; i < min(item->itemCount, MAX_FLIGHTS); ++i) {
		caught.fishPos = reward.at + Vec2{Random::Range(-100.f, 100.f), Random::Range(-60.f, 30.f)};
		DropItem(caught, item->itemId, 1);
	}
}

void GameEffectDrop::DropCrystal(const Catch &caught, int itemId, int64_t count)
{
	if(Ref<GameEffectCrystalFly> crystal = LoadInFront<GameEffectCrystalFly>(node, "crystal_fly")) {
		crystal->Play(FlightToSeat(caught), {.itemId = itemId, .itemCount = count});
		WinPresentation::PlayOwnSound("drop_crystal", caught.seatId);
	}
}

void GameEffectDrop::DropNum(int seatId, Vec2 point, int64_t coins) { GameEffect::inst->GoldNum(seatId, point, coins); }

// Whatever tells the sum pays it, too: a wheel or a scroll, if there is one, or else the last effect.
void GameEffectDrop::DropGold(Catch caught, const SharedList<int> &moneyEffect)
{
	// Without a wheel or scroll the last code tells the sum. An empty list leaves NUMBER, and the
	// loops below then do nothing.
	int teller = moneyEffect.IsEmpty() ? NUMBER : moneyEffect.At(moneyEffect.Size() - 1);
	for(int effect : moneyEffect) {
		// This needs a pass of its own before anything is shown: a wheel at the end of the list
		// also changes amountPlace for the coins before it. Of several wheels or scrolls the last
		// one is the teller.
		if(effect >= GOLD_SCROLL && effect <= FLOAT_TURNTABLE) {
			caught.amountPlace = AmountPlace::IN_TOTAL;
			teller = effect;
		}
	}
	// With GOLD_SCROLL and GOLD_FLY in the list, the scroll gets the id and the flying coins get
	// 0, although they come last.
	const int holdId = exchange(caught.holdId, 0);
	for(int effect : moneyEffect) {
		caught.holdId = effect == teller ? holdId : 0;
		ShowCoins(effect, caught);
	}
}

void GameEffectDrop::DropDiamond(const Catch &caught, int64_t count)
{
	if(Ref<GameEffectDiamondFly> diamonds = LoadInFront<GameEffectDiamondFly>(node, "diamond_fly")) {
		diamonds->Play(FlightToSeat(caught), count);
		WinPresentation::PlayOwnSound("drop_diamond", caught.seatId);
	}
}

void GameEffectDrop::DropItem(const Catch &caught, int itemId, int64_t count)
{
	if(Ref<GameEffectItemFly> item = LoadInFront<GameEffectItemFly>(node, "item_fly")) {
		item->Play(FlightToSeat(caught), {.itemId = itemId, .itemCount = count});
		WinPresentation::PlayOwnSound("drop_item", caught.seatId);
	}
}

void GameEffectDrop::DropLaser(const Catch &caught, int itemId, int64_t count)
{
	if(Ref<GameEffectDropLaser> cards = Asset::LoadPrefab<GameEffectDropLaser>(node, "effect", "drop_laser")) {
		// Only the player's own cards are made known to TableStage, whose room DropCards asks
		// about before it gets here.
		if(Game::IsOwnSeat(caught.seatId))
			TableStage::SetOwnPrize(cards->node);
		// The count is limited before it becomes an int, so a huge 64-bit count can't wrap around:
		// 250 gives 100.
		cards->Play(caught.seatId, {.itemId = itemId, .count = int(min<int64_t>(count, 100)), .holdId = caught.holdId}, caught.fishPos);
		WinPresentation::PlayOwnSound("drop_crystal", caught.seatId);
	}
}

// The player's cards come after other wheels, and after the show and the great sum of the same catch.
Routine GameEffectDrop::DropCards(Catch caught, int itemId, int64_t count)
{
	// A show that has waited for the same room takes it first.
	constexpr float UNTIL_SHOW_SECONDS = 0.3f;
	// That show begins now.
	co_await Frame();
	// Other players' cards don't wait for room. The player's own go on at once if there is room
	// after the first frame.
	if(Game::IsOwnSeat(caught.seatId) && !TableStage::HasRoomForCard()) {
		Wallet::HandTo(node, caught.holdId);
		// Room is tested again after the pause, because another show may have taken it meanwhile.
		// Then the wait starts over, with no limit on its length.
		do {
			co_await Until(&TableStage::HasRoomForCard);
			co_await Seconds(UNTIL_SHOW_SECONDS);
		} while(!TableStage::HasRoomForCard());
	}
	DropLaser(caught, itemId, count);
}

// The player sees first the pig, then its reels, then what else it has brought.
Routine GameEffectDrop::DropAfterReels(Catch caught, Obj<MsgCommonItem> item)
{
	constexpr float UNTIL_REELS_SECONDS = 3;
	Wallet::HandTo(node, item->evtId);
	co_await Seconds(UNTIL_REELS_SECONDS);
	co_await Until(&TableStage::HasRoomForCard);
	// DropByKind takes the holdId from the item again. Laser cards go through DropCards there and
	// so ask once more for room.
	DropByKind(caught, *item);
}

void GameEffectDrop::DropAll(const FishCaught &event, Outcome outcome)
{
	const bool isFishAlive = outcome == FIGHTS_ON;
	optional<Catch> caught = CatchOf(event.seatId, event.fishId, event.weaponId, event.isRecovery);
	if(!caught)
		return;

	caught->isFishAlive = isFishAlive;
	// The sum of the fight adds up the player's own coins, or that over his balance during a hunt.
	if(isFishAlive && Game::IsOwnSeat(caught->seatId))
		caught->amountPlace = AmountPlace::IN_TOTAL;
	// Comes after the choice for a surviving fish and replaces it, so for a laser the rule for
	// areas decides.
	if(event.reason == DieReason::LASER)
		MarkAreaCatch(*caught);

	const Vec2 start = caught->fishPos;
	// Counts only items other than coins, and only those of a caught fish. Coins, a diamond and a
	// crystal thus put the diamond at index 0 and the crystal at 1.
	int itemIndex = 0;
	for(const Obj<MsgCommonItem> &item : event.items) {
		// The place must go back to the fish before each item: OffsetFromFighter measures its
		// direction from fishPos, and coins leave from the fish itself.
		caught->fishPos = start;
		if(item->itemId != CurrencyId::COINS)
			caught->fishPos = start + (isFishAlive ? OffsetFromFighter(*caught) : OffsetFromFace(*caught, itemIndex++));
		if(caught->fishResId == FishKind::GOLDEN_PIG && item->itemId != CurrencyId::COINS) {
			// Beside another player's reels nothing else of his is told.
			if(Game::IsOwnSeat(caught->seatId))
				Run(&GameEffectDrop::DropAfterReels, *caught, item);
		}
		else
			DropByKind(*caught, *item);
		// Sent for each item, even for one that isn't shown here, such as those of another
		// player's pig.
		Run(&GameEffectDrop::DropBegin, DropMessage(*caught, event.reason, item));
	}
}

void GameEffectDrop::DropByKind(Catch caught, const MsgCommonItem &item)
{
	const int id = item.itemId;
	// Set from the item each time, since DropAll passes the same Catch for all items of the event.
	caught.holdId = item.evtId;

	// An id that no branch takes shows nothing. So do laser cards of a fish whose own show deals
	// with them.
	if(id == ItemId::NUMBER)
		DropNum(caught.seatId, caught.fishPos, item.itemCount);
	else if(id == CurrencyId::COINS) {
		// They stream to his cannon, see NeighboursBoss.
		if(Game::IsOthersSeat(caught.seatId) && Config::IsBoss(caught.fishResId) && caught.fishResId != FishKind::GOLDEN_PIG)
			return;
		caught.gold = item.itemCount;
		// The reels tell the sum.
		if(caught.fishResId == FishKind::GOLDEN_PIG)
			caught.amountPlace = AmountPlace::IN_TOTAL;
		DropGold(caught, Config::GetFish(caught.fishResId)->moneyEffect);
	}
	else if(id == CurrencyId::DIAMONDS)
		DropDiamond(caught, item.itemCount);
	else if((id >= ItemId::LOCK && id <= ItemId::FURY) || id == ItemId::TORPEDO_SHARK)
		DropItem(caught, id, item.itemCount);
	else if(ItemId::IsCrystal(id))
		DropCrystal(caught, id, item.itemCount);
	else if(ItemId::IsLaser(id) && Config::GetFish(caught.fishResId)->show != Config::Fish::SHOW_WITH_CARDS)
		Run(&GameEffectDrop::DropCards, caught, id, item.itemCount);
	else if(id == ItemId::MINI_GAME_CARD) {
		Raise(CardDropped{.seatId = caught.seatId, .at = caught.fishPos, .fishId = caught.fishId, .isRecovery = caught.isRecovery});
	}
}

Routine GameEffectDrop::DropBegin(Obj<CatchSuccessMsg> msg)
{
	// The message is shared and so outlives the event. Whether it is a boss's time is asked after
	// this frame, not when the fish was caught.
	co_await Frame();
	// Items that drop during a boss's show belong to that show.
	EventCenter::Trigger(NetCenter::IsBossTime() ? "game_drop_boss_bgn" : "game_drop_custom", {msg});
}

REFLECT(GameEffectDrop, Component)
{
	HEARS(FishCaught, OnEventCatchSuccess);
	HEARS(BeastPaid, OnSurvivorDrop);
	HEARS(FishExploded, OnEventSkillExplode);
	HEARS(CaughtByDrill, OnEventLaserCatch);
	HEARS(RewardDropped, OnEventDrop);
	HEARS(BossShowOver, OnBossEnd);
}
}
