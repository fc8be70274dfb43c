#pragma once

#include "Die.h"

namespace Rivu {
// Dice in a cup. It is shaken while the server makes up its mind, then they fall out of it and come to rest on the faces that
// it has thrown.
class DiceCup : public Component {
public:
	void Shake();
	// Not before it has been shaken for a while.
	void Throw(const std::vector<int32_t> &faces);
	// There is no answer: the cup stands as before.
	void Calm();
	void OnDieLanded();
	// As they come to lie.
	const std::vector<int32_t> &Faces() const { return faces; }

	// When two lie still, and when the last one does.
	Callbacks<> paired, landed;
	List<Ref<Die>> dice;
	// Who holds the cup: he can `wait`, `shake`, `pour` and `cheer`. The dice come out of its mouth.
	Ref<Animator> figure;
	Ref<Node> mouth;

private:
	void Rattle();
	void Pour();
	void Fall();

	double since = 0;
	std::vector<int32_t> faces;
	int lying = 0;
};
}
