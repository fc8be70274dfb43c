/*
 * Turns a card by queuing tweens on one sequence and swapping the front face while the card stands
 * edge-on. Each flip first drops the sequence in progress, then queues its turns, each with the
 * step that follows it.
 */
#include "FlipCard.h"

#include "client/View.h"
#include "client/rendering/SortingNode.h"
#include "engine/anim/ParticleSystem.h"

namespace Rivu {
void FlipCard::FlipToBack()
{
	Kill();
	Turn(90, &FlipCard::Hide);
	Turn(0, &FlipCard::RequestSorting);
}

void FlipCard::FlipToFront()
{
	Kill();
	Turn(90, &FlipCard::Show);
	Turn(0, &FlipCard::RequestSorting);
}

void FlipCard::Circle()
{
	Kill();
	// At 90 degrees the card is seen edge-on, so its front goes away unnoticed; it comes back at
	// -90, half a turn later.
	Turn(90, &FlipCard::Hide);
	Turn(-90, &FlipCard::Show);
	Turn(0, &FlipCard::RequestSorting);
}

void FlipCard::Kill()
{
	seq.Kill();
	// The next flip must queue onto a new sequence, not onto the killed one.
	seq = {};
}

void FlipCard::OnDisable()
{
	Kill();
	bg->localEuler = {};
}

void FlipCard::Turn(float degrees, void (FlipCard::*onDone)())
{
	constexpr float TURN_SECONDS = 0.5f;
	seq.Append(Tween::Rotate(bg, {0, degrees, 0}, TURN_SECONDS)->ShortestWay()).Call({this, onDone});
}

// The child in front is another one after the flip, so the children are sorted again.
void FlipCard::RequestSorting() { SortingNodeManager::RequestSorting(); }

void LuckyCardParticle::Show()
{
	if(node->IsActive())
		particle->Play();
	else
		node->SetActive(true);
}

REFLECT(FlipCard, Component)
{
	FIELDS(bg, fg);
	METHODS(FlipToBack, FlipToFront, Circle, Kill);
}

REFLECT(LuckyCardParticle, Component)
{
	FIELDS(particle);
	METHODS(Show);
}
}
