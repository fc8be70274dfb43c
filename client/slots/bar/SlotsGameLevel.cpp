#include "SlotsGameLevel.h"

#include "SlotsLevelBoards.h"
#include "client/View.h"
#include "client/player/Where.h"
#include "client/rewards/GoldFly.h"
#include "client/rewards/SlotsLevelUpSpecial.h"
#include "client/slots/framework/SlotsActionMgr.h"
#include "client/slots/framework/SlotsModel.h"
#include "client/ui/NoticeQueue.h"
#include "client/ui/PopUpQueue.h"
#include "client/ui/Popup.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	SlotsLevelModel &Levels() { return SlotsLevelModel::Inst(); }
}

void SlotsGameLevel::OnStart()
{
	ShowLevelAtOnce();
	// Levels that were reached at a fish table, or on the way here.
	if(SlotsLevelModel::WaitingLevelUps())
		QueueWindow();
}

void SlotsGameLevel::ShowLevelAtOnce()
{
	shownFraction = targetFraction = Levels().LevelProgress();
	FillBar(shownFraction);
	WriteLevelNumber();
}

void SlotsGameLevel::WriteLevelNumber()
{
	const bool isAtTop = Levels().IsAtTop();
	fntLevel->text = to_string(Levels().user_level);
	lvMax->SetActive(isAtTop);
	fntProgress->node->SetActive(false);
}

void SlotsGameLevel::FillBar(double fraction)
{
	constexpr float MIN_WIDTH = 30, MAX_WIDTH = 174;
	progress->size.x = MIN_WIDTH + (MAX_WIDTH - MIN_WIDTH) * float(fraction);
	fntProgress->text = to_string(int(fraction * 100)) + "%";
	const bool isMoving = shownFraction != targetFraction;
	staticEffect->SetActive(!isMoving);
	refreshEffect->SetActive(isMoving);
	effectHead->SetActive(isMoving);
	effectHead->localPos.x = progress->localPos.x + progress->size.x - MIN_WIDTH / 2;
}

void SlotsGameLevel::OnFrame()
{
	constexpr double APPROACH_RATE = 6, MIN_SPEED = 0.1;
	constexpr float PERCENT_SECONDS = 1;
	if(shownFraction == targetFraction)
		return;
	// Faster over a long way: a large stake takes hardly longer than a small one.
	const double step = max(abs(targetFraction - shownFraction) * APPROACH_RATE, MIN_SPEED) * double(Time::FrameTime());
	shownFraction = targetFraction > shownFraction ? min(targetFraction, shownFraction + step) : targetFraction;
	FillBar(shownFraction);
	if(shownFraction == targetFraction)
		CallIn(&SlotsGameLevel::WriteLevelNumber, PERCENT_SECONDS);
}

void SlotsGameLevel::OnUpdateLevelProgress(Args args)
{
	if(Levels().IsAtTop())
		return;
	targetFraction = Levels().AddStake(args.At(0).As<int64_t>()) ? Levels().LevelProgress() : 1;
	Cancel(&SlotsGameLevel::WriteLevelNumber);
	fntProgress->node->SetActive(true);
}

void SlotsGameLevel::OnLevelUp(Args)
{
	if(!Where::IsAtMachine())
		return QueueWindow();
	// The result of the spin comes first.
	SlotsActionMgr::Inst().addOneAction("evt_show_level_up", {}, SlotsActionMgr::LEVEL_UP);
	if(SlotsModel::Inst().GetGameStatus() == READY)
		SlotsActionMgr::Inst().refreshActionArray();
}

void SlotsGameLevel::OnPlayLevelUpAnim(Args)
{
	isQueueWaiting = true;
	ShowNextLevelUp();
}

void SlotsGameLevel::QueueWindow()
{
	PopUpQueue::Add(PopUpQueue::LEVEL_UP, [bar = Ref<SlotsGameLevel>(this)] {
		if(bar)
			bar->ShowNextLevelUp();
	});
}

void SlotsGameLevel::ShowNextLevelUp()
{
	constexpr int DUEL_LEVEL = 20;
	if(isWindowOpen)
		return;
	optional<LevelUp> next = Levels().TakeLevelUp();
	if(!next) {
		if(exchange(isQueueWaiting, false))
			SlotsActionMgr::Inst().refreshActionArray();
		return;
	}

	shownFraction = 0;
	targetFraction = Levels().LevelProgress();
	FillBar(shownFraction);
	WriteLevelNumber();
	OpenWindowOrNotice(*next);

	// Shows the features that the new level opens.
	EventCenter::Trigger("evt_pearl_show");
	if(next->level == DUEL_LEVEL)
		EventCenter::Trigger("evt_caiquan_show");
}

// No window opens during automatic spins.
void SlotsGameLevel::OpenWindowOrNotice(const LevelUp &levelUp)
{
	if(levelUp.HasWindow() && !SlotsModel::Inst().IsAutoSpin()) {
		isWindowOpen = true;
		return SlotsLevelUpSpecial::Open(levelUp);
	}
	if(levelUp.HasWindow() || levelUp.wnd_type == LevelUp::SMALL_BOARD)
		QueueNotice(levelUp);
	EventCenter::Trigger("evt_level_up_end");
	ShowNextLevelUp();
}

// The coins fly from the total win at once; the words wait until there is room for them, in the next scene if need be.
void SlotsGameLevel::QueueNotice(const LevelUp &levelUp)
{
	constexpr float FLIGHT_SECONDS = 0.6f;
	Ref<Node> win = FindByName("Text_totalWin");
	SlotsEffectGoldFly::ToWallet(win ? win : fntLevel->node, levelUp.paid, FLIGHT_SECONDS, SlotsEffectGoldFly::SHORT_TRAIL);
	Audio::PlayEffect("levelup");
	unreadLevelUps.push_back(levelUp);

	auto showBoard = [levelUp, bar = Ref<SlotsGameLevel>(this)](Ref<Node> parent) -> Ref<Node> {
		if(bar)
			erase_if(bar->unreadLevelUps, [&](const LevelUp &shown) { return shown.level == levelUp.level; });
		// The hall has room for a line.
		const char *look = Where::IsAtMachine() ? "LevelUpRewardBoard" : "LevelUpRewardLine";
		Ref<SlotsLevelUpReward> board = Asset::LoadPrefab<SlotsLevelUpReward>(parent, "slots_level", look);
		if(!board)
			return nullptr;
		board->InitReward(levelUp);
		return board->node;
	};
	NoticeQueue::Add(NoticePlace::WORDS, NoticeQueue::LEVEL_UP, NoticeQueue::ALWAYS, showBoard);
}

void SlotsGameLevel::OnDestroy()
{
	for(const LevelUp &levelUp : exchange(unreadLevelUps, {}))
		Levels().ReturnLevelUp(levelUp);
}

void SlotsGameLevel::OnLevelUpEnd(Args)
{
	if(exchange(isWindowOpen, false))
		ShowNextLevelUp();
}

void SlotsGameLevel::OnBtnExp()
{
	const char *board = Levels().IsAtTop() ? "LevelMaxBoard" : "LevelDetailBoard";
	if(Ref<SlotsLevelBoard> shown = Popup::Show<SlotsLevelBoard>("slots_level", board))
		shown->HangBelow(*node);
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
}
