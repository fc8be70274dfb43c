#pragma once

#include "Component.h"
#include "PerPlayer.h"

namespace Rivu {
// The drawer on the lobby's left edge. The server says what lies in it.
class LobbyMenu : public Component {
public:
	void InitList();
	void ShowMenu(bool show);
	void OnClickButton(int index);

	static inline PerPlayer<std::vector<Text>> menuLists;

	Ref<Node> board;
	Ref<Animator> ani;
	List<Ref<Button>> menus;

private:
	void SetMenu(Ref<Button> button, const Text &name);
	// With all that lies in it, or without.
	float Height() const;

	int menuCount = 0;
	bool isOpen = false;
};

// Opens a talk with those who help; players of a higher VIP level reach others.
void ShowHelp();
}
