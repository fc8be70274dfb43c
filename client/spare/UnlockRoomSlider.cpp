/*
 * Slides a scrollbar to one of its two ends and keeps labels and toggles in step. A press drops
 * the target so that the slide does not pull against the player; a release or a button sets a new
 * one, which OnFrame approaches.
 */
#include "UnlockRoomSlider.h"

#include "client/View.h"
#include "engine/core/Maths.h"

using namespace std;

namespace Rivu {
void UnlockRoomSlider::OnStart()
{
	m_Scrollbar->onDown.Add({this, &UnlockRoomSlider::OnPress});
	m_Scrollbar->onUp.Add({this, &UnlockRoomSlider::OnRelease});
	SetValue(0);
}

void UnlockRoomSlider::OnFrame()
{
	constexpr float NEAR_ENOUGH = 0.01f;
	if(!mTargetValue)
		return;
	const float value = m_Scrollbar->Value();
	// Once within 0.01, the bar jumps to the exact end and the target is cleared, so later frames
	// leave it alone.
	if(abs(value - *mTargetValue) > NEAR_ENOUGH)
		m_Scrollbar->SetValue(SmoothDamp(value, *mTargetValue, mMoveSpeed, SMOOTH_TIME, Time::StepTime()));
	else
		m_Scrollbar->SetValue(*exchange(mTargetValue, nullopt));
}

void UnlockRoomSlider::OnButtonClick(int value)
{
	mTargetValue = value ? 1 : 0;
	// A new slide starts from rest, without the speed of the one before.
	mMoveSpeed = 0;
	// Labels and toggles change at once, before the bar arrives.
	SetValue(value ? 1 : 0);
}

// Exactly 0.5 goes back to the first page.
void UnlockRoomSlider::OnRelease() { OnButtonClick(m_Scrollbar->Value() > 0.5f ? 1 : 0); }

void UnlockRoomSlider::SetValue(int openIndex)
{
	for(int i = 0; i < txtObjs.Size(); ++i)
		txtObjs.At(i)->SetActive(i == openIndex);
	if(openIndex < toggleObjs.Size())
		toggleObjs.At(openIndex)->SetOn(true);
}

REFLECT(UnlockRoomSlider, Component)
{
	FIELDS(m_Scrollbar, txtObjs, toggleObjs);
	METHODS(OnButtonClick);
}
}
