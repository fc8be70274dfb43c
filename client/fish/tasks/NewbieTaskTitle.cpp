/*
 * Runs the banner of a newcomer's task, and the flying words that open it. The banner draws from
 * NewbieTaskModel::taskInfo: a sync event calls RefreshUI, which fills in the fields and, at the
 * first sight of a finished task, starts the celebration. stage goes from COUNTING to FINISHED to
 * PAID, and does not turn back. To close, the banner raises TaskGone and leaves its removal to
 * GameTaskController; OnDisable then lets the model announce the next task.
 */
#include "NewbieTaskTitle.h"

#include "NewbieTaskModel.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/core/SkillId.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/TableEvents.h"
#include "client/tables/Readable.h"
#include "client/ui/notices/NoticeQueue.h"
#include "engine/core/Maths.h"

using namespace std;

namespace Rivu {
// In the rooms for newcomers, the hint how to fire comes first.
void NewbieTaskTitle::OnEnable()
{
	canShowFinishANim = !Game::IsForNewcomers();
	NewbieTaskModel::MarkShown();
	newestBanner = this;
}

void NewbieTaskTitle::OnDisable()
{
	tipsAnim->SetActive(false);
	// The next banner may have opened before this one is gone.
	if(newestBanner != this)
		return;
	// Needed when the banner goes before HideTitle's time is up. After HideTitle this is a second
	// TaskGone, which PopTask ignores as the entry is gone already.
	if(stage == PAID)
		Raise(GameTaskConst::TaskGone{GameTaskConst::NEWBIE_TASK_BANNER});
	NewbieTaskModel::PopCurTaskInfo();
}

void NewbieTaskTitle::OnBtnGetReward()
{
	if(!NewbieTaskModel::taskInfo().isFinish)
		return;
	Cancel(&NewbieTaskTitle::PointAtReward);
	NewbieTaskModel::ReqGetReward();
}

void NewbieTaskTitle::OnRewardGeted()
{
	constexpr float REWARD_SECONDS = 3.5f;
	// When the response is late, the banner may show the next task already.
	if(!NewbieTaskModel::taskInfo().isFinish)
		return;
	// From here RefreshUI does nothing: the next task may arrive while the reward still falls, and
	// must not appear on this banner.
	stage = PAID;
	tipsAnim->SetActive(false);
	panel->SetActive(false);
	CallIn(&NewbieTaskTitle::HideTitle, REWARD_SECONDS);
}

void NewbieTaskTitle::OnAnimLiuguangPlay()
{
	if(!NewbieTaskModel::taskInfo().isFinish)
		liuguang->SetActive(false);
}

// Serves both LockSwitched and TableFrozen, as it reads nothing but seatId.
void NewbieTaskTitle::OnSkill(const auto &skill)
{
	if(!Game::IsOwnSeat(skill.seatId))
		return;
	Cancel(&NewbieTaskTitle::ShowSkillHint);
	lockTips->SetActive(false);
	freezeTips->SetActive(false);
}

void NewbieTaskTitle::OnFireTipsOpen()
{
	canShowFinishANim = false;
	tipsAnim->SetActive(false);
}

void NewbieTaskTitle::OnFireTipsClose()
{
	constexpr float HAND_AFTER_SECONDS = 0.5f;
	canShowFinishANim = true;
	if(NewbieTaskModel::taskInfo().isFinish)
		CallIn(&NewbieTaskTitle::PointAtReward, HAND_AFTER_SECONDS);
}

void NewbieTaskTitle::RefreshUI()
{
	constexpr float HINT_AFTER_SECONDS = 10;
	const NewbieTaskItem &task = NewbieTaskModel::taskInfo();

	if(stage == PAID)
		return;
	// The reward's message was lost, and the next task is due.
	const optional<int> before = exchange(taskId, task.taskId);
	// At the first refresh `before` is empty and the banner fills in; with 3 before and 4 now it
	// closes, and the new task gets a banner of its own.
	if(before && before != taskId)
		return HideTitle();

	rewardIcon->sprite = Asset::LoadSprite("atlas_icon", task.rewardIcon);
	rewardCount->text = "x" + Numbers::Format(task.rewardCount);
	taskName->text = Config::Str(task.taskName);

	// The picture's name tells which image it belongs to: "icon_" means an item, anything else a
	// fish. An empty name hides both images.
	const bool isItem = task.taskIcon.starts_with("icon_");
	Ref<Image> goal = isItem ? goalSkill : goalFish;
	goalSkill->node->SetActive(isItem);
	goalFish->node->SetActive(!isItem && !task.taskIcon.empty());
	goal->sprite = Asset::LoadSprite(isItem ? "atlas_icon" : "atlas_newbie_task", task.taskIcon);

	// The hint is for a player who has not begun. Many syncs may come in the ten seconds, and
	// IsPending keeps them from scheduling it again.
	const bool isAhead = !task.isFinish && !task.current;
	if(isAhead && HintForSkill() && !IsPending(&NewbieTaskTitle::ShowSkillHint))
		CallIn(&NewbieTaskTitle::ShowSkillHint, HINT_AFTER_SECONDS);
	if(!task.isFinish && !task.targets.empty())
		GameView::SetTargetMark(task.targets);
	ProcessJindutiao();
}

void NewbieTaskTitle::ProcessJindutiao()
{
	ShowProgress();
	// The order matters: exchange runs only for a finished task, and returns COUNTING just the
	// first time, so later syncs do not celebrate again.
	if(NewbieTaskModel::taskInfo().isFinish && exchange(stage, FINISHED) == COUNTING)
		CelebrateFinish();
}

void NewbieTaskTitle::ShowProgress()
{
	constexpr int64_t MAX_WRITTEN_OUT = 99999;
	constexpr float LIGHT_SECONDS = 0.2f;
	const NewbieTaskItem &task = NewbieTaskModel::taskInfo();
	auto number = [](int64_t n) { return n > MAX_WRITTEN_OUT ? Readable::AbbrWan(n) : to_string(n); };

	const int64_t total = ToInt64(task.total);
	// With a total of 50 and a count of 60 the label reads 50/50. The inner max keeps clamp's
	// upper bound from falling below 0, which clamp does not allow.
	const int64_t done = clamp<int64_t>(ToInt64(task.current), 0, max<int64_t>(total, 0));
	jinduShuoming->text = number(done) + "/" + number(total);
	// A total of 0 fills the bar instead of dividing by it.
	jindutiao->fillAmount = task.total > 0 ? task.current / task.total : 1;

	jinduguang->SetActive(true);
	// An earlier move still running would otherwise hide the light in the middle of this one.
	StopAllActions(jinduguang);
	RunAction(jinduguang,
		Sequence({MoveTo(LIGHT_SECONDS, Vec2{jindutiao->fillAmount * jindutiao->node->WholeSize().x, 3}), GAction::Hide()}));
	panel->Get<Button>()->interactable = task.isFinish;
}

void NewbieTaskTitle::CelebrateFinish()
{
	constexpr float SEAL_SECONDS = 0.7f;
	constexpr float HAND_AFTER_SECONDS = 5;
	const bool isSealed = NewbieTaskModel::seen() == NewbieTaskSeen::SEAL;

	staticCompleteImg->SetActive(isSealed);
	if(!NewbieTaskModel::taskInfo().targets.empty())
		GameView::ClearTargetMark();
	// The seal comes down once, and stays when the banner opens again.
	if(!isSealed) {
		Audio::PlayEffect("mission_complete_seal");
		complete->SetActive(true);
		NewbieTaskModel::MarkSealShown();
	}

	CallIn(&NewbieTaskTitle::ShowRewardMark, SEAL_SECONDS);
	CallIn(&NewbieTaskTitle::PointAtReward, HAND_AFTER_SECONDS);
}

void NewbieTaskTitle::ShowRewardMark()
{
	liuguang->SetActive(true);
	tipsNode->SetActive(true);
}

void NewbieTaskTitle::PointAtReward() { tipsAnim->SetActive(canShowFinishANim && stage == FINISHED); }

// The hint for tasks that ask for a skill.
Ref<Node> NewbieTaskTitle::HintForSkill() const
{
	const optional<SkillId::Id> skill = NewbieTaskModel::taskInfo().neededSkill;
	if(skill == SkillId::LOCK)
		return lockTips;
	return skill == SkillId::FREEZE ? freezeTips : nullptr;
}

void NewbieTaskTitle::ShowSkillHint()
{
	Ref<Node> tips = HintForSkill();
	if(!tips || (tips == freezeTips && !NewbieTaskModel::taskInfo().canProcess))
		return;
	// Without a button by that name the hint stays at its own place.
	if(Ref<Node> button = FindByName(tips == lockTips ? "skill_lock" : "skill_freeze"))
		tips->SetWorldPos(button->WorldPos());
	tips->SetActive(true);
}

void NewbieTaskTitle::HideTitle() { Raise(GameTaskConst::TaskGone{GameTaskConst::NEWBIE_TASK_BANNER}); }

// A window that opens takes the place of the words: the banner tells the same.
void NewbieTaskRewukaishiAnim::OnFrame()
{
	if(!NoticeQueue::IsWindowOpen())
		return;
	OpenBanner();
	Destroy(parent);
}

void NewbieTaskRewukaishiAnim::OpenBanner()
{
	// FlyAway opens the banner after 2.6 seconds, but OnFrame runs on for the 0.3 seconds of rest;
	// the flag keeps a window opened then from raising TaskBegun twice.
	if(!exchange(isBannerOpen, true))
		Raise(GameTaskConst::TaskBegun{GameTaskConst::NEWBIE_TASK_BANNER});
}

Routine NewbieTaskRewukaishiAnim::FlyAway()
{
	constexpr float SHOWN_SECONDS = 1.8f;
	constexpr float FLIGHT_SECONDS = 0.8f;
	constexpr float REST_SECONDS = 0.3f;
	constexpr Vec2 BANNER_PLACE{0, 250};
	co_await Seconds(SHOWN_SECONDS);
	RunAction(anim, ScaleTo(FLIGHT_SECONDS, 0));
	RunAction(node, MoveTo(FLIGHT_SECONDS, BANNER_PLACE));
	co_await Seconds(FLIGHT_SECONDS);
	OpenBanner();
	Destroy(parent, REST_SECONDS);
}

void NewbieLiuguangAnim::OnAnimPlayEnd()
{
	// Equality sends the event once per showing, even if the animation runs on.
	if(++loopCount == 2)
		EventCenter::Trigger("evt_progress_shine");
}

REFLECT(NewbieTaskTitle, GameTaskBaseTitle)
{
	FIELDS(goalFish, goalSkill, rewardIcon, rewardCount, taskName, jinduShuoming, jindutiao, jinduguang, liuguang, complete,
		staticCompleteImg, tipsNode, tipsAnim);
	FIELDS(panel, lockTips, freezeTips);
	METHODS(OnBtnGetReward);
	ON_EVENT("EVT_NEWBIE_TASK_SYNC", RefreshUI);
	ON_EVENT("EVT_NEWBIE_TASK_REWARD_GETED", OnRewardGeted);
	ON_EVENT("evt_progress_shine", OnAnimLiuguangPlay);
	HEARS(LockSwitched, OnSkill);
	HEARS(TableFrozen, OnSkill);
	ON_EVENT("EVT_FIRE_TIPS_OPEN", OnFireTipsOpen);
	ON_EVENT("EVT_FIRE_TIPS_CLOSE", OnFireTipsClose);
}

REFLECT(NewbieTaskRewukaishiAnim, Component)
{
	FIELDS(anim, parent);
	METHODS(OnAnimFinish);
}

REFLECT(NewbieLiuguangAnim, Component) { METHODS(OnAnimPlayEnd); }
}
