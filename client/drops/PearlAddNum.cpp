#include "PearlAddNum.h"

#include "client/View.h"

using namespace std;

namespace Rivu {
void competitionDropCntHint::updateCnt(int count)
{
	cntObj->text = "+" + to_string(count);
	numAnimator->Play("pearl_add_num");
}

void PearlAddNum::AddNum(int count)
{
	constexpr float INTERVAL_SECONDS = 0.83f;
	if(count < 1)
		return;
	listAdd.push_back(count);
	if(!IsPending(&PearlAddNum::PlayAnim))
		CallNowAndEvery(&PearlAddNum::PlayAnim, INTERVAL_SECONDS);
}

// Beside the ring, towards the middle of the screen.
void PearlAddNum::PlayAnim()
{
	constexpr float DISTANCE = 74;
	if(listAdd.empty())
		return Cancel(&PearlAddNum::PlayAnim);
	node->localPos.x = node->Parent()->WorldPos().x < 0 ? DISTANCE : -DISTANCE;
	if(auto number = Asset::LoadPrefab<competitionDropCntHint>(node, "ui_competition_new", "add_prop_cnt_hint"))
		number->updateCnt(listAdd.front());
	listAdd.pop_front();
}

REFLECT(competitionDropCntHint, Component)
{
	FIELDS(cntObj, numAnimator);
	METHODS(onAnimPlayOver);
}

REFLECT(PearlAddNum, Component) {}
}
