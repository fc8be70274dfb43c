/*
 * Moves a trail effect from a given place to the counter, then shows a landing effect, runs the
 * callback and, half a second later, hides both and triggers "evt_add_spin_end".
 */
#include "ExtraSpinFlight.h"

#include "client/View.h"
#include "engine/anim/Tween.h"

namespace NS_SLOTS {
void ExtraSpinFlight::FlyFrom(Vec3 from, Callback<void()> onArrival)
{
	constexpr float FLIGHT_SECONDS = 0.25f;
	arrival = std::move(onArrival);
	if(!trail)
		trail = Asset::LoadPrefab(node, "viro_effect", "+1spin_trail");
	if(!landing)
		landing = Asset::LoadPrefab(node, "viro_effect", "+1spin_end");
	// The spin has to count even without its effects, so the arrival runs at once and the closing
	// event still follows.
	if(!trail || !landing)
		return Arrive();

	landing->SetActive(false);
	trail->SetActive(true);
	const Vec3 counter = landing->localPos;
	trail->localPos = {from.x, from.y, counter.z};
	Tween::Move(trail, counter, FLIGHT_SECONDS)->OnDone({this, &ExtraSpinFlight::Arrive});
}

void ExtraSpinFlight::Arrive()
{
	constexpr float SHOWN_SECONDS = 0.5f;
	if(landing)
		landing->SetActive(true);
	arrival();
	CallIn(&ExtraSpinFlight::End, SHOWN_SECONDS);
}

void ExtraSpinFlight::End()
{
	for(Ref<Node> effect : {trail, landing}) {
		if(effect)
			effect->SetActive(false);
	}
	EventCenter::Trigger("evt_add_spin_end");
}

REFLECT(ExtraSpinFlight, Component) {}
}
