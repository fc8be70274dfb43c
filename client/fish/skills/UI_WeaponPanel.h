#pragma once

#include "client/fish/play/TouchEngine.h"

namespace Rivu {
// Lasers and bombs, which unfold from one button beside the other skills. The button shows the weapon won last, or the
// strongest. A touch on the table closes the panel and still fires; the back key and the player's own shows close it, too.
class UI_WeaponPanel : public Component {
public:
	void OnStart() override;
	void OnLateFrame() override;
	void OnDestroy() override;
	void OnClick();
	void ClosePanel();
	void ShowButton();

	// Marks the button while there are weapons that the player has not looked at.
	Ref<Node> dot;
	Ref<Node> root, count;
	Ref<Image> icon;
	Ref<LabelBase> numText;

private:
	void ChooseWeapon();
	int64_t TotalCount() const;
	bool HasUnseenWeapons() const;
	void ShowWeapon();
	void Fold(float scale);
	void SetOpen(bool isOpen);

	// Where the unfolded panel stands, from the button.
	Vec2 place;
	// When the panel was opened; none while it is closed.
	std::optional<double> openedAt;
	// How many of each weapon the player has, by item id.
	std::map<int, int64_t> weaponCounts;
	// The weapon on the button, 0 while the player has none.
	int shownWeapon = 0;
	Obj<TouchListener> listener;
};
}
