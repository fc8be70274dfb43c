/*
 * Plays the show of a caught boss by one of two timetables, depending on whether the bag in his
 * fish view is full. InitEffect brings him forward and sets timers for the panel, the cheer, the
 * big win and the end, and a full bag adds throws and a rain of coins before the cheer. At the
 * cheer, TurntableEffect replaces the first panel and counts on from its sum. If the catch holds a
 * cannon, CannonEffect flies it to the seat independently of all this.
 */
#include "GodOfWealthShow.h"

#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/effects/LayerPart.h"
#include "client/fish/effects/WinPresentation.h"
#include "client/fish/fishes/FishView1512.h"
#include "client/fish/table/Position.h"
#include "client/ui/widgets/CountUpLabel.h"
#include "engine/ui/Renderer.h"

namespace Rivu {
void GameEffectFish1512::OnEventCatchBoss(const BossCaught &caught)
{
	// The cannon comes when the panels of older wins have gone.
	constexpr float CANNON_AT_SECONDS = 0.8f;
	if(!BeginIfCaught(caught))
		return;
	if(IsInBubble())
		PlayLastHit();
	else
		PlayBossSound("_shout");
	InitEffect();
	for(const Obj<MsgCommonItem> &item : caught.items) {
		if(item->itemId == ItemId::CAISHENPAO)
			After(CANNON_AT_SECONDS, [this] { CannonEffect(); });
	}
}

void GameEffectFish1512::InitEffect()
{
	constexpr float SHINE_SECONDS = 2.7f;
	// Seconds from the catch.
	struct Moments {
		float cheer, bigWin, end;
	};
	constexpr Moments EMPTY_BAG{.cheer = 2.7f, .bigWin = 10.5f, .end = 16.5f}, FULL_BAG{.cheer = 9, .bigWin = 15, .end = 21};
	// Must come first, as it finds the fishView1512 that is asked about the bag below. While that
	// is null, the timetable of the empty bag applies.
	BringGodForward();

	BurstInLand(SHINE_SECONDS);
	After(PANEL_AT_SECONDS, [this] { _CarrierBallPanel(); });

	const bool isFull = fishView1512 && fishView1512->IsBagFull();
	const Moments &at = isFull ? FULL_BAG : EMPTY_BAG;
	ExpectBigWinIn(at.bigWin);

	if(isFull)
		PlayFullBag(at.cheer);
	After(at.cheer, [this] {
		Cheer();
		TurntableEffect();
	});
	After(at.bigWin, [this] {
		BigWin(carrierBallPanel);
		LeaveLand(0);
		AnnounceEnd();
	});
	After(at.end, [this] { Destroy(node); });
}

void GameEffectFish1512::BringGodForward()
{
	// His clip "Die" makes him larger.
	constexpr float SCALE_IN_CLIP = 1.12f;
	const Vec2 place = BOSS_PLACE - Vec2{0, 42};
	if(!caughtFish)
		return;

	// Null if the fish has another kind of view, hence the checks below. It is set before the
	// return for bubbles, because InitEffect needs it there too.
	fishView1512 = Ref<FishView1512>(dynamic_cast<FishView1512 *>(caughtFish->view.Get()));
	if(IsInBubble())
		return;
	caughtFish->view->SetSpeed(1);
	// The clip multiplies the size again, so its factor is divided out: to fill at 2.24, the node
	// itself grows to 2.
	RunAction(caughtFish->node, BringForward(WAY_SECONDS, place, ScaleToFill() / SCALE_IN_CLIP));
	GameEffect::GoldBigExplode(caughtFish->view, {.scale = WinPresentation::ScaleFor(seatId()), .seatId = seatId()});
	if(caughtFish->view->animatorBone)
		caughtFish->view->animatorBone->CrossFade("Die", 0.2f);
	// Hides the prize on the god's robe.
	if(fishView1512 && fishView1512->panelRenderer)
		fishView1512->panelRenderer->node->SetActive(false);
	if(fishView1512 && fishView1512->panelText)
		fishView1512->panelText->node->SetActive(false);
}

// Fills the time that a full bag adds before the cheer, 9 seconds instead of 2.7: the second fall
// at 2, ingots at 2.6 and 3.8, the rain at 5.
void GameEffectFish1512::PlayFullBag(float seconds)
{
	constexpr float SECOND_FALL_AT_SECONDS = 2, COIN_RAIN_AT_SECONDS = 5;
	constexpr float INGOTS_AT_SECONDS[] = {2.6f, 3.8f};
	After(SECOND_FALL_AT_SECONDS, [this] { SpecialDie(); });
	CountAhead({.seconds = seconds, .fraction = 0.5f});
	for(float moment : INGOTS_AT_SECONDS)
		After(moment, [this] { GiveIngots(); });
	After(COIN_RAIN_AT_SECONDS, [this] {
		LoadStagePart("caishen_die_02", 5);
		KeepGodInFront();
	});
}

void GameEffectFish1512::CannonEffect()
{
	constexpr float FLIGHT_SPEED = 300;
	constexpr float SHOWN_SECONDS = 1.6f;
	constexpr float GROWTH_SECONDS = 0.5f;
	constexpr float END_SCALE = 0.3f;
	constexpr float DISTANCE = 190;
	// Over the gold in his hall.
	constexpr Vec2 BESIDE_HALL{405, 100};
	constexpr float OVER_BALANCE = 70;

	Ref<Node> cannon = caughtFish ? GameEffect::LoadOnLayer("effect", "caishen_cannon") : nullptr;
	if(!cannon)
		return;
	LayerPart::Mark(cannon, LayerPart::OF_SHOW);
	// In front of everything that the god throws.
	GameEffect::KeepInFront(cannon);

	// The cannon is loaded on a layer of its own, so it takes over the scale of the show by hand.
	const float size = node->localScale.x;
	Vec2 seat = Position::GetBatteryPositionUI(RelativeSeat());
	Vec2 from = seat + Position::Inward(RelativeSeat()) * DISTANCE;
	// In a bubble the cannon starts 190 away from the battery and flies back to it. On the stage
	// it starts beside the hall, on the side of the seat.
	if(!IsInBubble()) {
		from = {Position::IsAtLeft(RelativeSeat()) ? -BESIDE_HALL.x : BESIDE_HALL.x, BESIDE_HALL.y};
		// His land covers the cannons, and on the way there is the panel.
		seat = Position::GetPropertyPositionUI(RelativeSeat()) + Position::Inward(RelativeSeat()) * OVER_BALANCE;
	}
	cannon->localPos = from;
	cannon->localScale = {0, 0, 1};

	// The time follows from the distance, which keeps the speed equal on both ways: 190 takes
	// about 0.63 seconds.
	const float seconds = (seat - from).Length() / FLIGHT_SPEED;
	// Growing is part of the time shown, so the flight starts 1.6 seconds after the cannon appears
	// and 2.4 after the catch.
	RunAction(cannon,
		Sequence({
			ScaleTo(GROWTH_SECONDS - 0.1f, 1.2f * size),
			ScaleTo(0.1f, size),
			DelayTime(SHOWN_SECONDS - GROWTH_SECONDS),
			CallFunc(this, [cannon] { cannon->Get<Animator>()->Play("fly"); }),
			Spawn({MoveTo(seconds, seat)->Ease(EaseType::CubicOut), ScaleTo(seconds, END_SCALE * size)->Ease(EaseType::CubicOut)}),
			RemoveSelf(),
		}));
}

void GameEffectFish1512::SpecialDie()
{
	if(caughtFish && caughtFish->view->animatorBone)
		caughtFish->view->animatorBone->Play("Die2");
	PlayBossSound("_bigwin");
}

void GameEffectFish1512::KeepGodInFront()
{
	if(!caughtFish)
		return;
	// The order matters: the god goes in front of what was just loaded, and then the panel in
	// front of him.
	caughtFish->node->ToLast();
	KeepPanelInFront();
}

void GameEffectFish1512::GiveIngots()
{
	LoadStagePart("caishen_gives", 3);
	KeepGodInFront();
	if(caughtFish)
		PlayThrow(caughtFish->view->node->Find("bone/hands"));
}

void GameEffectFish1512::GiveCoins()
{
	GameEffectBossBase::GiveCoins();
	// Only a picture on the stage with this path has hands to throw with. Otherwise the coins of
	// the base class are all that comes.
	Ref<Node> hands = partOnStage() ? partOnStage()->Find("giant/him/picture/with_1512") : nullptr;
	if(!hands)
		return;
	LoadBurst("caishen_gives", 3);
	PlayThrow(hands);
}

void GameEffectFish1512::PlayThrow(Ref<Node> hands)
{
	if(hands)
		hands->Get<Animator>()->Play("throw");
}

void GameEffectFish1512::TurntableEffect()
{
	// Read before the old panel is destroyed, so that the new number goes on from the sum reached
	// so far.
	const int64_t counted = roundGain();
	if(carrierBallPanel)
		Destroy(carrierBallPanel);
	carrierBallPanel = LoadPanel("turntable_goldgod", ReservePanelPlace(), 8);
	if(!carrierBallPanel)
		return;

	if(Ref<Animator> animator = carrierBallPanel->FindFirst<Animator>())
		animator->Play("Saqian");

	if(Ref<CountUpLabel> number = carrierBallPanel->FindFirst<CountUpLabel>()) {
		number->Set(counted);
		number->Roll(gain, SecondsToFullSum());
		// The panel may be gone when the timer ends, so the number is tested again.
		After(SecondsToFullSum(), [number] {
			if(number)
				number->Pulse(1);
		});
	}

	if(IsOwn())
		PlayBossSound("_countdown");
}

REFLECT(GameEffectFish1512, GameEffectBossBase) {}
}
