/*
 * Runs a throw of dice as a chain of timed steps: Shake hides the dice and rattles, Throw waits
 * for the shortest shaking time, Pour tips the cup, and Fall sends the dice off. Each die reports
 * back to OnDieLanded, which counts them and calls the listeners.
 */
#include "DiceCup.h"

#include "SlotsAudio.h"
#include "View.h"

using namespace std;

namespace Rivu {
void DiceCup::Shake()
{
	constexpr float RATTLES = 0.45f;
	since = Time::GameTime();
	figure->Play("shake");
	for(Ref<Die> die : dice)
		die->node->SetActive(false);
	CallEvery(&DiceCup::Rattle, 0, RATTLES);
}

void DiceCup::Rattle() { NS_SLOTS::SlotsAudio::PlayEffect("signin_dice_shake"); }

void DiceCup::Calm()
{
	Cancel(&DiceCup::Rattle);
	figure->Play("wait");
}

// Of three dice two that are alike lie first, and all look at the last one.
void DiceCup::Throw(const vector<int32_t> &thrown)
{
	constexpr double LEAST = 1;
	faces = thrown;
	if(faces.size() == 3 && faces[0] != faces[1] && faces[1] == faces[2])
		swap(faces[0], faces[2]);
	// An answer 0.3 seconds after Shake waits another 0.7; one after 3 seconds pours at once. The
	// rattling goes on until Pour.
	CallIn(&DiceCup::Pour, float(max(LEAST - (Time::GameTime() - since), 0.)));
}

void DiceCup::Pour()
{
	constexpr float TIPS = 0.28f;
	Cancel(&DiceCup::Rattle);
	figure->Play("pour");
	CallIn(&DiceCup::Fall, TIPS);
}

void DiceCup::Fall()
{
	constexpr float FLIES = 1.1f, LATER = 0.22f, SUSPENSE = 0.8f;
	bool isPair = faces.size() == 3 && faces[0] == faces[1];
	lying = 0;
	for(int i = 0; i < dice.Size(); ++i) {
		Ref<Die> die = dice.At(i);
		die->node->SetActive(true);
		// Added for one landing only, or a second throw would count each die twice.
		die->landed.AddOnce({this, &DiceCup::OnDieLanded});
		Vec3 from = die->node->Parent()->ToLocal(mouth->WorldPos());
		// The dice land after 1.1, 1.32 and 1.54 seconds; after a pair the third takes 2.34.
		die->Throw(size_t(i) < faces.size() ? faces[size_t(i)] : 1, {from.x, from.y}, FLIES + LATER * float(i) + (isPair && i == 2 ? SUSPENSE : 0));
	}
}

void DiceCup::OnDieLanded()
{
	if(++lying == 2)
		paired.Call();
	if(lying < dice.Size())
		return;
	figure->Play("cheer");
	landed.Call();
}

REFLECT(DiceCup, Component) { FIELDS(paired, landed, dice, figure, mouth); }
}
