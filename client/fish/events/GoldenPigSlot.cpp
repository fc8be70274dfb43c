/*
 * Plays the show from the pig's catch to the prize. The caught pig puts a turntable over the
 * catcher's seat and two seconds later triggers "game_pig_slot", on which GoldenPigView creates
 * the slot. The slot's three reels stop one after the other, and the last one ends the show, which
 * fills in the coins and triggers "game_pig_slot_end". Reels and coins read the same prize through
 * the slot, which takes it once and keeps it.
 */
#include "GoldenPigSlot.h"

#include "DieReason.h"
#include "Game.h"
#include "GameEffect.h"
#include "GameReward.h"
#include "GameView.h"
#include "GoldenPig.h"
#include "ItemId.h"
#include "NoticeQueue.h"
#include "Numbers.h"
#include "OthersWins.h"
#include "Position.h"
#include "Readable.h"
#include "TableEvents.h"
#include "View.h"
#include "WinPanelPlaces.h"

using namespace std;

namespace Rivu {
namespace {
	// The ring of symbols on each reel.
	constexpr int SYMBOLS = 6;
	// The order is that of the ring, as Stop() finds a symbol's neighbours by index. Symbols count
	// from 1, so symbol 1 is the first picture.
	constexpr const char *PICTURES[SYMBOLS] = {
		"golden_pig_wealth", "golden_pig_shark", "golden_pig_lantern", "golden_pig_tortoise", "golden_pig_puffer", "golden_pig_clownfish"};
}

void GameEffectFish1509::OnCatch(Args args)
{
	constexpr float UNTIL_SLOT = 2, LIFE = 5, TURNTABLE = 3, ABOVE = 175;
	// The message may arrive twice.
	auto caught = ReadArgs<FishCaught>(args);
	// A seat other than 0 marks a catch that was already handled.
	if(caught.fishId != fishId || seatId)
		return;
	seatId = caught.seatId;
	if(caught.reason != DieReason::CATCH || !GameView::inst || !GameView::inst->GetFish(fishId))
		return Destroy(node);
	if(seatId == Game::seatId)
		NoticeQueue::WaitFor(node);
	// GoldenPigView notes the fish's place on this event, and lets the reels start from there two
	// seconds later.
	EventCenter::Trigger("game_pig_die", {fishId});
	wheel = Asset::LoadPrefab(node, "effect", "gold_goldenpig_turntable");
	if(wheel) {
		wheel->localPos = WinPanelPlaces::ReserveOverSeat(wheel, {200, 200}, Position::GetRelativeSeat(seatId), ABOVE);
		Destroy(wheel, TURNTABLE);
	}
	CallIn(&GameEffectFish1509::BringSlot, UNTIL_SLOT);
	Destroy(node, LIFE);
}

// In place of the wheel.
void GameEffectFish1509::BringSlot()
{
	// The place must be free before the event, because another player's slot reserves one over the
	// same seat.
	WinPanelPlaces::Release(wheel);
	EventCenter::Trigger("game_pig_slot", {seatId});
}

void GoldenPigSlotMovie::Spin()
{
	ani->SetInt("aniType", 1);
	// Only the first of the own reels plays the sound, so that it is heard once and not three
	// times.
	if(!slotTag && Slot()->IsOwn())
		Audio::PlayEffect("golden_pig_slot");
	// The reels stop 1.5, 2.5 and 3.5 seconds after they began to spin.
	CallIn(&GoldenPigSlotMovie::Stop, 1.5f + float(slotTag));
}

void GoldenPigSlotMovie::Stop()
{
	const GoldenPig::Win &win = Slot()->Win();
	// Takes the neighbours from the ring: symbol 1 gives index 0 for icon1, (0 + 5) % 6 = 5 for
	// icon2 and 1 for icon3. Adding 5 instead of taking 1 away keeps the index from going below 0.
	// Without exactly three symbols, or with one outside 1 to 6, the pictures stay as they are.
	if(win.lotteryList.Size() == 3)
		for(auto [icon, step] : {pair{icon1, 0}, {icon2, SYMBOLS - 1}, {icon3, 1}})
			if(int symbol = win.lotteryList.At(slotTag); symbol >= 1 && symbol <= SYMBOLS)
				icon->sprite = Asset::LoadSprite("atlas_golden_pig", PICTURES[(symbol - 1 + step) % SYMBOLS]);
	ani->SetInt("aniType", 2);
	if(slotTag == 2)
		Slot()->End();
}

// Other players' reels are smaller: shorter amounts stay readable.
void GoldenPigSlotCoin::Show(const GoldenPig::Win &win, bool isOwn)
{
	constexpr float SHORT = 30, COUNTS = 2;
	for(int i = 0; i < coins.Size(); ++i) {
		if(!isOwn)
			coins.At(i)->fontSize = SHORT;
		// The prize may list fewer scores than there are labels. A missing score counts as 0, and
		// 0 is shown as "?".
		int32_t score = i < win.lotteryScore.Size() ? win.lotteryScore.At(i) : 0;
		coins.At(i)->text = score ? Readable::MoneyFormat(score, isOwn ? 9 : 5) : "?";
	}
	total->node->Parent()->SetActive(isOwn);
	total->Roll(win.rewardChip, COUNTS);
	ani->SetInt("aniType", win.scoreDouble == 2 ? 2 : 1);
}

bool GoldenPigSlot::IsOwn() const { return seatId == Game::seatId; }

// The own slot rises on its way to `to`. Another player's slot ignores that target and flies to a
// place reserved over the seat, at a steady speed: 284 units take half a second.
void GoldenPigSlot::Begin(int seat, Vec2 from, Vec2 to)
{
	// SMALL is the scale in the animation clips.
	constexpr float SPEED = 568, ABOVE = 175, WAY = 0.66f, SMALL = 0.7f, NAME = 118;
	constexpr Vec2 SIZE{380, 270};
	seatId = seat;
	node->localPos = from;
	if(IsOwn()) {
		slotLight->SetAnimator(1);
		return RunAction(node,
			Sequence({Spawn({MoveTo(WAY, to), CallFunc(this, &GoldenPigSlot::Rise)}), DelayTime(1),
				CallFunc(this, &GoldenPigSlot::Shine)}));
	}
	float size = OthersWins::ScaleFor(seat);
	// The clips scale by SMALL themselves, so it is divided out here: for a size of 0.7 the node
	// gets 1, and 0.7 is seen.
	node->localScale = {size / SMALL, size / SMALL, 1};
	OthersWins::ShowWinnersName(node, seat, NAME);
	to = WinPanelPlaces::ReserveOverSeat(node, SIZE * size, Position::GetRelativeSeat(seat), ABOVE);
	RunAction(node, Sequence({DelayTime(1), MoveTo((to - from).Length() / SPEED, to), CallFunc(this, &GoldenPigSlot::Arrive)}));
}

void GoldenPigSlot::DarkenTable()
{
	if(GameEffect::inst && (stage = Asset::LoadPrefab(GameEffect::inst->node, "effect", "boss_stage")))
		stage->ToFirst();
}

void GoldenPigSlot::OnDisable()
{
	// The stage hangs on the node of GameEffect and not on the slot's, so it has to be faded and
	// removed separately.
	if(stage)
		RunAction(stage, Sequence({GAction::CanvasGroupAlphaFadeTo(0.3f, 0), GAction::RemoveSelf()}));
}

const GoldenPig::Win &GoldenPigSlot::Win()
{
	if(!win) {
		// Taken at the first call and kept, since another TakeWin() could return the seat's next
		// prize.
		win = GoldenPig::TakeWin(seatId);
		// Pays even when the player leaves the table early.
		if(win->evtId) {
			MsgGiftItem coins(Money::COINS, win->rewardChip, win->evtId);
			coins._cause = "golden_pig";
			GameReward::ShowAfter(node->Parent(), {coins});
		}
	}
	return *win;
}

// A great prize comes through here twice: the first call only sets isHeld and returns, the second
// one, a second later, shows the coins. Other prizes pass at once.
void GoldenPigSlot::End()
{
	constexpr float OTHERS = 4, PARTY = 5, PAUSE = 1;
	// A pause for suspense before a great prize.
	if(Win().IsGreat() && !exchange(isHeld, true))
		return CallIn(&GoldenPigSlot::End, PAUSE);
	slotCoin->Show(Win(), IsOwn());
	EventCenter::Trigger("game_pig_slot_end", {seatId, Win().rewardChip, Win().evtId});
	if(!IsOwn())
		return Destroy(node, OTHERS);
	if(Win().IsGreat())
		SetAnimationType(CELEBRATE);
	// An own great prize is celebrated for five seconds before the slot hides; others hide without
	// delay.
	CallIn(&GoldenPigSlot::Hide, Win().IsGreat() ? PARTY : 0);
}

void GoldenPigSlot::Hide()
{
	SetAnimationType(HIDE);
	Destroy(node, 5);
}

void GoldenPigLucky::OnStart()
{
	textPool->text = Numbers::Format(gain);
	Audio::PlayEffect(sound);
	EventCenter::Trigger("event_add_property", {evtId});
	Destroy(node, 6);
}

REFLECT(GameEffectFish1509, Component)
{
	FIELDS(fishId);
	ON_EVENT("catch_success", OnCatch);
}

REFLECT(GoldenPigSlotMovie, Component) { FIELDS(slotTag, ani, icon1, icon2, icon3); }
REFLECT(GoldenPigSlotCoin, Component) { FIELDS(ani, coins, total); }
REFLECT(GoldenPigLight, Component) { FIELDS(ani); }
REFLECT(GoldenPigSlot, Component) { FIELDS(animator, slotMovies, slotCoin, slotLight); }
REFLECT(GoldenPigLucky, Component) { FIELDS(textPool, sound); }
}
