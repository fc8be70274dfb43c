/*
 * Wraps a picture in which a bird circles, and looks up the bird and its particle system once, so
 * that later calls can skip what was not found.
 */
#include "CirclingPhoenix.h"

#include "client/View.h"
#include "engine/anim/ParticleSystem.h"

namespace Rivu {
CirclingPhoenix::CirclingPhoenix(Ref<Node> picture) : picture(picture)
{
	if(!picture)
		return;
	bird = picture->Find("bird");
	if(picture->ChildCount())
		comboEffect = picture->Child(0)->FindFirst<ParticleSystem>(WITH_HIDDEN);
}

void CirclingPhoenix::SetSparkRate(float perSecond)
{
	if(comboEffect)
		comboEffect->emissionRate = perSecond;
}

void CirclingPhoenix::RemoveSparks()
{
	if(comboEffect)
		Destroy(comboEffect->node);
}

void CirclingPhoenix::Hide(Absence absence)
{
	if(!bird)
		return;
	auto show = [bird = bird](bool isShown) { return CallFunc(bird.Get(), [=] { bird->SetActive(isShown); }); };
	// Runs on the picture rather than on the bird it hides. A wait of 1 and an absence of 2
	// seconds hide it from second 1 to second 3.
	RunAction(picture, Sequence({DelayTime(absence.waitSeconds), show(false), DelayTime(absence.seconds), show(true)}));
}

void CirclingPhoenix::LandAt(Vec2 place)
{
	constexpr float FLIGHT_SECONDS = 0.7f;
	if(bird)
		RunAction(bird, MoveTo(FLIGHT_SECONDS, place));
}
}
