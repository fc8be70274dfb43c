#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Covers the place of a closed card for a moment: a late tap there fires no shot.
class LateTapGuard : public Component {
public:
	void Begin();

private:
	void End() { node->SetActive(false); }
};
}
