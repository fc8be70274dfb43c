#pragma once

#include "Component.h"
#include "Tween.h"

namespace Rivu {
// A card that turns over, for pages in Lua, too. Half-way round it shows its other face.
class FlipCard : public Component {
public:
	void FlipToBack();
	void FlipToFront();
	// Once round.
	void Circle();
	// It stays as it is then.
	void Kill();
	void OnDisable() override { Kill(); }

	// What turns, and the front of it.
	Ref<Node> bg, fg;

private:
	void Turn(float to, void (FlipCard::*then)());
	void Hide() { fg->SetActive(false); }
	void Show() { fg->SetActive(true); }
	void Sort();

	Engine::Sequence seq;
};

// Sparks that fly when somebody says so.
class LuckyCardParticle : public Component {
public:
	void Show();

	Ref<ParticleSystem> particle;
};
}
