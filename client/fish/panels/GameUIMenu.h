#pragma once

#include "client/fish/play/TouchEngine.h"

namespace Rivu {
// The menu that slides out at the table's edge. It closes with its button, a touch on the table or a choice: left open behind a window,
// it would lie on the boss of a show.
class GameUIMenu : public Component {
public:
	void OnStart() override;
	void OnDestroy() override;
	void OnBtnShowMenu();
	void OnBtnChangeWeapon();
	void OnBtnFishBook();
	void OnBtnSetting();
	void OnBtnLeave();

	Ref<Node> frame;
	float panelShowX = 98, panelHideX = -290;

private:
	void GoBack();
	void SlideIn();
	void SlideOut();
	void AskToLeave();
	void LeaveTable();

	static constexpr float SLIDE_SECONDS = 0.1f;
	bool isOpen = false;
	Obj<TouchListener> listener;
};
}
