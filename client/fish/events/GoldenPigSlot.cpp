#include "GoldenPigSlot.h"

#include "DieReason.h"
#include "Game.h"
#include "GameView.h"
#include "GoldenPig.h"
#include "Numbers.h"
#include "Position.h"
#include "Utils.h"
#include "View.h"

using namespace std;

namespace Rivu {
namespace {
	// Symbols stand in a ring; the first of them is wealth.
	constexpr int SYMBOLS = 6, WEALTH = 1;
	constexpr const char *PICTURES[SYMBOLS] = {"golden_pig_wealth", "golden_pig_shark", "golden_pig_lantern", "golden_pig_tortoise", "golden_pig_puffer", "golden_pig_clownfish"};

	bool IsGreat() { return GoldenPig::slotScoreDouble == 2 || GoldenPig::slotList.IndexOf(WEALTH) >= 0; }
	bool IsOwn(int seatId) { return seatId == Game::seatId; }
}

void GameEffectFish1509::OnCatch(Args args)
{
	constexpr float UNTIL_SLOT = 2, LIFE = 5, TURNTABLE = 3, ABOVE = 135;
	if(args.At(3).As<int>() != fishId)
		return;
	seatId = args.At(1).As<int>();
	if(args.At(0).As<int>() != DieReason::CATCH || !GameView::inst || !GameView::inst->GetFish(fishId))
		return Destroy(node);
	EventCenter::Trigger("game_pig_die", {fishId});
	if(Ref<Node> table = Asset::LoadPrefab(node, "effect", "gold_goldenpig_turntable")) {
		int place = Position::GetRelativeSeat(seatId);
		table->localPos = Position::GetFirePositionUI(place) + Position::Inward(place) * ABOVE;
		Destroy(table, TURNTABLE);
	}
	CallIn(&GameEffectFish1509::BringSlot, UNTIL_SLOT);
	Destroy(node, LIFE);
}

void GoldenPigSlotMovie::Spin()
{
	ani->SetInt("aniType", 1);
	if(!slotTag && IsOwn(seatId))
		Audio::PlayEffect("golden_pig_slot");
	CallIn(&GoldenPigSlotMovie::Stop, 1.5f + float(slotTag));
}

void GoldenPigSlotMovie::Stop()
{
	if(GoldenPig::slotList.Size() == 3)
		for(auto [icon, step] : {pair{icon1, 0}, {icon2, SYMBOLS - 1}, {icon3, 1}})
			if(int symbol = GoldenPig::slotList.At(slotTag); symbol >= 1 && symbol <= SYMBOLS)
				icon->sprite = Asset::LoadSprite("atlas_golden_pig", PICTURES[(symbol - 1 + step) % SYMBOLS]);
	ani->SetInt("aniType", 2);
	if(slotTag == 2)
		CallIn(&GoldenPigSlotMovie::End, IsGreat() ? 1.f : 0.f);
}

void GoldenPigSlot::Begin(int seat, Vec2 from)
{
	constexpr float RISES = 0.66f, SPEED = 568, ABOVE = 200;
	seatId = seat;
	for(Ref<GoldenPigSlotMovie> reel : slotMovies)
		reel->seatId = seat;
	node->localPos = from;
	if(IsOwn(seat)) {
		SetAnimationType(RISE);
		return RunAction(node, MoveTo(RISES, Vec2{0, 50}));
	}
	int place = Position::GetRelativeSeat(seat);
	Vec2 to = Position::GetBatteryPositionUI(place) + Position::Inward(place) * ABOVE;
	RunAction(node, Sequence({DelayTime(1), MoveTo((to - from).Length() / SPEED, to), CallFunc({this, &GoldenPigSlot::Arrive})}));
}

void GoldenPigSlot::OnSlotEnd(Args)
{
	constexpr float OTHERS = 4, PARTY = 5;
	for(int i = 0; i < coins.Size(); ++i) {
		int32_t score = i < GoldenPig::slotScore.Size() ? GoldenPig::slotScore.At(i) : 0;
		coins.At(i)->text = score ? Utils::MoneyFormat(score, 9) : "?";
	}
	twice->SetActive(GoldenPig::slotScoreDouble == 2);
	if(!IsOwn(seatId))
		return Destroy(node, OTHERS);
	if(IsGreat())
		SetAnimationType(CELEBRATE);
	CallIn(&GoldenPigSlot::Hide, IsGreat() ? PARTY : 0);
}

void GoldenPigSlot::Hide()
{
	SetAnimationType(HIDE);
	Destroy(node, 5);
}

void GoldenPigLucky::OnStart()
{
	textPool->text = Numbers::Grouped(GoldenPig::slotRewardChip);
	Audio::PlayEffect("bigwin");
	EventCenter::Trigger("event_add_property", {GoldenPig::goldPigEvtId});
	Destroy(node, 6);
}

REFLECT(GameEffectFish1509, Component)
{
	FIELDS(fishId);
	HEARS("catch_success", OnCatch);
}
REFLECT(GoldenPigSlotMovie, Component) { FIELDS(slotTag, ani, icon1, icon2, icon3); }
REFLECT(GoldenPigSlot, Component)
{
	FIELDS(animator, slotMovies, coins, twice);
	HEARS("game_pig_slot_end", OnSlotEnd);
}
REFLECT(GoldenPigLucky, Component) { FIELDS(textPool); }
}
