/*
 * Plays a throw from the shaking cup to the last die at rest. Shake starts the rattling, Throw
 * stores the faces and waits if need be, Pour tips the cup, and Fall throws the dice once the
 * tipping clip has run. Each die reports its landing to OnDieLanded, which counts them and tells
 * the listeners.
 */
#include "DiceCup.h"

#include "client/View.h"
#include "client/sound/SlotsAudio.h"

using namespace std;

namespace Rivu {
void DiceCup::Shake()
{
	constexpr float RATTLE_SECONDS = 0.45f;
	shakeStartTime = Time::GameTime();
	figure->Play("shake");
	for(Ref<Die> die : dice)
		die->node->SetActive(false);
	// Rattles on until Pour or StopShaking cancels it.
	CallNowAndEvery(&DiceCup::Rattle, RATTLE_SECONDS);
}

// When two of the three dice are equal, they fall first: the last die decides whether all are.
void DiceCup::Throw(const vector<int> &thrown)
{
	constexpr double MIN_SHAKE_SECONDS = 1;
	faces = thrown;
	// Turns 5, 2, 2 into 2, 2, 5. For 2, 5, 2 there is no swap, and no late last die either.
	if(faces.size() == 3 && faces[0] != faces[1] && faces[1] == faces[2])
		swap(faces[0], faces[2]);
	// An answer 0.4 seconds after the shake waits 0.6 more; after 3 seconds it waits 0.
	CallIn(&DiceCup::Pour, float(max(MIN_SHAKE_SECONDS - (Time::GameTime() - shakeStartTime), 0.)));
}

void DiceCup::StopShaking()
{
	Cancel(&DiceCup::Rattle);
	figure->Play("wait");
}

void DiceCup::OnDieLanded()
{
	if(++landedDice == 2)
		twoLanded.Call();
	if(landedDice < dice.Size())
		return;
	figure->Play("cheer");
	landed.Call();
}

void DiceCup::Rattle() { NS_SLOTS::SlotsAudio::PlayEffect("signin_dice_shake"); }

void DiceCup::Pour()
{
	Cancel(&DiceCup::Rattle);
	figure->Play("tip");
	CallIn(&DiceCup::Fall, figure->ClipLength("tip"));
}

void DiceCup::Fall()
{
	constexpr float FLIGHT_SECONDS = 1.1f;
	// Seconds from one die to the next. The one after a pair falls still later.
	constexpr float DELAY_SECONDS = 0.22f;
	constexpr float SUSPENSE_SECONDS = 0.8f;
	const bool beginsWithPair = faces.size() == 3 && faces[0] == faces[1];
	landedDice = 0;
	for(int i = 0; i < dice.Size(); ++i) {
		Ref<Die> die = dice.At(i);
		die->node->SetActive(true);
		// Registered anew for each throw and used up by one landing, so that a die is not counted
		// twice in the next throw.
		die->landed.AddOnce({this, &DiceCup::OnDieLanded});

		const int face = i < ssize(faces) ? faces[i] : 1;
		const Vec3 from = die->node->Parent()->ToLocal(mouth->WorldPos());
		float seconds = FLIGHT_SECONDS + DELAY_SECONDS * float(i);
		if(beginsWithPair && i == 2)
			seconds += SUSPENSE_SECONDS;
		// The third die takes 1.1 + 0.44 = 1.54 seconds, or 2.34 after a pair.
		die->Throw(face, {from.x, from.y}, seconds);
	}
}

REFLECT(DiceCup, Component) { FIELDS(twoLanded, landed, dice, figure, mouth); }
}
