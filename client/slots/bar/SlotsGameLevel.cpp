#include "SlotsGameLevel.h"

#include "SlotsGameUITotalWin.h"
#include "SlotsLevelBoards.h"
#include "client/View.h"
#include "client/core/GameRules.h"
#include "client/player/Where.h"
#include "client/rewards/SlotsEffectGoldFly.h"
#include "client/rewards/SlotsLevelUpSpecial.h"
#include "client/slots/framework/SlotsActionMgr.h"
#include "client/slots/framework/SlotsModel.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	SlotsLevelModel &Levels() { return SlotsLevelModel::Inst(); }

	// A window would interrupt automatic spins.
	bool OpensWindow(const LevelUp &levelUp) { return levelUp.HasWindow() && !SlotsModel::Inst().IsAutoSpin(); }
}

void SlotsGameLevel::OnStart()
{
	ShowLevelAtOnce();
	// Levels that were reached at a fish table, or on the way here.
	if(SlotsLevelModel::HasLevelUp())
		QueueWindow();
}

void SlotsGameLevel::OnFrame()
{
	constexpr double APPROACH_RATE = 6, MIN_SPEED = 0.1;
	constexpr float PERCENT_SECONDS = 1;
	if(shownFraction == targetFraction)
		return;
	// Faster over a long way: a large stake takes hardly longer than a small one.
	const double step = max(abs(targetFraction - shownFraction) * APPROACH_RATE, MIN_SPEED) * double(Time::StepTime());
	shownFraction = targetFraction > shownFraction ? min(targetFraction, shownFraction + step) : targetFraction;
	FillBar();
	if(shownFraction == targetFraction)
		CallIn(&SlotsGameLevel::ShowLevelNumber, PERCENT_SECONDS);
}

void SlotsGameLevel::OnBtnExp()
{
	const char *board = Levels().IsAtTop() ? "LevelMaxBoard" : "LevelDetailBoard";
	if(Ref<SlotsLevelBoard> shown = Popup::Show<SlotsLevelBoard>("slots_level", board))
		shown->PlaceBelow(*node);
}

void SlotsGameLevel::OnLevelProgress(double fraction)
{
	targetFraction = fraction;
	Cancel(&SlotsGameLevel::ShowLevelNumber);
	fntProgress->node->SetActive(true);
}

void SlotsGameLevel::OnLevelUp()
{
	if(!Where::IsAtMachine())
		return QueueWindow();
	// The result of the spin comes first.
	SlotsActionMgr::Inst().AddBetweenSpins("evt_show_level_up", SlotsActionMgr::LEVEL_UP);
}

void SlotsGameLevel::OnPlayLevelUpAnim() { ShowBeforeNextAction(); }

// The next level follows its window.
void SlotsGameLevel::OnLevelUpEnd()
{
	const LevelWindow closed = exchange(window, LevelWindow::CLOSED);
	if(closed == LevelWindow::HOLDS_MACHINE)
		ShowBeforeNextAction();
	else if(closed == LevelWindow::OPEN)
		ShowNextLevelUp();
}

void SlotsGameLevel::ShowLevelAtOnce()
{
	shownFraction = targetFraction = Levels().LevelProgress();
	FillBar();
	ShowLevelNumber();
}

void SlotsGameLevel::FillBar()
{
	constexpr float MIN_WIDTH = 30, MAX_WIDTH = 174;
	progress->size.x = MIN_WIDTH + (MAX_WIDTH - MIN_WIDTH) * float(shownFraction);
	fntProgress->text = to_string(int(shownFraction * 100)) + "%";
	const bool isMoving = shownFraction != targetFraction;
	staticEffect->SetActive(!isMoving);
	refreshEffect->SetActive(isMoving);
	effectHead->SetActive(isMoving);
	effectHead->localPos.x = progress->localPos.x + progress->size.x - MIN_WIDTH / 2;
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
	if(window != LevelWindow::CLOSED || !SlotsLevelModel::HasLevelUp())
		return;

	shownFraction = 0;
	targetFraction = Levels().LevelProgress();
	FillBar();
	ShowLevelNumber();

	const LevelUp next = *Levels().levelUpQueue();
	if(OpensWindow(next)) {
		window = LevelWindow::OPEN;
		SlotsLevelUpSpecial::Open(*Levels().TakeLevelUp());
	}
	else {
		if(next.HasWindow() || next.wnd_type == LevelUp::SMALL_BOARD)
			AnnounceLevel();
		else
			Levels().TakeLevelUp();
		EventCenter::Trigger("evt_level_up_end");
	}

	// Shows the features that the new level opens.
	EventCenter::Trigger("evt_pearl_show");
	if(next.level >= GameRules::FEAST_LEVEL)
		EventCenter::Trigger("evt_caiquan_show");
}

void SlotsGameLevel::ShowBeforeNextAction()
{
	ShowNextLevelUp();
	if(window == LevelWindow::CLOSED)
		SlotsActionMgr::Inst().refreshActionArray();
	else
		window = LevelWindow::HOLDS_MACHINE;
}

// The coins fly from the total win at once; the words wait until there is room for them, in the next scene if need be.
void SlotsGameLevel::AnnounceLevel()
{
	constexpr float FLIGHT_SECONDS = 0.6f;
	Ref<Node> win = SlotsGameUITotalWin::Place();
	SlotsEffectGoldFly::ToWallet(win ? win : fntLevel->node, Levels().TakePaid(), FLIGHT_SECONDS, SlotsEffectGoldFly::SHORT_TRAIL);
	Audio::PlayEffect("levelup");

	auto showBoard = [bar = Ref<SlotsGameLevel>(this)](Ref<Node> parent) { return ShowBoard(parent, bar); };
	NoticeQueue::Add(NoticePlace::TEXT, NoticeQueue::LEVEL_UP, NoticeQueue::ALWAYS, showBoard);
}

Ref<Node> SlotsGameLevel::ShowBoard(Ref<Node> parent, Ref<SlotsGameLevel> bar)
{
	const optional<LevelUp> &waiting = Levels().levelUpQueue();
	// An earlier notice has told of both levels, or a further level has come that is still to be paid: its own notice tells of both.
	if(!waiting || waiting->paid.Size())
		return nullptr;
	// The automatic spins are over.
	if(OpensWindow(*waiting) && bar) {
		bar->QueueWindow();
		return nullptr;
	}

	// The hall has room for a line.
	const char *look = Where::IsAtMachine() ? "LevelUpRewardBoard" : "LevelUpRewardLine";
	const LevelUp levelUp = *Levels().TakeLevelUp();
	Ref<SlotsLevelUpReward> board = Asset::LoadPrefab<SlotsLevelUpReward>(parent, "slots_level", look);
	if(!board)
		return nullptr;
	board->InitReward(levelUp);
	return board->node;
}

void SlotsGameLevel::ShowLevelNumber()
{
	fntLevel->text = to_string(Levels().standing().user_level);
	lvMax->SetActive(Levels().IsAtTop());
	fntProgress->node->SetActive(false);
}

REFLECT(SlotsGameLevel, Component)
{
	FIELDS(fntLevel, fntProgress, progress, lvMax, staticEffect, refreshEffect, effectHead);
	METHODS(OnBtnExp);
	ON_EVENT("evt_level_progress", OnLevelProgress);
	ON_EVENT("evt_hall_data", ShowLevelAtOnce);
	ON_EVENT("evt_slots_level_up", OnLevelUp);
	ON_EVENT("evt_show_level_up", OnPlayLevelUpAnim);
	ON_EVENT("evt_level_up_end", OnLevelUpEnd);
}
}
