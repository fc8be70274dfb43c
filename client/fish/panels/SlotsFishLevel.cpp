#include "SlotsFishLevel.h"

#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/places/OwnWins.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/MessageTip2.h"
#include "client/fish/table/Position.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/tables/Readable.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/windows/BackKey.h"
#include "client/ui/windows/Popup.h"
#include "client/ui/windows/UI.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr Vec2 BOARD_SIZE{290, 56};
	constexpr float STEP_ASIDE_SECONDS = 0.5f;

	SlotsLevelModel &Model() { return SlotsLevelModel::Inst(); }
	bool IsTableFree() { return !NoticeQueue::IsShowRunning(); }

	void ReservePlacesOfTips()
	{
		for(Ref<MessageTip2> tip : Popup::Root()->FindAll<MessageTip2>())
			WinPanelPlaces::Reserve(tip->node, tip->bg->node->size, {Position::GetNodePositionUI(*tip->node)});
	}
}

void SlotsFishLevel::OnStart()
{
	// Both boards open towards the middle of the table.
	if(Position::GetOwnRelativeSeat() == Position::LOWER_RIGHT) {
		for(Ref<Node> board : {nodeRewardBoard, nodeDetailBoard})
			board->localPos.x *= -1;
	}
	boardPlace = nodeRewardBoard->localPos;
	HideReward();
	HideDetail();
	ShowLevel();
	// The server has not sent the level yet.
	slider->node->Parent()->SetActive(Model().standing().max_level > 0);
}

void SlotsFishLevel::OnLevelProgress(double fraction)
{
	constexpr float PERCENT_SECONDS = 1;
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
	Stop(&SlotsFishLevel::PlayLevelUp);
	Stop(&SlotsFishLevel::ShowSmallLevelUp);
	Run(&SlotsFishLevel::PlayLevelUp);
}

void SlotsFishLevel::OnBtnBoard()
{
	constexpr float READ_SECONDS = 2;
	if(Model().IsAtTop() || nodeRewardBoard->IsActive())
		return;
	nextLevelNeedExp->text = Numbers::Format(Model().standing().user_level_exp);
	nextLevelRewardCoin->text = Numbers::Format(Model().standing().next_level_gain_coin);
	nodeDetailBoard->SetActive(true);
	CallOnceIn(&SlotsFishLevel::HideDetail, READ_SECONDS);
	BackKey::RegisterBackKey({this, &SlotsFishLevel::HideDetail});
}

Routine SlotsFishLevel::PlayLevelUp()
{
	constexpr float MAX_WAIT_SECONDS = 6;
	// When no window could open within this time, the small board shows the reward.
	constexpr float WINDOW_WITHIN_SECONDS = 10;
	// Great wins have the table for themselves. Other things are read first, but may never end.
	co_await Until(&IsTableFree);
	co_await Until([this] { return IsTableFree() && IsBoardFree(); }, MAX_WAIT_SECONDS);
	co_await Until(&IsTableFree);
	if(!Model().levelUpQueue())
		co_return;

	Cancel(&SlotsFishLevel::ShowLevel);
	ShowLevel();
	if(!Model().levelUpQueue()->HasWindow() || Game::play.isSkillAuto()) {
		Run(&SlotsFishLevel::ShowSmallLevelUp, 0.f);
		co_return;
	}

	auto openWindow = [] {
		if(optional<LevelUp> levelUp = Model().TakeLevelUp())
			SlotsLevelUpSpecial::Open(*levelUp);
	};
	PopUpQueue::Add(PopUpQueue::LEVEL_UP, openWindow, WINDOW_WITHIN_SECONDS);
	Run(&SlotsFishLevel::ShowSmallLevelUp, WINDOW_WITHIN_SECONDS);
}

// Wins may stand there, and tips anywhere. What was just reached is told one after the other.
bool SlotsFishLevel::IsBoardFree() const
{
	const Ref<Rivu::NoticePlace> goal = Rivu::NoticePlace::ByName(Rivu::NoticePlace::GOAL);
	const bool isGoalShown = goal && goal->notice;
	return !isGoalShown && !Popup::Root()->FindFirst<MessageTip2>() &&
		WinPanelPlaces::IsFree(Position::GetNodePositionUI(*nodeRewardBoard), BOARD_SIZE);
}

// Servers may send further kinds, which show nothing.
Routine SlotsFishLevel::ShowSmallLevelUp(float afterSeconds)
{
	co_await Seconds(afterSeconds);
	co_await Until(&IsTableFree);
	if(optional<LevelUp> levelUp = Model().TakeLevelUp(); levelUp && levelUp->wnd_type <= LevelUp::RED_WINDOW)
		ShowReward(*levelUp);
}

void SlotsFishLevel::FillBar(double fraction)
{
	slider->SetValue(float(fraction));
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

void SlotsFishLevel::ShowReward(const LevelUp &levelUp)
{
	constexpr float PAID_AFTER_SECONDS = 1, SHOWN_SECONDS = 3;
	HandTo(node, levelUp.paid);
	levelUpRewardCoin->text = Numbers::Format(levelUp.CountOf(CurrencyId::COINS));
	levelUpRewardDiamond->text = Numbers::Format(levelUp.CountOf(CurrencyId::DIAMONDS));
	levelUpRewardDiamond->node->Parent()->SetActive(levelUp.CountOf(CurrencyId::DIAMONDS) > 0);

	HideDetail();
	nodeRewardBoard->SetActive(true);
	nodeRewardBoard->localPos = FindBoardPlace();
	CallEvery(&SlotsFishLevel::StepAside, STEP_ASIDE_SECONDS);
	rewardTime = Time::GameTime();
	NoticeQueue::BlockWhileShown(nodeRewardBoard);
	Audio::PlayEffect("levelup");

	CallIn(&SlotsFishLevel::ReleaseReward, PAID_AFTER_SECONDS);
	CallIn(&SlotsFishLevel::HideReward, SHOWN_SECONDS);
}

void SlotsFishLevel::HideReward()
{
	Cancel(&SlotsFishLevel::StepAside);
	nodeRewardBoard->SetActive(false);
	nodeRewardBoard->localPos = boardPlace;
	WinPanelPlaces::Release(nodeRewardBoard);
}

Vec2 SlotsFishLevel::RewardSize() const
{
	constexpr Vec2 DIAMONDS{96, 0};
	return levelUpRewardDiamond->node->Parent()->IsActive() ? BOARD_SIZE + DIAMONDS : BOARD_SIZE;
}

// The place next to the balance that is off panels and tips, and above all off bosses and the player's sums.
Vec3 SlotsFishLevel::FindBoardPlace()
{
	constexpr float SEARCH_STEP = 30, MAX_DISTANCE = 180;
	// The whole seat is smaller on a narrow screen.
	const float scale = node->WorldScale().x / UI::canvas()->WorldScale().x;
	const Vec2 size = RewardSize() * scale;
	const Vec2 home = Position::GetNodePositionUI(*nodeRewardBoard) + (boardPlace - nodeRewardBoard->localPos).Flat() * scale;
	// A wider board grows inwards.
	const float nearest = (RewardSize().x - BOARD_SIZE.x) * scale / 2;
	ReservePlacesOfTips();
	// On the player's half of the table.
	const float maxInward = abs(home.x);
	vector<Vec2> places;
	for(float inward = nearest; inward <= maxInward; inward += SEARCH_STEP) {
		for(float up = 0; up <= MAX_DISTANCE; up += SEARCH_STEP)
			places.push_back({home.x - copysign(inward, home.x), home.y + up});
	}
	constexpr float WEIGHT_OF_OWN = 8;
	auto covered = [&](Vec2 place) {
		return FocusAreas::CoveredAreaAroundBosses(place, size) + FocusAreas::CoveredPictureArea(place, size) +
			WEIGHT_OF_OWN * OwnWins::CoveredArea(place, size);
	};
	const float least = covered(*ranges::min_element(places, {}, covered));
	erase_if(places, [&](Vec2 place) { return covered(place) > least; });
	WinPanelPlaces::Release(nodeRewardBoard);
	const Vec2 at = WinPanelPlaces::Reserve(nodeRewardBoard, size, places);
	return boardPlace + (at - home) * (1 / scale);
}

// The board pops up anew elsewhere, once: on its way it would cross the boss, or the show that has begun.
void SlotsFishLevel::StepAside()
{
	constexpr float MAX_COVERED_RATIO = 0.25f;
	constexpr double READING_SECONDS = 1.5;
	const Vec2 size = RewardSize() * (node->WorldScale().x / UI::canvas()->WorldScale().x);
	const Vec2 at = Position::GetNodePositionUI(*nodeRewardBoard);
	const bool isOnBoss = FocusAreas::CoveredAreaAroundBosses(at, size) > size.x * size.y * MAX_COVERED_RATIO;
	const bool isOnShow = !TableStage::IsFree() && WinPanelPlaces::CoveredArea(at, size, nodeRewardBoard) > 0;
	const Vec3 place = isOnBoss || isOnShow ? FindBoardPlace() : nodeRewardBoard->localPos;
	if((place - nodeRewardBoard->localPos).Length() < BOARD_SIZE.y)
		return;
	Cancel(&SlotsFishLevel::StepAside);
	// Who has read it needs no board that jumps.
	if(Time::GameTime() > rewardTime + READING_SECONDS)
		return CallOnceIn(&SlotsFishLevel::HideReward, 0);
	nodeRewardBoard->localPos = place;
	nodeRewardBoard->Get<Animator>()->Play("show");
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
	ON_EVENT("evt_slots_level_up", OnPlayLevelUpAnim);
	ON_EVENT("evt_level_up_end", OnPlayLevelUpAnim);
}
}
