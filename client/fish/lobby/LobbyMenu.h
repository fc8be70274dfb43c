#pragma once

#include "client/core/PerPlayer.h"
#include "engine/scene/Component.h"

namespace Rivu {
struct MenuList;

// The drawer on the lobby's left edge. The server decides on its entries.
class LobbyMenu : public Component {
public:
	static void Apply(const MenuList &msg);

	void InitList();
	void ShowMenu(bool show);
	bool IsOpen() const { return isOpen; }
	void OnClickButton(int index);

	// The names of the entries that the server allows.
	static inline PerPlayer<std::vector<Text>, LobbyMenu> menuLists;

	Ref<Node> board;
	Ref<Animator> ani;
	SharedList<Ref<Button>> menus;

private:
	void SetMenu(Ref<Button> button, const Text &name);
	// The drawer's height, open or folded.
	float Height() const;

	// Entries beyond the number of buttons are dropped.
	int menuCount() const { return std::min(int(menuLists.size()), menus.Size()); }

	bool isOpen = false;
};
}
