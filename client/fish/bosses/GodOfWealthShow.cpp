#include "GodOfWealthShow.h"

#include "Game.h"
#include "GameEffect.h"
#include "ItemId.h"
#include "OthersWins.h"
#include "Position.h"
#include "Renderer.h"
#include "RollingNumber.h"
#include "SpecialFishViews.h"
#include "TableEvents.h"
#include "Tween.h"
#include "View.h"
#include "WinPanelPlaces.h"

namespace Rivu {
void GameEffectFish1512::OnEventCatchBoss(Args args)
{
	if(!ReadCatch(args))
		return;
	PlayBossSound("_shout");
	InitEffect();
	// Older win panels have gone by then.
	constexpr float ROOM = 0.8f;
	for(const Obj<MsgCommonItem> &item : ReadArgs<BossCaught>(args).items)
		if(item->itemId == ItemId::CAISHENPAO)
			After(ROOM, [this] { CannonEffect(); });
}

void GameEffectFish1512::OnEventFishDie(Args args)
{
	if(args.At(0).As<int>() == fishId && !isCaught)
		Destroy(node);
}

void GameEffectFish1512::InitEffect()
{
	if(caughtFish) {
		fishView1512 = Ref<FishView1512>(dynamic_cast<FishView1512 *>(caughtFish->view.Get()));
		caughtFish->view->SetSpeed(1);
		RunAction(caughtFish->node, ToStage(0.5f, BOSS_PLACE));
		if(GameEffect::inst)
			GameEffect::inst->GoldBigExplode(caughtFish->view, 0, OthersWins::ScaleFor(seatId));
		if(caughtFish->view->animatorBone)
			caughtFish->view->animatorBone->CrossFade("Die", 0.2f);
	}
	// The show stands in front of the bursting gold, until the table is in the shade.
	After(0.05f, [this] { node->ToLast(); });
	After(0.6f, [this] { node->ToFirst(); });
	// Hides the prize on the god's robe.
	if(fishView1512 && fishView1512->panelRenderer)
		fishView1512->panelRenderer->node->SetActive(false);
	if(fishView1512 && fishView1512->panelText)
		fishView1512->panelText->node->SetActive(false);
	bool isFull = fishView1512 && fishView1512->value >= fishView1512->maxValue;
	float begin = isFull ? 9 : 2.5f, win = isFull ? 15 : 10.5f;
	BigWinIn(win);
	After(0.2f, [this] { _CarrierBallPanel(); });
	if(isFull) {
		After(2, [this] { SpecialDie(); });
		CountAhead(1.8f, begin, 0.5f);
		for(float moment : {2.6f, 3.8f})
			After(moment, [this] { GiveIngots(); });
		After(5, [this] { Behind(LoadPart("caishen_die_02", "scene", {}, 5)); });
	}
	After(begin, [this] {
		Cheer();
		if(onStage)
			onStage->Find("him/dizzy")->SetActive(false);
		TurntableEffect();
	});
	After(win, [this] {
		BigWin(carrierBallPanel);
		BossEnd();
	});
	After(win + 6, [this] { Destroy(node); });
}

void GameEffectFish1512::SpecialDie()
{
	if(caughtFish && caughtFish->view->animatorBone)
		caughtFish->view->animatorBone->Play("Die2");
	PlayBossSound("_bigwin");
}

// The god, the name and the sum stand in front of all that is thrown.
void GameEffectFish1512::Behind(Ref<Node> part)
{
	if(!part || !caughtFish)
		return;
	caughtFish->node->ToLast();
	if(carrierBallPanel)
		carrierBallPanel->ToLast();
}

void GameEffectFish1512::GiveIngots()
{
	Behind(LoadPart("caishen_gives", "ingots", {}, 3));
	if(caughtFish)
		ThrowWith(caughtFish->view->node->Find("bone/hands"));
}

void GameEffectFish1512::PlayGiving()
{
	LoadBurst("caishen_gives", 3);
	if(onStage)
		ThrowWith(onStage->Find("him/picture/with_1512"));
}

void GameEffectFish1512::ThrowWith(Ref<Node> hands)
{
	if(hands)
		hands->Get<Animator>()->Play("throw");
}

// The cannon flies in front of everything that the god throws.
void GameEffectFish1512::CannonEffect()
{
	constexpr float SPEED = 300, SMALL = 0.3f, SEEN = 1.8f;
	constexpr Vec2 BESIDE{-240, -60}, SIZE{230, 220};
	Ref<Node> cannon = caughtFish && GameEffect::inst ? Asset::LoadPrefab(GameEffect::inst->node, "effect", "caishen_cannon") : nullptr;
	if(!cannon)
		return;
	GameEffect::inst->KeepInFront(cannon);
	const float size = node->localScale.x;
	Vec2 to = Position::GetBatteryPositionUI(relativeSeat), from = Vec2{node->localPos.x, node->localPos.y} + (BOSS_PLACE + BESIDE) * size;
	if(!IsInBubble())
		from = WinPanelPlaces::PlacePassing(cannon, from, SIZE, SEEN);
	float flight = (to - from).Length() / SPEED;
	cannon->localPos = from;
	cannon->localScale = {0, 0, 1};
	// Around the god's name and sum.
	constexpr float FIRST = 0.3f;
	RunAction(cannon,
		Sequence({ScaleTo(0.5f, 1.2f * size, 1.2f * size, 1), ScaleTo(0.1f, size, size, 1), DelayTime(1.2f),
			CallFunc(this, [cannon] { cannon->Find("name")->SetActive(false); }),
			Spawn({Sequence({MoveTo(flight * FIRST, Vec2{from.x, to.y})->Ease(EaseType::SineIn),
					   MoveTo(flight * (1 - FIRST), to)->Ease(EaseType::CubicOut)}),
				ScaleTo(flight * FIRST, SMALL * size, SMALL * size, 1)}),
			GAction::RemoveSelf()}));
}

void GameEffectFish1512::TurntableEffect()
{
	if(carrierBallPanel)
		Destroy(carrierBallPanel);
	carrierBallPanel = Load("turntable_goldgod", PanelPoint(), 8);
	if(!carrierBallPanel)
		return;
	StylePanel(carrierBallPanel);
	if(Ref<Animator> animator = carrierBallPanel->FindFirst<Animator>())
		animator->Play("Saqian");
	if(Ref<RollingNumber> number = carrierBallPanel->FindFirst<RollingNumber>()) {
		number->Set(roundGain);
		number->Roll(gain, SecondsToBigWin());
		After(SecondsToBigWin(), [number] {
			if(number)
				number->Pop(1);
		});
	}
	if(seatId == Game::seatId)
		PlayBossSound("_countdown");
}

REFLECT(GameEffectFish1512, GameEffectBossBase) {}
}
