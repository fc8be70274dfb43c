#include "GameEffectDrop.h"

#include "Bag.h"
#include "DieReason.h"
#include "FishTables.h"
#include "Game.h"
#include "GameEffect.h"
#include "GameView.h"
#include "HandlerPlayerProperty.h"
#include "ItemFlights.h"
#include "ItemId.h"
#include "NoticeQueue.h"
#include "PopUpQueue.h"
#include "Popup.h"
#include "Position.h"
#include "Random.h"
#include "TableEvents.h"
#include "TableStage.h"
#include "View.h"
#include "WeaponShow.h"

using namespace std;

namespace Rivu {
namespace {
	// Codes of `moneyEffect` in the fish table.
	enum GoldEffect { NUMBER, GOLD_FLY, GOLD_FLY_BIG, GOLD_SCROLL, GOLD_TURNTABLE, FLOAT_SCROLL, FLOAT_TURNTABLE, BIGWIN };

	void ShowGold(int code, const Catch &c)
	{
		GameEffect &effects = *GameEffect::inst;
		switch(code) {
			case GOLD_FLY: return effects.GoldFly(c);
			case GOLD_FLY_BIG: return effects.GoldPie(c);
			case GOLD_SCROLL: return effects.GoldScroll(c);
			case GOLD_TURNTABLE: return effects.GoldTurntable(c);
			case FLOAT_SCROLL: return effects.FloatScroll(c);
			case FLOAT_TURNTABLE: return effects.FloatTurntable(c);
		}
	}

	// Empty when the fish has left the table.
	optional<Catch> CatchOf(int seatId, int fishId, int weaponId, bool isRecovery)
	{
		Ref<FishView> fish = GameView::inst && GameEffect::inst ? GameView::inst->GetFishByFishId(fishId) : nullptr;
		if(!fish || !Config::GetFish(fish->fishResId))
			return nullopt;
		return Catch{
			.seatId = seatId,
			.fishId = fishId,
			.fishResId = fish->fishResId,
			.fishPos = *GameView::inst->GetFishPosUI(fishId),
			.weaponId = weaponId,
			.isRecovery = isRecovery,
		};
	}

	void MarkStruck(Catch &c)
	{
		c.isStruck = true;
		c.isCounted = !c.isRecovery || WeaponShow::IsCounting(c.seatId);
	}

	Vec2 TargetOf(const Catch &c)
	{
		if(!c.isRecovery)
			return Position::GetBossScorePanelPositionUI(c.seatId);
		return Position::GetFirePositionUI(Position::GetRelativeSeat(c.seatId));
	}

	// The distance of each dropped item from a boss, whose face stays free: side by side, alternately to the right and to the left.
	Vec2 OffsetFromFace(const Catch &c, int index)
	{
		constexpr float HEIGHT = 130, GAP = 110;
		if(Config::GetFish(c.fishResId)->fishType != Config::Fish::BOSS)
			return {};
		const int halfGaps = index % 2 ? index + 1 : -index;
		return {float(halfGaps) * GAP / 2, c.fishPos.y > 0 ? -HEIGHT : HEIGHT};
	}

	// A boss that fights on drops items at the side, towards the seat that has hit it.
	Vec2 OffsetFromFighter(const Catch &c)
	{
		constexpr float DISTANCE = 300, SPREAD_DEGREES = 15;
		const Vec2 way = TargetOf(c) - c.fishPos;
		// The space above the boss belongs to its bar.
		const Vec2 side{way.x < 0 ? -DISTANCE : DISTANCE, way.y < 0 ? -DISTANCE / 2 : 0};
		return side.Rotated(Random::Range(-SPREAD_DEGREES, SPREAD_DEGREES));
	}

	template <class T> Ref<T> Fly(Ref<Node> layer, const char *name, const Catch &c)
	{
		Ref<T> flight = Asset::LoadPrefab<T>(layer, "effect", name);
		if(flight) {
			flight->ptFrom = c.fishPos;
			flight->keepsOffFaces = true;
			flight->ptTo = TargetOf(c);
			flight->seatId = c.seatId;
			flight->evtId = c.evtId;
			GameEffect::inst->KeepInFront(flight->node);
		}
		return flight;
	}

	// Plays the sound for the player's own catches.
	void PlaySound(const Catch &c, const char *name)
	{
		if(Game::IsOwnSeat(c.seatId))
			Audio::PlayEffect(name);
	}

	Obj<CatchSuccessMsg> DropMessage(const Catch &c, int reason, Obj<MsgCommonItem> item)
	{
		auto msg = New<CatchSuccessMsg>();
		msg->item = item;
		msg->fishId = c.fishId;
		msg->fishResId = c.fishResId;
		msg->reason = reason;
		msg->seatId = c.seatId;
		msg->weaponId = c.weaponId;
		msg->isRecovery = c.isRecovery;
		msg->fishPos = c.fishPos;
		return msg;
	}
}

void GameEffectDrop::Drop(Catch c, const MsgCommonItem &item)
{
	const int id = item.itemId;
	c.evtId = item.evtId;

	if(id == ItemId::NUMBER)
		DropNum(c.seatId, c.fishPos, item.itemCount);
	else if(id == ItemId::COIN) {
		c.gold = item.itemCount;
		DropGold(c, Config::GetFish(c.fishResId)->moneyEffect);
	}
	else if(id == ItemId::DIAMOND)
		DropDiamond(c, item.itemCount);
	else if((id >= ItemId::LOCK && id <= ItemId::FURY) || id == ItemId::TORPEDO_SHARK)
		DropItem(c, id, item.itemCount);
	else if(ItemId::IsCrystal(id))
		DropCrystal(c, id, item.itemCount);
	else if(ItemId::IsLaser(id) && Config::GetFish(c.fishResId)->show != Config::Fish::SHOW_WITH_CARDS)
		Run(&GameEffectDrop::DropCards, c, id, item.itemCount);
	else if(id == ItemId::MINI_GAME_CARD) {
		EventCenter::Trigger("drop_mini_card",
			ToArgs(CardDropped{.seatId = c.seatId, .at = c.fishPos, .fishId = c.fishId, .isRecovery = c.isRecovery}));
	}
}

bool GameEffectDrop::HasGoldEffect(int code) { return code > NUMBER && code < BIGWIN; }

void GameEffectDrop::OnEventCatchSuccess(Args args) { DropItems(args, false); }
void GameEffectDrop::OnShaken(Args args) { DropItems(args, true); }

void GameEffectDrop::DropItems(Args args, bool isShaken)
{
	auto caught = ReadArgs<FishCaught>(args);
	optional<Catch> c = CatchOf(caught.seatId, caught.fishId, caught.weaponId, caught.isRecovery);
	if(!c)
		return;

	c->isShaken = isShaken;
	// A sum beside the boss adds up the player's own coins.
	c->isCounted = isShaken && Game::IsOwnSeat(c->seatId) && !TableStage::IsHuntRunning();
	if(caught.reason == DieReason::LASER)
		MarkStruck(*c);

	const Vec2 start = c->fishPos + (isShaken ? OffsetFromFighter(*c) : Vec2{});
	int itemIndex = 0;
	for(const Obj<MsgCommonItem> &item : caught.items) {
		c->fishPos = start;
		if(item->itemId != ItemId::COIN && !isShaken)
			c->fishPos = start + OffsetFromFace(*c, itemIndex++);
		Drop(*c, *item);
		Run(&GameEffectDrop::DropBegin, DropMessage(*c, caught.reason, item));
	}
}

Routine GameEffectDrop::DropBegin(Obj<CatchSuccessMsg> msg)
{
	co_await Frame();
	EventCenter::Trigger(IsBossTime() ? "game_drop_boss_bgn" : "game_drop_custom", {msg});
}

void GameEffectDrop::OnEventSkillExplode(Args args)
{
	auto blown = ReadArgs<FishExploded>(args);
	optional<Catch> c = CatchOf(blown.seatId, blown.fishId, blown.weaponId, blown.isRecovery);
	// Larger fish have shows of their own.
	if(!c || !Config::IsSmallFish(c->fishResId))
		return;
	c->gold = blown.coins;
	MarkStruck(*c);
	DropGold(*c, Config::GetFish(c->fishResId)->moneyEffect);
}

void GameEffectDrop::OnEventLaserCatch(Args args)
{
	auto caught = ReadArgs<FishCaught>(args);
	optional<Catch> c = CatchOf(caught.seatId, caught.fishId, caught.weaponId, caught.isRecovery);
	if(!c)
		return;
	MarkStruck(*c);
	for(const Obj<MsgCommonItem> &item : caught.items)
		Drop(*c, *item);
}

void GameEffectDrop::OnEventDrop(Args args)
{
	if(!args.Size() || !GameEffect::inst)
		return;
	auto reward = ReadArgs<RewardDropped>(args);
	Obj<MsgCommonItem> item = reward.items.At(0);
	HandlerPlayerProperty::HoldFor(node, item->evtId);
	Catch c{.seatId = Game::seatId, .fishPos = reward.at, .gold = item->itemCount, .evtId = item->evtId};
	if(item->itemId == ItemId::COIN)
		return GameEffect::inst->GoldPieNodelay(c);
	if(item->itemId == ItemId::DIAMOND)
		return DropDiamond(c, item->itemCount);
	constexpr int64_t MAX_FLIGHTS = 12;
	for(int64_t i = 0; i < min(item->itemCount, MAX_FLIGHTS); ++i) {
		c.fishPos = reward.at + Vec2{Random::Range(-100.f, 100.f), Random::Range(-60.f, 30.f)};
		DropItem(c, item->itemId, 1);
	}
}

void GameEffectDrop::OnBossBegin(Args)
{
	constexpr double MAX_SHOW_SECONDS = 90;
	bossEndTime = Time::GameTime() + MAX_SHOW_SECONDS;
}

void GameEffectDrop::OnBossEnd(Args)
{
	bossEndTime = 0;
	EventCenter::Trigger("game_drop_boss_end");
}

bool GameEffectDrop::IsBossTime() const { return Time::GameTime() < bossEndTime; }

void GameEffectDrop::DropNum(int seatId, Vec2 point, int64_t gold) { GameEffect::inst->GoldNum(seatId, point, gold); }

// Only the last effect releases the held-back coins, and only one tells their sum: a wheel or a scroll, if there is one.
void GameEffectDrop::DropGold(Catch c, const List<int32_t> &moneyEffect)
{
	for(int effect : moneyEffect)
		c.isCounted |= effect >= GOLD_SCROLL && effect <= FLOAT_TURNTABLE;
	int evtId = exchange(c.evtId, 0);
	for(int i = 0; i < moneyEffect.Size(); ++i) {
		if(i + 1 == moneyEffect.Size())
			c.evtId = evtId;
		ShowGold(moneyEffect.At(i), c);
	}
}

void GameEffectDrop::DropDiamond(const Catch &c, int64_t count)
{
	if(Ref<GameEffectDiamondFly> diamonds = Fly<GameEffectDiamondFly>(node, "diamond_fly", c)) {
		diamonds->count = int(min<int64_t>(count, 10));
		PlaySound(c, "drop_diamond");
	}
}

// A single torpedo gets a short notice. Many get a window that leads to the hunt, once for all that arrive while it is queued.
void GameEffectDrop::AnnounceTorpedo()
{
	constexpr int WINDOW_FROM_COUNT = 5;
	constexpr float NOTICE_LIFETIME = 30;
	const Text words = "+1 " + Config::Str("string_item3122") + "\n" + Config::Str("狩猎大白鲨");
	if(Bag::Count(ItemId::TORPEDO_SHARK) < WINDOW_FROM_COUNT)
		return NoticeQueue::AddText(NoticeQueue::RESULT, NOTICE_LIFETIME, words);
	if(exchange(isTorpedoWaiting, true))
		return;
	PopUpQueue::Add(PopUpQueue::NEWS, [drop = Ref<GameEffectDrop>(this)] {
		if(drop)
			drop->isTorpedoWaiting = false;
		Popup::Show("ui_activity_hunt_shark", "drop_torpedo");
	});
}

void GameEffectDrop::DropItem(const Catch &c, int itemId, int64_t count)
{
	// The catch itself is shown first.
	constexpr float CATCH_SECONDS = 4;
	if(itemId == ItemId::TORPEDO_SHARK && Game::IsOwnSeat(c.seatId))
		CallIn(&GameEffectDrop::AnnounceTorpedo, CATCH_SECONDS);
	if(Ref<GameEffectItemFly> item = Fly<GameEffectItemFly>(node, "item_fly", c)) {
		item->itemId = itemId;
		item->itemCount = count;
		PlaySound(c, "drop_item");
	}
}

void GameEffectDrop::DropCrystal(const Catch &c, int itemId, int64_t count)
{
	if(Ref<GameEffectCrystalFly> crystal = Fly<GameEffectCrystalFly>(node, "crystal_fly", c)) {
		crystal->itemId = itemId;
		crystal->itemCount = count;
		PlaySound(c, "drop_crystal");
	}
}

// Waits for the show that begins with the same catch, to find room beside it, and for the player's other wheels.
Routine GameEffectDrop::DropCards(Catch c, int itemId, int64_t count)
{
	co_await Frame();
	if(Game::IsOwnSeat(c.seatId) && TableStage::IsOwnWheelShown()) {
		HandlerPlayerProperty::HoldFor(node, c.evtId);
		co_await Until([] { return !TableStage::IsOwnWheelShown(); });
	}
	DropLaser(c, itemId, count);
}

void GameEffectDrop::DropLaser(const Catch &c, int itemId, int64_t count)
{
	if(Ref<GameEffectDropLaser> cards = Asset::LoadPrefab<GameEffectDropLaser>(node, "effect", "drop_laser")) {
		if(Game::IsOwnSeat(c.seatId))
			TableStage::SetOwnWheel(cards->node);
		cards->Play(c.seatId, itemId, int(min<int64_t>(count, 100)), c.fishPos, c.evtId);
		PlaySound(c, "drop_crystal");
	}
}

REFLECT(GameEffectDrop, Component)
{
	ON_EVENT("catch_success", OnEventCatchSuccess);
	ON_EVENT("big_monster_drop", OnShaken);
	ON_EVENT("inner_skill_explode_fish", OnEventSkillExplode);
	ON_EVENT("inner_laser_hit_fish", OnEventLaserCatch);
	ON_EVENT("EVT_DROP_IN_GAME", OnEventDrop);
	ON_EVENT("boss_begin", OnBossBegin);
	ON_EVENT("boss_end", OnBossEnd);
}
}
