// The hall of the slot machines: the way to the fish tables, all machines beside it, and two frames around them.
#pragma once

#include "Component.h"

namespace NS_SLOTS {
class SceneSlotsHall : public Component {
public:
	static constexpr const char *SCENE_SLOTS_HALL = "slots_hall";

	void OnCreate() override;
	void OnStart() override;
	// What a button opens and nobody has built yet.
	void OnPopupMissing(Args);
	void AskAgain(Args) { AskForNews(); }
	void OnNextDay(Args);
	// Whoever has more opens a machine with a higher bet, and its jackpots are told by that.
	void OnCoins(Args);
	void AskForMachines();
	// The back key leads to the fish tables.
	void GoBack();

	Ref<Node> topFrame, bottomFrame, effect, entrance, guideImage;

private:
	void AskForNews();
	void PlayMusic();
};

// The machines, a cell each, in the server's order.
class SceneSlotsHallSpine : public Component {
public:
	void OnStart() override;
	// On a high screen all is a little larger.
	void OnLayout() override;
	// A new list comes with each login.
	void OnMachines(Args);

	Ref<ScrollView> slotGames;
	Ref<Node> fishEntrance, lineNode;

private:
	// Which ones are to be seen, and whether they can be played.
	Text shown;
};
}
