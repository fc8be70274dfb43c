#pragma once

#include "engine/scene/Component.h"

namespace NS_SLOTS {
// The hall of the slot machines: the way to the fish tables, all machines beside it, and two frames around them.
class SceneSlotsHall : public Component {
public:
	static constexpr const char *SCENE_SLOTS_HALL = "slots_hall";

	void OnCreate() override;
	void OnStart() override;
	// A button has tried to open a window that does not exist yet.
	void OnPopupMissing();
	void RequestHallData();
	void OnNextDay();
	// With more coins a machine opens at a higher bet, for which the hall shows the jackpots.
	void OnCoinsChanged();

	Ref<Node> topFrame, bottomFrame, effect, entrance, guideImage;

private:
	void RequestMachines();
	// The back key leads to the fish tables.
	void GoBack();
	void PlayMusic();
};
}
