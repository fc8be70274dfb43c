/*
 * Moves the level bar with the stakes and presents new levels one after another. A stake only sets
 * `target`; OnFrame brings `shown` up to it. New levels wait in the model's queue until ShowNext
 * takes them, called by the window queue away from a machine or by SlotsActionMgr at one. Each
 * level opens a window or queues a small board, and "evt_level_up_end" leads on to the next.
 */
#include "SlotsGameLevel.h"

#include "GoldFly.h"
#include "ItemId.h"
#include "NoticeQueue.h"
#include "Numbers.h"
#include "PopUpQueue.h"
#include "Popup.h"
#include "SlotsActionMgr.h"
#include "SlotsAudio.h"
#include "SlotsLevelUpSpecial.h"
#include "SlotsModel.h"
#include "View.h"
#include "Where.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	SlotsLevelModel &Levels() { return SlotsLevelModel::Inst(); }

	// The filled part of the bar, from 0 to 1: 50 of 200 gives 0.25. A total of 0 gives 0 instead
	// of a division by zero.
	double Part()
	{
		return Levels().IsAtTop()    ? 1
			: Levels().total_exp > 0 ? clamp(double(Levels().next_level_exp) / double(Levels().total_exp), 0., 1.)
									 : 0;
	}
}

void SlotsGameLevel::OnStart()
{
	OnLevelInfo({});
	// Levels that were reached at a fish table, or on the way here.
	if(!Levels().levelUpQueue.empty())
		ShowInTurn();
}

void SlotsGameLevel::OnLevelInfo(Args)
{
	// Both are set alike, so that OnFrame has nothing to move.
	shown = target = Part();
	Show(shown);
	ShowLevel();
}

void SlotsGameLevel::ShowLevel()
{
	bool isAtTop = Levels().IsAtTop();
	fntLevel->text = to_string(Levels().user_level);
	lvMax->SetActive(isAtTop);
	fntProgress->node->SetActive(false);
}

void SlotsGameLevel::Show(double part)
{
	constexpr float MIN_WIDTH = 30, MAX_WIDTH = 174;
	// Half a level gives 30 + 144 * 0.5 = 102. At 0 the bar keeps its least width.
	progress->size.x = MIN_WIDTH + (MAX_WIDTH - MIN_WIDTH) * float(part);
	fntProgress->text = to_string(int(part * 100)) + "%";
	// Compares with `target`, so that has to be set before this method is called.
	bool isMoving = shown != target;
	staticEffect->SetActive(!isMoving);
	refreshEffect->SetActive(isMoving);
	effectHead->SetActive(isMoving);
	effectHead->localPos.x = progress->localPos.x + progress->size.x - MIN_WIDTH / 2;
}

// A large stake takes hardly longer than a small one.
void SlotsGameLevel::OnFrame()
{
	if(shown == target)
		return;
	// The speed follows the gap, with a floor of 0.1 a second: a gap of 0.5 closes at 3 a second,
	// while one of 0.01 would crawl at 0.06 without the floor.
	double step = max(abs(target - shown) * 6, 0.1) * double(Time::FrameTime());
	// `min` lands exactly on the target, which the comparisons with == rely on. A lower target is
	// taken at once, without moving back.
	shown = target > shown ? min(target, shown + step) : target;
	Show(shown);
	if(shown == target)
		CallIn(&SlotsGameLevel::ShowLevel, 1);
}

void SlotsGameLevel::OnUpdateLevelProgress(Args args)
{
	if(Levels().IsAtTop())
		return;
	// When the stake is not simply added, the bar runs to its full end; ShowNext later starts it
	// again from 0.
	target = Levels().AddStake(args.At(0).As<int64_t>()) ? Part() : 1;
	// An earlier movement may still be about to hide the percentage.
	Cancel(&SlotsGameLevel::ShowLevel);
	fntProgress->node->SetActive(true);
}

// At a machine, the result of the spin comes first.
void SlotsGameLevel::OnLevelUp(Args)
{
	if(!Where::IsAtMachine())
		return ShowInTurn();
	SlotsActionMgr::Inst().addOneAction("evt_show_level_up", {}, SlotsActionMgr::LEVEL_UP);
	// In any other state the action just waits in the list.
	if(SlotsModel::Inst().GetGameStatus() == READY)
		SlotsActionMgr::Inst().refreshActionArray();
}

void SlotsGameLevel::OnPlayLevelUpAnim(Args)
{
	// Remembers that SlotsActionMgr is waiting, so ShowNext lets it go on once the levels are used
	// up.
	isAsked = true;
	ShowNext();
}

void SlotsGameLevel::ShowInTurn()
{
	// The bar may be gone when its turn comes, so the reference is checked then.
	PopUpQueue::Add(PopUpQueue::LEVEL_UP, [bar = Ref<SlotsGameLevel>(this)] {
		if(bar)
			bar->ShowNext();
	});
}

void SlotsGameLevel::ShowNext()
{
	if(isOpen)
		return;
	optional<LevelUp> next = Levels().TakeLevelUp();
	if(!next) {
		if(exchange(isAsked, false))
			SlotsActionMgr::Inst().refreshActionArray();
		return;
	}
	const LevelUp &up = *next;
	shown = 0;
	target = Part();
	Show(shown);
	ShowLevel();
	// No window opens during automatic spins.
	if((up.wnd_type == 1 || up.wnd_type == 2) && !SlotsModel::Inst().isAutoSpin) {
		// Set before the window opens, so that OnLevelUpEnd accepts its end whenever it comes.
		isOpen = true;
		SlotsLevelUpSpecial::Open(up);
	}
	else {
		if(up.wnd_type >= 0 && up.wnd_type <= 2)
			QueueLevelUp(up);
		// `isOpen` is false here, so this bar's own OnLevelUpEnd ignores the event, and the next
		// level has to be started directly.
		EventCenter::Trigger("evt_level_up_end");
		ShowNext();
	}
	// Shows the features that the new level opens.
	constexpr int DUEL_LEVEL = 20;
	EventCenter::Trigger("evt_pearl_show");
	if(up.level == DUEL_LEVEL)
		EventCenter::Trigger("evt_caiquan_show");
}

// The coins fly from the total win at once; the words wait until there is room for them.
void SlotsGameLevel::QueueLevelUp(const LevelUp &up) const
{
	constexpr float VALID_SECONDS = 60;
	Ref<Node> win = FindByName("Text_totalWin");
	SlotsEffectGoldFly::ToWallet(win ? win : fntLevel->node, up.paid, 0.6f, true);
	Audio::PlayEffect("levelup");
	// `up` is captured as a copy, because the board may be built long after the caller's level is
	// gone.
	NoticeQueue::Add("words", NoticeQueue::LEVEL_UP, VALID_SECONDS, [up](Ref<Node> at) -> Ref<Node> {
		Ref<SlotsLevelUpReward> board = Asset::LoadPrefab<SlotsLevelUpReward>(at, "slots_level", "LevelUpRewardBoard");
		if(!board)
			return nullptr;
		board->InitReward(up);
		return board->node;
	});
}

void SlotsGameLevel::OnLevelUpEnd(Args)
{
	if(exchange(isOpen, false))
		ShowNext();
}

void SlotsGameLevel::OnBtnExp()
{
	SlotsAudio::PlayEffect("ui_click");
	Popup::Show("slots_level", Levels().IsAtTop() ? "LevelMaxBoard" : "LevelDetailBoard");
}

void SlotsLevelUpReward::InitReward(const LevelUp &up)
{
	constexpr float BOARD_SECONDS = 4;
	levelUpReward->text = Numbers::Format(up.CountOf("user:chip"));
	diamonds->text = Numbers::Format(up.CountOf("user:diamond"));
	// Hides the whole diamond group when the level pays none.
	diamonds->node->Parent()->SetActive(up.CountOf("user:diamond") > 0);
	Destroy(node, BOARD_SECONDS);
}

REFLECT(SlotsGameLevel, Component)
{
	FIELDS(fntLevel, fntProgress, progress, lvMax, staticEffect, refreshEffect, effectHead);
	METHODS(OnBtnExp);
	ON_EVENT("evt_update_level_progress", OnUpdateLevelProgress);
	ON_EVENT("evt_get_hall_gamedata_sucess", OnLevelInfo);
	ON_EVENT("evt_slots_level_up", OnLevelUp);
	ON_EVENT("evt_show_level_up", OnPlayLevelUpAnim);
	ON_EVENT("evt_level_up_end", OnLevelUpEnd);
}

REFLECT(SlotsLevelUpReward, Component) { FIELDS(levelUpReward, diamonds, anim); }
}
