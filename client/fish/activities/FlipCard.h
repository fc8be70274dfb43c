// Effects of cards, for the magic box and for Lua pages.
#pragma once

#include "engine/anim/Tween.h"
#include "engine/scene/Component.h"

namespace Rivu {
// A card that flips over and shows its other face half-way.
class FlipCard : public Component {
public:
	void FlipToBack();
	void FlipToFront();
	// Turns the card once around.
	void Circle();
	// Ends a turn: the card stays as it is.
	void Kill();
	// A card that is hidden in the middle of a turn lies flat when it comes back.
	void OnDisable() override;

	// The node that turns.
	Ref<Node> bg;
	// The front face of the card.
	Ref<Node> fg;

private:
	void Turn(float degrees, void (FlipCard::*onDone)());
	void Hide() { fg->SetActive(false); }
	void Show() { fg->SetActive(true); }
	void RequestSorting();

	TweenSequence seq;
};

// Sparks that are played on demand.
class LuckyCardParticle : public Component {
public:
	void Show();

	Ref<ParticleSystem> particle;
};
}
