#pragma once

#include "Players.h"
#include "TouchEngine.h"

namespace Rivu {
// Who somebody at the table is.
class PlayerInfoPanel : public Component {
public:
	void Set(const PlayerInfo &player);

	Ref<Image> head;
	Ref<Lettering> vip, name, level, weapon, uid;
};

// The other players can be touched: that shows who they are, and lets things fly at them, which costs coins.
class PlayerInfoDock : public Component {
public:
	void OnStart() override;
	void OnDestroy() override;
	void OnPlayerEnter(Args args);
	void OnPlayerLeave(Args args);
	void OnTableSmile(Args args);
	void OnBtn(int place);
	void OnBtnDrop(int expressionId);

	// One for each place on the screen.
	List<Ref<Node>> btns;
	Ref<PlayerInfoPanel> panel;

private:
	bool OnTouch(Vec2);
	void Close();

	// The place on the screen of whom the panel shows, 0 for nobody.
	int panelSeat = 0;
	Obj<TouchListener> listener;
};
}
