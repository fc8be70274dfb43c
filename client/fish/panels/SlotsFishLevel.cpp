/*
 * Keeps the level bar of a fish table and tells the player about new levels, in a window or on a
 * small reward board. A progress event fills the bar with a percentage, and a delayed ShowLevel
 * puts the level back. A level-up event starts PlayLevelUp, which waits for a free table, then
 * queues the window and starts ShowSmallLevelUp as its fallback. Both paths ask TakeLevelUp() for
 * the reward at the last moment and show nothing when it returns none.
 */
#include "SlotsFishLevel.h"

#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/tables/Readable.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/windows/BackKey.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	SlotsLevelModel &Model() { return SlotsLevelModel::Inst(); }
	bool IsTableFree() { return !NoticeQueue::IsShowRunning(); }
}

void SlotsFishLevel::OnStart()
{
	// The board opens towards the middle of the table.
	if(Position::GetOwnRelativeSeat() == Position::LOWER_RIGHT)
		nodeDetailBoard->localPos.x *= -1;
	HideReward();
	HideDetail();
	ShowLevel();
	// The server has not sent the level yet.
	slider->node->Parent()->SetActive(Model().standing().max_level > 0);
}

// A great win has the table for itself.
void SlotsFishLevel::OnFrame()
{
	if(nodeRewardBoard->IsActive() && TableStage::IsTaken())
		HideReward();
}

void SlotsFishLevel::OnLevelProgress(double fraction)
{
	constexpr float PERCENT_SECONDS = 1;
	// Each new shot drops the pending return to the level and starts the second anew. With shots
	// at 0 and 0.6 seconds the level comes back at 1.6.
	Cancel(&SlotsFishLevel::ShowLevel);
	textProgress->node->SetActive(true);
	textLevel->node->SetActive(false);
	FillBar(fraction);
	// A full bar stays until the new level shows.
	if(fraction < 1)
		CallIn(&SlotsFishLevel::ShowLevel, PERCENT_SECONDS);
}

// All levels that the player has yet to see are shown as one: the last of them decides how, and when.
void SlotsFishLevel::OnPlayLevelUpAnim()
{
	// A fallback still counting down for an earlier level would otherwise take the reward before
	// the new window had its full time.
	Stop(&SlotsFishLevel::PlayLevelUp);
	Stop(&SlotsFishLevel::ShowSmallLevelUp);
	Run(&SlotsFishLevel::PlayLevelUp);
}

void SlotsFishLevel::OnBtnBoard()
{
	constexpr float READ_SECONDS = 2;
	// ShowReward closes the detail board in turn, so the two are not shown together.
	if(Model().IsAtTop() || nodeRewardBoard->IsActive())
		return;
	nextLevelNeedExp->text = Numbers::Format(Model().standing().user_level_exp);
	nextLevelRewardCoin->text = Numbers::Format(Model().standing().next_level_gain_coin);
	nodeDetailBoard->SetActive(true);
	CallOnceIn(&SlotsFishLevel::HideDetail, READ_SECONDS);
	// HideDetail passes the same pair of object and method to take this entry out again.
	BackKey::RegisterBackKey({this, &SlotsFishLevel::HideDetail});
}

Routine SlotsFishLevel::PlayLevelUp()
{
	// When no window could open within this time, the small board shows the reward.
	constexpr float WINDOW_WITHIN_SECONDS = 10;
	// Great wins have the table for themselves.
	co_await Until(&IsTableFree);
	// Asked only after the wait, because the pending level may have been taken meanwhile.
	if(!Model().levelUpQueue())
		co_return;

	// Also ends the full bar that OnLevelProgress leaves standing without a timer.
	Cancel(&SlotsFishLevel::ShowLevel);
	ShowLevel();
	if(!Model().levelUpQueue()->HasWindow() || Game::play.isSkillAuto()) {
		Run(&SlotsFishLevel::ShowSmallLevelUp, 0.f);
		co_return;
	}

	// The reward is taken when the window opens, not when it is queued, so the fallback can still
	// get it until then.
	auto openWindow = [] {
		if(optional<LevelUp> levelUp = Model().TakeLevelUp())
			SlotsLevelUpSpecial::Open(*levelUp);
	};
	PopUpQueue::Add(PopUpQueue::LEVEL_UP, openWindow, WINDOW_WITHIN_SECONDS);
	// If nothing is left to take by then, AddReward returns false and no board appears.
	Run(&SlotsFishLevel::ShowSmallLevelUp, WINDOW_WITHIN_SECONDS);
}

Routine SlotsFishLevel::ShowSmallLevelUp(float afterSeconds)
{
	co_await Seconds(afterSeconds);
	// Whoever rises fast reads one sum, not one board after another.
	if(nodeRewardBoard->IsActive()) {
		// The open board's sums grow in place, and its end moves back if too little reading time
		// is left.
		AddReward();
		co_return;
	}
	// The bar may be gone when the queue gets to this notice, so the reference is tested before
	// use.
	NoticeQueue::Add(NoticePlace::OWN_CANNON, NoticeQueue::LEVEL_UP, NoticeQueue::ALWAYS,
		[bar = Ref<SlotsFishLevel>(this)](Ref<Node> place) { return bar ? bar->ShowReward(*place) : nullptr; });
}

void SlotsFishLevel::FillBar(double fraction)
{
	slider->SetValue(float(fraction));
	// Cut off, not rounded: 0.999 gives 99%, so 100% does not show before the bar is full.
	textProgress->text = to_string(int(fraction * 100)) + "%";
}

void SlotsFishLevel::ShowLevel()
{
	textProgress->node->SetActive(false);
	textLevel->node->SetActive(!Model().IsAtTop());
	lvMax->SetActive(Model().IsAtTop());
	textLevel->text = Readable::Level(Model().standing().user_level);
	FillBar(Model().LevelProgress());
}

// Servers may send further kinds of levels, which show nothing.
Ref<Node> SlotsFishLevel::ShowReward(const Node &place)
{
	constexpr float SHOWN_SECONDS = 3;
	// Sums and end time must be set before AddReward, which adds to the one and extends the other.
	toldCoins = toldDiamonds = 0;
	boardEndTime = Time::GameTime() + SHOWN_SECONDS;
	if(!AddReward())
		return nullptr;

	HideDetail();
	nodeRewardBoard->SetActive(true);
	nodeRewardBoard->SetWorldPos(place.WorldPos());
	return nodeRewardBoard;
}

bool SlotsFishLevel::AddReward()
{
	constexpr float PAID_AFTER_SECONDS = 1;
	constexpr double READING_SECONDS = 1.5;
	const optional<LevelUp> levelUp = Model().TakeLevelUp();
	if(!levelUp || levelUp->wnd_type > LevelUp::RED_WINDOW)
		return false;
	HandTo(node, levelUp->paid);
	toldCoins += levelUp->CountOf(CurrencyId::COINS);
	toldDiamonds += levelUp->CountOf(CurrencyId::DIAMONDS);
	levelUpRewardCoin->text = Numbers::Format(toldCoins);
	levelUpRewardDiamond->text = Numbers::Format(toldDiamonds);
	levelUpRewardDiamond->node->Parent()->SetActive(toldDiamonds > 0);

	Audio::PlayEffect("levelup");
	CallIn(&SlotsFishLevel::ReleaseReward, PAID_AFTER_SECONDS);
	// A board opened at 100 ends at 103. A further level at 101 leaves that as it is, one at 102
	// moves it to 103.5.
	boardEndTime = max(boardEndTime, Time::GameTime() + READING_SECONDS);
	CallOnceIn(&SlotsFishLevel::HideReward, float(boardEndTime - Time::GameTime()));
	return true;
}

void SlotsFishLevel::HideReward()
{
	nodeRewardBoard->SetActive(false);
	WinPanelPlaces::Release(nodeRewardBoard);
}

void SlotsFishLevel::HideDetail()
{
	nodeDetailBoard->SetActive(false);
	BackKey::DelBackKey({this, &SlotsFishLevel::HideDetail});
}

REFLECT(SlotsFishLevel, Component)
{
	FIELDS(textLevel, textProgress, lvMax, slider, nodeRewardBoard, nodeDetailBoard, levelUpRewardCoin, levelUpRewardDiamond,
		nextLevelNeedExp, nextLevelRewardCoin);
	METHODS(OnBtnBoard);
	ON_EVENT("evt_level_progress", OnLevelProgress);
	// Two events lead to the same routine, which ends without effect when no level is pending.
	ON_EVENT("evt_slots_level_up", OnPlayLevelUpAnim);
	ON_EVENT("evt_level_up_end", OnPlayLevelUpAnim);
}
}
