/*
 * Queues item counts and shows them one at a time, each as a prefab that destroys its node through
 * onAnimPlayOver.
 */
#include "PearlAddNum.h"

#include "client/View.h"

using namespace std;

namespace Rivu {
void competitionDropCntHint::updateCnt(const Text &picture, int count)
{
	icon->sprite = picture;
	cntObj->text = "+" + to_string(count);
	numAnimator->Play("pearl_add_num");
}

void PearlAddNum::AddNum(const Text &picture, int count)
{
	constexpr float INTERVAL_SECONDS = 1.1f;
	if(count < 1)
		return;
	listAdd.push_back({picture, count});
	if(!IsPending(&PearlAddNum::PlayAnim))
		CallNowAndEvery(&PearlAddNum::PlayAnim, INTERVAL_SECONDS);
}

void PearlAddNum::PlayAnim()
{
	// The timer stops one interval after the last number, so a number added in between still keeps
	// its distance.
	if(listAdd.empty())
		return Cancel(&PearlAddNum::PlayAnim);
	if(auto number = Asset::LoadPrefab<competitionDropCntHint>(node, "ui_competition_new", "add_prop_cnt_hint"))
		number->updateCnt(listAdd.front().picture, listAdd.front().count);
	// Removed even if the prefab did not load, so the queue cannot get stuck.
	listAdd.pop_front();
}

REFLECT(competitionDropCntHint, Component)
{
	FIELDS(icon, cntObj, numAnimator);
	METHODS(onAnimPlayOver);
}

REFLECT(PearlAddNum, Component) {}
}
