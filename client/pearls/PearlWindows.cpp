// The windows of the pearl activity: the task's progress, its gifts, X.
#include "PearlGift.h"
#include "client/View.h"
#include "client/models/PearlGiftData.h"
#include "client/season/Competitiondata.h"
#include "client/season/SeasonItemLook.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/widgets/Countdown.h"
#include "client/ui/windows/SpinLockingWindow.h"
#include "engine/core/Maths.h"

using namespace std;

namespace Rivu {
namespace {
	// In the season, pearls have another name on holidays.
	Text WhereToFindPearls() { return SeasonItemLook::WhereToFind(Config::Str("string_prop_name4")); }
}

// The introduction, for the lobby and the slots hall.
class ActivityPearlGiftBox : public WindowBase {
public:
	void OnStart() override
	{
		// Without a running task, as may happen in the lobby, the time comes from the lobby's own
		// countdown.
		timeLeft->Start(PearlGiftData::IsRunning() ? PearlGiftData::TaskTimeLeft() : PearlGiftData::lobbyCountDown(),
			{this, &ActivityPearlGiftBox::OnOver});
		const TaskInfo *task = PearlGiftData::RunningTask();
		where->text = task && task->AreAllDone() ? Config::Str("string_pearl_all") : WhereToFindPearls();
	}

	void OnOver()
	{
		MessageTip::ShowText("string_pearls_over");
		CloseWindow();
	}

	Ref<Countdown> timeLeft;
	Ref<Label> where;
};

// The task's progress and its reward.
class ActivityPearlGiftBoxGame : public NS_SLOTS::SpinLockingWindow {
public:
	void OnStart() override
	{
		// Has no callback for the end: the shell button watches the time and closes this window
		// through evt_pearl_hide_window.
		countDownText->Start(PearlGiftData::TaskTimeLeft());
		ShowTask();
	}

	void RefreshUI() { ShowTask(); }

	void OnBtnGet()
	{
		// This only sends the claim. The reward shows when the answer arrives, so the window
		// needn't wait.
		PearlGift::Claim();
		CloseWindow();
	}

	void HidePearlActivityWindow() { CloseWindow(); }

	Ref<Image> _slider;
	Ref<Label> head, sliderText;
	Ref<Countdown> countDownText;
	Ref<Node> rewards, btnGet, hint, done;

private:
	void ShowTask()
	{
		const TaskInfo *task = PearlGiftData::RunningTask();
		// Without a running task the last contents stay until the window is closed.
		if(!task)
			return;

		const bool isFinished = task->AreAllDone();
		// 30 of 120 pearls fill 0.25 of the bar, and more pearls than needed fill it just once. A
		// task that needs none counts as full, which also avoids a division by zero.
		_slider->fillAmount = task->require_peal_count > 0 ? min(task->current_peal_count / task->require_peal_count, 1.f) : 1;
		sliderText->text = Texts::Format("{0}/{1}", ToInt32(task->current_peal_count), ToInt32(task->require_peal_count));

		_slider->node->Parent()->SetActive(!isFinished);
		btnGet->SetActive(PearlGiftData::IsGiftDue());
		// The hint shows only while there are still pearls to collect: neither with a due gift nor
		// after the last task.
		hint->SetActive(!PearlGiftData::IsGiftDue() && !isFinished);
		// The line above may just have hidden the hint, so the search has to include hidden nodes.
		hint->FindFirst<LabelBase>(WITH_HIDDEN)->text = WhereToFindPearls();
		done->SetActive(isFinished);
		// Otherwise the heading keeps the text it has.
		if(isFinished)
			head->text = Config::Str("string_pearl_all");
		PearlGift::ShowItems(rewards, task->items);
	}
};

REFLECT(ActivityPearlGiftBox, WindowBase) { FIELDS(timeLeft, where); }

REFLECT(ActivityPearlGiftBoxGame, NS_SLOTS::SpinLockingWindow)
{
	FIELDS(_slider, head, sliderText, countDownText, rewards, btnGet, hint, done);
	METHODS(OnBtnGet);
	// Also triggered when pearls land, so the progress moves while the window is open.
	ON_EVENT("ZHENZHU_UPDATE_TASK", RefreshUI);
	ON_EVENT("evt_pearl_hide_window", HidePearlActivityWindow);
}
}
