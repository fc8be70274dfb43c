/*
 * Rolls flat pictures of the dice until the animation's clips report that the dice lie.
 * SetDiceImgRet starts the rolling, the clips' callbacks raise events, and these raise
 * stoppedCount, from which Roll tells settled pictures from rolling ones.
 */
#include "SlotsSigninDice.h"

#include "client/View.h"
#include "client/sound/SlotsAudio.h"
#include "engine/core/Random.h"

using namespace std;

namespace NS_SLOTS {
void SlotsDiceAnimCallBack::OnWealthGodAnimFinishCallBack() { EventCenter::Trigger("evt_signin_wealth_god_anim_finish"); }
void SlotsDiceAnimCallBack::OnDiceAnimCallBack() { EventCenter::Trigger("evt_signin_dice_anim_finish"); }

void SlotsSigninDiceRetImg::SetDiceImgRet(const vector<int> &thrown)
{
	faces = thrown;
	// Roll reads a face for each stopped picture, so there must be as many faces as pictures;
	// missing ones become 1.
	faces.resize(size_t(pictures.Size()), 1);
	stoppedCount = 0;
	node->SetActive(true);
	SlotsAudio::PlayEffect("signin_dice_roll");
	CallNowAndEvery(&SlotsSigninDiceRetImg::Roll, delay);
}

void SlotsSigninDiceRetImg::StopTwoRollEffectOfNormal()
{
	// If the first two differ, stoppedCount stays 0 and the pictures remain hidden until all dice
	// lie.
	if(faces.size() > 1 && faces[0] == faces[1])
		stoppedCount = 2;
}

void SlotsSigninDiceRetImg::StopImgRollEffectOfNormal()
{
	Cancel(&SlotsSigninDiceRetImg::Roll);
	stoppedCount = pictures.Size();
	// The timer is cancelled, so this last call is what draws the final faces.
	Roll();
}

// Hides the result until the first dice have landed.
void SlotsSigninDiceRetImg::Roll()
{
	node->GetOrAdd<CanvasGroup>()->alpha = stoppedCount ? 1 : 0;
	for(int i = 0; i < pictures.Size(); ++i)
		pictures.At(i)->sprite = facePrefix + to_string(i < stoppedCount ? faces[i] : Random::Range(1, 7));
}

REFLECT(SlotsSigninDiceController, Die) {}
REFLECT(SlotsDiceAnimMgr, DiceCup) {}
REFLECT(SlotsDiceAnimCallBack, Component) { METHODS(OnWealthGodAnimFinishCallBack, OnDiceAnimCallBack); }

REFLECT(SlotsSigninDiceRetImg, Component)
{
	FIELDS(pictures, facePrefix, delay);
	ON_EVENT("evt_signin_wealth_god_anim_finish", StopTwoRollEffectOfNormal);
	ON_EVENT("evt_signin_dice_anim_finish", StopImgRollEffectOfNormal);
}
}
