/*
 * Shows the pool, the caught fish and the prizes of each lottery grade, and asks for the draw.
 * Turning a tab on leads through OnTab to ShowGrade, which fills the window and, in ShowAction,
 * sets `action`; the main button later acts on that value. Draw only sends the request: the prize
 * arrives as LotteryDrawn, and from then on OnDrawn leaves the window alone. The pool is read from
 * Lottery at each use, and the window keeps no copy.
 */
#include "LotteryWindow.h"

#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/core/Raise.h"
#include "client/fish/panels/GameFishBook.h"
#include "client/fish/table/TableSender.h"
#include "client/tables/Items.h"
#include "client/tables/Readable.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/questions/MessageBox.h"

using namespace std;

namespace Rivu {
namespace {
	Text GradeName(int grade)
	{
		constexpr const char *NAMES[] = {
			"string_putongchoujiang",
			"string_qingtongchoujiang",
			"string_baiyinchoujiang",
			"string_huangjinchoujiang",
			"string_baijinchoujiang",
			"string_zhizunchoujiang",
			"string_longgongchoujiang",
		};
		// Grades outside the list take the nearest name: of the seven, grade 0 gives the first and
		// grade 8 the last.
		return Config::Str(NAMES[clamp(grade, 1, int(size(NAMES))) - 1]);
	}

	int PoolGrade() { return Lottery::GetCurLotteryGrade(Lottery::lotteryPool()); }
}

void LotteryWindow::OnStart()
{
	// The queue does not look for windows among the table's views.
	NoticeQueue::BlockWhileShown(node);
	for(int grade = 1; grade <= toggles.Size(); ++grade) {
		Ref<Toggle> tab = TabOf(grade);
		// Hidden labels are included, so that one shown later already has its name.
		for(Ref<LabelBase> name : tab->node->FindAll<LabelBase>(WITH_HIDDEN))
			name->text = GradeName(grade);
		tab->onChanged.Add(Callback<void(bool)>(this, [this, grade](bool isOn) { OnTab(grade, isOn); }));
	}
	lotteryCount->node->SetActive(false);
	btnContinue->SetActive(false);
	// Comes after the loop, because the handler added there fills the window. TabOf needs a grade
	// from 1 to the number of tabs.
	TabOf(PoolGrade())->SetOn(true);
}

void LotteryWindow::OnBtnMain()
{
	// The grade is that of the moment of the press, while `action` dates from the last ShowAction.
	const int reached = PoolGrade();

	if(action == SHOW_FISH)
		GameFishBook::OpenAt(node->Parent(), GameFishBook::BONUS);
	else if(action == GO_TO_DRAW)
		TabOf(reached)->SetOn(true);
	else if(reached == Config::GetLastLotteryGrade())
		Draw();
	else {
		// Below the last grade, the player may prefer to wait. With a next threshold of 5000 and a
		// pool of 4200, the question names 800.
		const int64_t missing = Lottery::GetCurGradeThreshold(reached + 1) - Lottery::lotteryPool();
		Text question = Texts::Format(Config::Str("string_choujiangtishi"), {GradeName(reached + 1), Numbers::Format(missing)});
		MessageBox::Ask(question, "string_dianjichoujiang", {this, &LotteryWindow::Draw});
	}
}

// Without a prize, the answer to a draw was lost: it is no longer offered.
void LotteryWindow::OnDrawn()
{
	if(IsDrawn())
		return;
	if(Ref<Toggle> tab = TabOf(PoolGrade()); tab->IsOn())
		ShowGrade(PoolGrade());
	else
		tab->SetOn(true);
}

void LotteryWindow::OnTab(int grade, bool isOn)
{
	// The first tabs are in view on the left, the others on the right.
	constexpr int LAST_LEFT_GRADE = 4;
	// The tab that goes off reports as well, and must not fill the window.
	if(!isOn)
		return;
	ShowGrade(grade);
	// Ends a slide that an earlier tab began, or both would move the tabs at once.
	StopAll();
	Run(&LotteryWindow::SlideTabs, grade > LAST_LEFT_GRADE ? 1.f : 0.f);
}

void LotteryWindow::ShowGrade(int grade)
{
	ShowAction(grade);
	ShowPool(grade);
	ShowPrizes(grade);
	animator->Play("lottery_show_card");
}

// With enough fish and a pool of grade 3, tab 2 leads to the draw's tab, tab 3 draws, and tab 5
// shows the fish. With too few fish, each tab shows the fish.
void LotteryWindow::ShowAction(int grade)
{
	const bool isEnough = Lottery::IsReady();
	const int reached = PoolGrade();

	if(!isEnough || reached < grade) {
		action = SHOW_FISH;
		mainBtnText->text = Config::Str("string_chakanjiangjinyu");
	}
	else if(reached > grade) {
		action = GO_TO_DRAW;
		mainBtnText->text = Config::Str("string_qianwangchoujiang");
	}
	else {
		action = DRAW;
		mainBtnText->text = Config::Str("string_choujiang");
	}

	// The three conditions exclude each other, so exactly one group is visible.
	groupUnenough->SetActive(!isEnough);
	textHigher->SetActive(isEnough && reached > grade);
	groupContinue->SetActive(isEnough && reached <= grade);
}

// The fish that the draw needs, and how far the pool is from the next grade.
void LotteryWindow::ShowPool(int grade)
{
	const int fish = Lottery::lotteryFishNum();
	const int64_t pool = Lottery::lotteryPool();
	poolText->text = Numbers::Format(pool);
	fishSlide->SetValue(float(fish) / Lottery::lotteryNeedFish);
	fishSlideText->text = to_string(fish) + "/" + to_string(Lottery::lotteryNeedFish);

	const bool isPoolGrade = PoolGrade() == grade;
	const bool hasNext = isPoolGrade && grade < Config::GetLastLotteryGrade();
	// The pool's own grade counts towards the next threshold, any other grade towards its own.
	const int goal = Lottery::GetCurGradeThreshold(isPoolGrade ? grade + 1 : grade);
	curLotteryName->text = hasNext ? Texts::Format(Config::Str("string_lottery_next"), {GradeName(grade + 1)}) : GradeName(grade);
	// A pool of 1500 with a goal of 2000 gives 0.75. Without a goal above 0 the bar is full, which
	// also avoids a division by 0.
	poolSlide->SetValue(goal > 0 ? float(pool) / float(goal) : 1);
	poolSlideText->text = Readable::FormatNumber(pool) + "/" + Readable::FormatNumber(goal);
}

void LotteryWindow::ShowPrizes(int grade)
{
	// The highest draw is all red and gold.
	const bool isHighest = grade == Config::GetLastLotteryGrade();
	palace->SetActive(isHighest);
	for(int i = 0; i < cardArr.Size(); ++i) {
		const Config::Lottery::Prize prize = PrizeOf(grade, i + 1);
		Ref<Node> card = cardArr.At(i);
		card->Get<Image>()->sprite = isHighest ? "lottery-prize-grand" : "lottery-prize";
		card->Find("name")->Get<LabelBase>()->text = Config::ItemName(prize.id);
		card->Find("num")->Get<LabelBase>()->text = Readable::FormatNumber(prize.number);
		card->Find("icon")->Get<Image>()->sprite = Asset::LoadSprite("atlas_icon", prize.icon);
	}
}

Routine LotteryWindow::SlideTabs(float position)
{
	constexpr float SLIDE_SECONDS = 0.2f;
	co_await Frame();
	const float start = tabScrollRect->Position().x;
	// The share of the way is capped at 1, so the last step lands exactly on `position`: after
	// 0.05 seconds a slide from 0 to 1 is at 0.25, and after 0.3 at 1.
	for(float seconds = Time::StepTime();; seconds += Time::StepTime()) {
		tabScrollRect->SetPosition({start + (position - start) * min(seconds / SLIDE_SECONDS, 1.f), 1});
		if(seconds >= SLIDE_SECONDS)
			break;
		co_await Frame();
	}
}

void LotteryWindow::Draw() { NetSender::LotteryTask(); }

REFLECT(LotteryWindow, WindowBase)
{
	FIELDS(toggles, tabScrollRect, textHigher, groupContinue, groupUnenough, poolText, curLotteryName, poolSlideText, fishSlideText,
		mainBtnText, poolSlide, fishSlide, cardArr, palace);
	FIELDS(cardBtnArr, lotteryCount, choose, btnContinue, animator);
	METHODS(OnBtnMain, OnBtnContinue);
	HEARS(LotteryDrawn, OnLotteryResult);
	ON_EVENT("evt_lottery_drawn", OnDrawn);
	ON_EVENT("evt_lottery_card_btn", OnCardBtn);
}
}
