#pragma once

#include "client/core/PerPlayer.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// The equipment window, in the lobby and at tables: forge, skins, wings.
class Equipment : public WindowBase {
public:
	void ShowView();
	void OnBtnForge();
	void OnBtnChangeGun() { OpenSkins(); }
	void OnBtnWing() { OpenWings(); }
	void OnBtnClose();
	void ShowDiamonds();
	// Whether the forge is open.
	bool isForgePage() const { return forge && forge->IsActive(); }

	enum Page { FORGE_PAGE, WING_PAGE };
	// Requests the player's skins; the answer opens the window at that page. A locked forge gives way to the skins.
	static void OpenAt(Page page);

	// A script wants that page next, or no longer does.
	static void SetWanted(Page page, bool isWanted);

	// The page that the next window opens with; the skins if there is none. Scripts set it as `showForge` and `showTap`.
	static inline PerPlayer<std::optional<Page>, Equipment> wantedPage;

	// Each tab has an "on" and an "off" child.
	Ref<Node> btnForge, btnChangeGun, btnWing;
	Ref<LabelBase> textDiamond;

private:
	void OpenForge();
	void OpenSkins();
	void OpenWings();
	void Open(Ref<Node> &page, const char *name, Ref<Node> tab);

	// Loaded when first opened.
	Ref<Node> forge, changeGun, wing;
};
}
