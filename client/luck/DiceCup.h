#pragma once

#include "Die.h"

namespace Rivu {
// Dice in a cup. The cup shakes until the server answers, then the dice fall out and show the faces
// of the answer.
class DiceCup : public Component {
public:
	void Shake();
	// The cup shakes for at least a second first.
	void Throw(const std::vector<int> &thrown);
	// Without an answer the cup returns to its idle state.
	void StopShaking();
	void OnDieLanded();
	// The thrown numbers, in the order in which the dice fall.
	const std::vector<int> &Faces() const { return faces; }

	// Called when two dice lie still, whatever they show.
	Callbacks<> twoLanded;
	// Called when the last one lies still.
	Callbacks<> landed;
	SharedList<Ref<Die>> dice;
	// The figure with the cup, with the states `wait`, `shake`, `pour` and `cheer`. The dice come out of the cup's mouth.
	Ref<Animator> figure;
	Ref<Node> mouth;

private:
	void Rattle();
	void Pour();
	void Fall();

	// In game time.
	double shakeStartTime = 0;
	std::vector<int> faces;
	int landedDice = 0;
};
}
