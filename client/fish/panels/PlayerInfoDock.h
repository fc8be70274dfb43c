#pragma once

#include "client/fish/play/TouchEngine.h"
#include "client/fish/table/Players.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEvents.h"

namespace Rivu {
// The profile of another player at the table.
class PlayerInfoPanel : public Component {
public:
	void Set(const PlayerInfo &player);

	Ref<Image> head;
	Ref<LabelBase> vip, name, level, weapon, uid;
};

// A tap on another player opens the profile, from which things can be thrown at that player for coins.
class PlayerInfoDock : public Component {
public:
	void OnStart() override;
	void OnDestroy() override;
	void ShowButtonOf(int seatId);
	void OnPlayerLeave(const PlayerLeft &player);
	void OnEmoteThrown(const EmoteThrown &thrown);
	// `seatOnScreen`: a relative seat, as templates write it.
	void OnBtn(int seatOnScreen);
	void OnBtnDrop(int expressionId);

	// The buttons over the seats, one for each relative seat.
	SharedList<Ref<Node>> btns;
	Ref<PlayerInfoPanel> panel;

private:
	void Close();

	// The relative seat of the player on the panel, none while it is closed.
	std::optional<Position::RelativeSeat> panelSeat;
	Obj<TouchListener> listener;
};
}
