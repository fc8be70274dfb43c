/*
 * Plays the catches of bosses that run on one timetable instead of rounds. A catch that Accept
 * admits starts the show, and timers counted from then on bring the effects, the win, BossEnd and
 * at last the destruction of the node. The caught fish itself may act in the show, so steps that
 * use it or its view check for it first. What the catch brought is read at the start, because
 * later steps choose their effects by it.
 */
#include "TakeoverShows.h"

#include "Game.h"
#include "GameEffect.h"
#include "GameEffectFakeCoin.h"
#include "ItemFlights.h"
#include "ItemId.h"
#include "Position.h"
#include "RollingNumber.h"
#include "SpecialFishViews.h"
#include "TableEvents.h"
#include "TableSpots.h"
#include "View.h"

using namespace std;

namespace Rivu {
void GameEffectFish1510::OnEventCatchBoss(Args args)
{
	if(!Accept(args))
		return;
	// The items are read before any timer is set: the falling cards and the kind of win both
	// depend on laserCount.
	GetItemInfo(ReadArgs<BossCaught>(args).items);
	EndMusic();
	Sound("_shout");
	InitEffect();
}

// His laser cards, too.
bool GameEffectFish1510::Brings(int itemId) const { return GameEffectBossBase::Brings(itemId) || ItemId::IsLaser(itemId); }

void GameEffectFish1510::GetItemInfo(const List<Obj<MsgCommonItem>> &items)
{
	// Coins are passed over, and if several items qualify, the last one wins. The count is capped
	// at 100 before it is narrowed, so even five billion fits an int.
	for(const Obj<MsgCommonItem> &item : items)
		if(item->itemId != ItemId::COIN && Brings(item->itemId)) {
			laserId = item->itemId;
			laserCount = int(min<int64_t>(item->itemCount, 100));
			laserEvtId = item->evtId;
		}
}

void GameEffectFish1510::InitEffect()
{
	maskGo = Darken("boss_mask");
	if(taken) {
		// A view of another type gives null here; the fire and the wound are then left out, but
		// the show goes on.
		fishView1510 = Ref<FishView1510>(dynamic_cast<FishView1510 *>(taken->view.Get()));
		taken->view->SetSpeed(1);
		RunAction(taken->node, Spawn({MoveTo(2, Vec3{})->Ease(EaseType::CubicOut), GAction::RotateTo(1.5f, 0)}));
		if(taken->view->animatorBone)
			taken->view->animatorBone->CrossFade("die", 0.2f);
	}
	After(1, [this] {
		if(fishView1510 && fishView1510->hurtEffectGo)
			fishView1510->hurtEffectGo->SetActive(true);
	});
	// Breaths come at 3, 7.5 and 12 seconds. The last one also removes the fish at 14 and drops
	// the cards at 16, so the win at 20 finds the table free. A change to one time has to respect
	// the others.
	After(3, [this] { PlaySmallEffect(); });
	After(7.5f, [this] { PlaySmallEffect(); });
	After(12, [this] { PlayBigEffect(); });
	After(20, [this] { PlayBigwinEffect(); });
	After(25, [this] { Destroy(node); });
}

void GameEffectFish1510::Breathe(const char *fire, float life, float coins)
{
	// Coins and fire come before the check of the view, so they appear even when there is no fish
	// to breathe.
	CalcCoinEffect(coins);
	LoadPart(fire, "fire", {}, life);
	if(!fishView1510)
		return;
	if(fishView1510->animatorBone)
		fishView1510->animatorBone->CrossFade("shout", 0.2f);
	if(Ref<Node> flame = fishView1510->fireEffectBone) {
		// Switching the flame off and on starts it afresh; it may still be active from the breath
		// before.
		flame->SetActive(false);
		flame->SetActive(true);
	}
}

void GameEffectFish1510::PlaySmallEffect()
{
	Breathe("1510_lw_fire00", 4, 1.7f);
	Sound("_bonus_1");
}

void GameEffectFish1510::PlayBigEffect()
{
	Breathe("1510_lw_fire", 7, 2.5f);
	// The fish must outlast the start of its last breath, which uses its animator and flame. No
	// later step needs it.
	After(2, [this] {
		if(taken)
			Destroy(taken->node);
		Lighten(maskGo, "boss_awake_mask_disappare");
	});
	After(4, [this] {
		PlayLaserDropEffect();
		BossEnd();
	});
	Sound("_bonus_3");
}

void GameEffectFish1510::CalcCoinEffect(float delay)
{
	After(delay, [this] { GameEffectFakeCoin::PlayAveragePos(seatId, 5, 3, 100, true, true); });
}

void GameEffectFish1510::PlayLaserDropEffect()
{
	// Without cards nothing is loaded, and the same check ends the method as a failed load does.
	Ref<GameEffectDropLaser> cards = laserCount ? Asset::LoadPrefab<GameEffectDropLaser>(node, "effect", "drop_laser") : nullptr;
	if(!cards)
		return;
	cards->Play(seatId, laserId, laserCount, {});
	if(seatId == Game::seatId)
		Audio::PlayEffect("drop_crystal");
}

void GameEffectFish1510::PlayBigwinEffect()
{
	// Other players' catches, and catches without cards, get the ordinary win.
	if(!laserCount || seatId != Game::seatId)
		return BigWin();
	Ref<GameEffectLaserDrop> win = Asset::LoadPrefab<GameEffectLaserDrop>(node, "effect", "bigwin_laser");
	if(!win)
		return;
	GameEffect::TakeSum(win->node);
	win->seatId = seatId;
	win->gain = gain;
	win->itemId = laserId;
	win->itemCount = laserCount;
	// The coins' event id is handed over and cleared here, so this object no longer holds it. If
	// the picture fails to load, the method has returned before this and the id stays.
	win->goldEvtId = exchange(evtId, 0);
	win->laserEvtId = laserEvtId;
	Sound("_reward_wheel");
}

void GameEffectFish1512::OnEventCatchBoss(Args args)
{
	if(!Accept(args))
		return;
	Sound("_shout");
	InitEffect();
	// Each matching item brings a cannon of its own. The flight starts from fishPos, not from the
	// fish's node, which is moved during the show.
	for(const Obj<MsgCommonItem> &item : ReadArgs<BossCaught>(args).items)
		if(item->itemId == ItemId::CAISHENPAO)
			CannonEffect();
}

void GameEffectFish1512::OnEventFishDie(Args args)
{
	// Applies only to this show's own fish, and only while it is not caught; after a catch the
	// timetable in InitEffect removes the node.
	if(args.At(0).As<int>() == fishId && !isCaught)
		Destroy(node);
}

void GameEffectFish1512::InitEffect()
{
	if(taken) {
		fishView1512 = Ref<FishView1512>(dynamic_cast<FishView1512 *>(taken->view.Get()));
		taken->view->SetSpeed(1);
		if(GameEffect::inst)
			GameEffect::inst->GoldBigExplode(taken->view, 0);
		if(taken->view->animatorBone)
			taken->view->animatorBone->CrossFade("Die", 0.2f);
	}
	// Decided once, at the catch. A full fish gets the longer show: turntable at 9 seconds, win at
	// 15, end at 21, against 2.5, 10.5 and 16.5. Without a matching view it counts as not full.
	bool isFull = fishView1512 && fishView1512->value >= fishView1512->maxValue;
	float begin = isFull ? 9 : 2.5f, win = isFull ? 15 : 10.5f;
	if(isFull) {
		After(2, [this] { SpecialDie(); });
		// This scene is given 5 seconds, until 10, so it still covers the change from fish to
		// turntable at 9.
		After(5, [this] { LoadPart("caishen_die_02", "scene", {}, 5); });
	}
	After(begin, [this] {
		if(taken)
			Destroy(taken->node);
		TurntableEffect();
	});
	After(win, [this] {
		BigWin();
		BossEnd();
	});
	After(win + 6, [this] { Destroy(node); });
}

void GameEffectFish1512::SpecialDie()
{
	if(taken) {
		RunAction(taken->node, MoveTo(0.5f, Vec3{})->Ease(EaseType::CubicOut));
		if(taken->view->animatorBone)
			taken->view->animatorBone->Play("Die2");
	}
	// The fish moves to the middle for its second death, and its panel and number are hidden for
	// that.
	if(fishView1512 && fishView1512->panelRenderer)
		fishView1512->panelRenderer->node->SetActive(false);
	if(fishView1512 && fishView1512->panelText)
		fishView1512->panelText->node->SetActive(false);
	Sound("_bigwin");
}

void GameEffectFish1512::CannonEffect()
{
	constexpr float SPEED = 300;
	Vec2 to = Position::GetBatteryPositionUI(relativeSeat);
	Ref<Node> cannon = taken ? LoadPart("caishen_cannon", "caishen_cannon", fishPos) : nullptr;
	if(!cannon)
		return;
	cannon->localScale = {0, 0, 1};
	// The cannon pops up from nothing, waits, and flies for a time that grows with the distance:
	// 600 units at 300 per second take 2 seconds, so it is gone after 4.35 seconds in all.
	RunAction(cannon, Sequence({ScaleTo(0.5f, 1.2f, 1.2f, 1), ScaleTo(0.1f, 1, 1, 1), DelayTime(1.75f),
		MoveTo((to - fishPos).Length() / SPEED, to)->Ease(EaseType::CubicOut), GAction::RemoveSelf()}));
}

void GameEffectFish1512::TurntableEffect()
{
	constexpr float COUNT = 3;
	// The turntable is given 7 seconds, well beyond the 3 that the number needs to reach the gain
	// and pop.
	Ref<Node> table = LoadPart("turntable_goldgod", "turntable", TableSpots::OverSeat(node, {330, 290}, relativeSeat, 230), 7);
	if(!table)
		return;
	if(Ref<Animator> animator = table->First<Animator>())
		animator->Play("Saqian");
	if(Ref<RollingNumber> number = table->First<RollingNumber>()) {
		number->Roll(gain, COUNT);
		RunAction(number->node, Sequence({DelayTime(COUNT), CallFunc({number.Get(), [number] { number->Pop(1); }})}));
	}
	// Everyone sees the turntable, but only the player who made the catch hears the countdown.
	if(seatId == Game::seatId)
		Sound("_countdown");
}

void GameEffectFish1801::OnEventCatchBoss(Args args)
{
	if(!Accept(args))
		return;
	Fall();
	EndMusic();
	// The chest is given 3.5 seconds, until 4.8, so it is still there when the win begins at 3.4.
	After(1.3f, [this] { LoadPart("chest_1801", "chest", fishPos, 3.5f); });
	After(3.4f, [this] {
		BigWin();
		BossEnd();
	});
	After(6, [this] { Destroy(node); });
}

REFLECT(GameEffectFish1510, GameEffectBossBase) {}
REFLECT(GameEffectFish1512, GameEffectBossBase) {}
REFLECT(GameEffectFish1801, GameEffectBossBase) {}
}
