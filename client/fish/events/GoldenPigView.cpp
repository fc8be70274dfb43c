/*
 * Turns the pig's events into prefabs under the view's node: his coming with the banner, the
 * intro, the reels, and the lucky panel for the own prize. The place of the dying pig is kept from
 * "game_pig_die" until "game_pig_slot" needs it. The pools arrive as text; the banner lets its
 * amount roll, while the announcement shows it once.
 */
#include "GoldenPigView.h"

#include "Game.h"
#include "GameView.h"
#include "GoldenPig.h"
#include "GoldenPigSlot.h"
#include "Numbers.h"
#include "View.h"

using namespace std;

namespace Rivu {
namespace {
	// Of this room; 0 while nobody has told it.
	int64_t RoomPool()
	{
		// Room kind 28003 reads index 1; kinds not named here read index 2.
		int type = Game::RoomKind(), index = type == 28002 ? 0 : type == 28003 ? 1 : 2;
		int64_t pool = 0;
		// A list that is too short leaves 0, and a negative amount becomes 0 as well.
		if(index < GoldenPig::coLotteryPool.Size())
			Texts::TryInt64(GoldenPig::coLotteryPool.At(index), pool);
		return max<int64_t>(pool, 0);
	}
}

void GoldenPigView::OnDestroy() { GoldenPig::GoldenPigRelease(); }

void GoldenPigView::ShowTitle()
{
	if(GoldenPig::inGoldenPig)
		EventCenter::Trigger(GameTaskConst::EVT_TASK_TITLE_SHOW, {"ui_golden_pig", GameTaskConst::TITLE_NAME_GOLD_PIG});
}

void GoldenPigView::OnPigReady(Args)
{
	Asset::LoadPrefab(node, "ui_golden_pig", "pig_coming");
	ShowTitle();
}

void GoldenPigView::OnPigIntro(Args) { Asset::LoadPrefab(node, "ui_golden_pig", "pig_intro"); }

// Without a table view or a known fish, the reels start from the origin.
void GoldenPigView::OnPigDie(Args args) { fishPos = GameView::inst ? GameView::inst->GetFishPosUI(args.At(0).As<int>()).value_or(Vec2{}) : Vec2{}; }

void GoldenPigView::OnPigSlot(Args args)
{
	seatId = args.At(0).As<int>();
	if(Ref<GoldenPigSlot> slot = Asset::LoadPrefab<GoldenPigSlot>(node, "ui_golden_pig", "pig_slot"))
		slot->Begin(seatId, fishPos);
}

void GoldenPigView::OnPigSlotEnd(Args)
{
	if(seatId == Game::seatId)
		CallIn(&GoldenPigView::ShowLucky, 5);
}

void GoldenPigView::ShowLucky() { Asset::LoadPrefab(node, "ui_golden_pig", "pig_lucky"); }

void UIRollPool::Init(int64_t value)
{
	curr = next = double(value);
	step = CALM;
}

// An amount below the shown one restarts from 0 and is reached within a second: after 9000, a new
// 5000 rolls up at 5000 a second. A higher one only speeds up the growth.
void UIRollPool::Set(int64_t value)
{
	next = double(value);
	reset = next < curr;
	if(reset)
		curr = 0;
	step = reset ? next : next > curr ? LIVELY : CALM;
}

void UIRollPool::OnFrame()
{
	curr += step * double(Time::FrameTime());
	// Only a restarted roll ends at `next`. After that the amount calmly grows beyond it until the
	// next Set().
	if(reset && curr >= next) {
		reset = false;
		step = CALM;
	}
	pool->text = Numbers::Grouped(int64_t(curr));
}

void GoldenPigPanel::OnStart() { fntPool->Init(RoomPool()); }
void GoldenPigPanel::OnLotteryPool(Args) { fntPool->Set(RoomPool()); }
void GoldenPigPanel::OnBtnIntro() { EventCenter::Trigger("game_pig_intro"); }

void GoldenPigComing::OnStart()
{
	constexpr float SHOWN = 4;
	Audio::PlayEffect("golden_pig_coming");
	textPool->text = Numbers::Grouped(RoomPool());
	Destroy(node, SHOWN);
}

REFLECT(GoldenPigView, Component)
{
	HEARS("game_pig_ready", OnPigReady);
	HEARS("game_pig_intro", OnPigIntro);
	HEARS("game_pig_die", OnPigDie);
	HEARS("game_pig_slot", OnPigSlot);
	HEARS("game_pig_slot_end", OnPigSlotEnd);
}
REFLECT(UIRollPool, Component) { FIELDS(pool); }
REFLECT(GoldenPigPanel, GameTaskBaseTitle)
{
	FIELDS(fntPool);
	METHODS(OnBtnIntro);
	HEARS("pig_lottery_pool", OnLotteryPool);
}
REFLECT(GoldenPigComing, Component) { FIELDS(textPool); }
}
