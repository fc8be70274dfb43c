#include "SlotsGameRule.h"

#include "Slots.h"
#include "SlotsAudio.h"
#include "View.h"

using namespace std;

namespace NS_SLOTS {
void SlotsGameRule::OnStart()
{
	pages = Asset::LoadPrefab(ruleIntro, Slots::Bundle("prefab"), "Rule");
	if(!pages || !pages->ChildCount())
		return OnBtnExit();
	Turn(0);
}

void SlotsGameRule::Turn(int by)
{
	int count = pages->ChildCount();
	index = (index + by + count) % count;
	for(int i = 0; i < count; ++i)
		pages->Child(i)->SetActive(i == index);
	number->text = to_string(index + 1) + " / " + to_string(count);
	if(by)
		SlotsAudio::PlayEffect("ui_switch");
}

void SlotsGameRule::OnBtnExit() { CloseWindow(); }

REFLECT(SlotsGameRule, WindowBase)
{
	FIELDS(ruleIntro, number);
	METHODS(OnBtnExit, OnBtnLeft, OnBtnRight);
}
}
