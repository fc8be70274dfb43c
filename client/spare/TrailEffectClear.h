#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Clears a hidden trail, so that no line connects its old and its new place.
class TrailEffectClear : public Component {
public:
	void OnCreate() override;
	void OnEnable() override { Clear(); }
	void OnDisable() override { Clear(); }

private:
	void Clear();

	Ref<Trail> _trailRender;
};
}
