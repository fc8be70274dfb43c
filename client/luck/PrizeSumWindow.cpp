#include "PrizeSumWindow.h"

#include "client/View.h"
#include "client/rewards/GameReward.h"
#include "client/rewards/RewardWindow.h"
#include "client/rewards/SlotsEffectGoldFly.h"
#include "client/sound/SlotsAudio.h"

using namespace std;

namespace Rivu {
void PrizeSumWindow::OnStart()
{
	for(Ref<Node> later : {btnCollect, go_result, mesh_light})
		later->SetActive(false);
}

void PrizeSumWindow::OnBtnSkip()
{
	if(stage != COUNTING)
		return;
	Cancel(&PrizeSumWindow::ShowNextLine);
	mesh_light->SetActive(true);
	for(size_t line = 0; line < lines.size(); ++line)
		ShowLine(line, 0);
	shownLines = lines.size();
	ShowCollectButton();
}

void PrizeSumWindow::HoldPrize(const Rewards &content, const vector<Line> &sumLines)
{
	prize = content;
	lines = sumLines;
	// Drops the lines for which the template has no text.
	erase_if(lines, [](const Line &line) { return !line.text; });
	GameReward::ShowAfter(node, prize);
}

void PrizeSumWindow::CountUpLines()
{
	constexpr float PANEL_SECONDS = 0.7f;
	stage = COUNTING;
	go_result->SetActive(true);

	// The clip moves other parts of the window away, to make room for the sum.
	if(main_anim->ClipLength("count") > 0)
		main_anim->Play("count");
	for(const Line &line : lines)
		line.text->node->SetActive(false);
	if(textRelic)
		textRelic->text = RewardWindow::RelicText(relic);

	OnCountUp();
	NS_SLOTS::SlotsAudio::PlayEffect("signin_point_roll");
	CallIn(&PrizeSumWindow::ShowNextLine, PANEL_SECONDS);
}

void PrizeSumWindow::Collect()
{
	if(stage == COLLECTED || lines.empty())
		return;
	stage = COLLECTED;
	Cancel(&PrizeSumWindow::ShowNextLine);
	btnCollect->SetActive(false);
	NS_SLOTS::SlotsEffectGoldFly::ToWallet(lines.back().text->node, prize);
	CloseWindowWithAni(main_anim, "hide");
}

void PrizeSumWindow::ShowNextLine()
{
	// Each line counts up, then stands still until the next one. The sum counts up to the end.
	constexpr float COUNTING_SECONDS = 0.35f;
	constexpr float LINE_SECONDS = 0.5f;
	constexpr float SUM_SECONDS = 0.8f;
	if(shownLines == lines.size())
		return ShowCollectButton();
	const size_t line = shownLines++;
	const bool isLast = shownLines == lines.size();
	mesh_light->SetActive(isLast);
	ShowLine(line, isLast ? SUM_SECONDS : COUNTING_SECONDS);
	CallIn(&PrizeSumWindow::ShowNextLine, isLast ? SUM_SECONDS : LINE_SECONDS);
}

// The prize is collected by itself after the player has had time to read.
void PrizeSumWindow::ShowCollectButton()
{
	constexpr float READING_SECONDS = 3.5f;
	stage = COUNTED;
	btnCollect->SetActive(true);
	CallIn(&PrizeSumWindow::Collect, READING_SECONDS);
}

void PrizeSumWindow::ShowLine(size_t line, float seconds)
{
	const bool isLast = line + 1 == lines.size();
	lines[line].text->node->SetActive(true);
	lines[line].text->Roll(lines[line].amount, seconds);
	NS_SLOTS::SlotsAudio::PlayEffect(isLast ? "signin_result_score_sfx" : "signin_small_score_sfx");
}

REFLECT(PrizeSumWindow, WindowBase)
{
	FIELDS(btnCollect, go_result, mesh_light, main_anim, textRelic);
	METHODS(OnBtnCollect, OnBtnSkip, SetRelic);
}
}
