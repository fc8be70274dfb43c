/*
 * Loads a machine's rule pages into the window and shows one of them with its number. The arrows
 * add a step to the current page, and SlotsUtils::ShowPage wraps the result.
 */
#include "SlotsGameRule.h"

#include "SlotsUtils.h"
#include "client/View.h"
#include "client/slots/messages/Slots.h"
#include "client/sound/SlotsAudio.h"

using namespace std;

namespace NS_SLOTS {
void GameRule::ShowPage(int page) { shownPage = SlotsUtils::ShowPage(node->Children(), page); }

void SlotsGameRule::OnStart()
{
	pages = Asset::LoadPrefab<GameRule>(ruleIntro, Slots::Bundle("prefab"), "Rule");
	// Without pages the window closes before ShowPage would use them.
	if(!pages || !pages->node->ChildCount())
		return CloseWindow();
	ShowPage(0);
}

void SlotsGameRule::OnBtnExit() { CloseWindow(); }

void SlotsGameRule::ShowPage(int page)
{
	pages->ShowPage(page);
	// Read back after the turn, since the index may have wrapped: a step of -1 from the first of 4
	// pages shows "4 / 4".
	number->text = to_string(pages->Page() + 1) + " / " + to_string(pages->node->ChildCount());
}

void SlotsGameRule::TurnPage(int step)
{
	ShowPage(pages->Page() + step);
	SlotsAudio::PlayEffect("ui_switch");
}

REFLECT(GameRule, Component) {}

REFLECT(SlotsGameRule, WindowBase)
{
	FIELDS(ruleIntro, number);
	METHODS(OnBtnExit, OnBtnLeft, OnBtnRight);
}
}
