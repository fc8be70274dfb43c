#include "SlotsGameRule.h"

#include "Slots.h"
#include "SlotsAudio.h"
#include "View.h"

using namespace std;

namespace NS_SLOTS {
// The first page follows the last one.
void GameRule::TurnPages(int by)
{
	int count = node->ChildCount();
	index = (index + by + count) % count;
	for(int i = 0; i < count; ++i)
		node->Child(i)->SetActive(i == index);
}

void SlotsGameRule::OnStart()
{
	pages = Asset::LoadPrefab<GameRule>(ruleIntro, Slots::Bundle("prefab"), "Rule");
	if(!pages || !pages->node->ChildCount())
		return CloseWindow();
	TurnPages(0);
}

void SlotsGameRule::OnBtnExit() { CloseWindow(); }

void SlotsGameRule::TurnPages(int by)
{
	pages->TurnPages(by);
	number->text = to_string(pages->Page()) + " / " + to_string(pages->node->ChildCount());
	if(by)
		SlotsAudio::PlayEffect("ui_switch");
}

REFLECT(GameRule, Component) {}

REFLECT(SlotsGameRule, WindowBase)
{
	FIELDS(ruleIntro, number);
	METHODS(OnBtnExit, OnBtnLeft, OnBtnRight);
}
}
