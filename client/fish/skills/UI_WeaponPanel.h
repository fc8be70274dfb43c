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

	Ref<Node> root, hand, count;
	Ref<Image> icon;
	Ref<LabelBase> numText;

private:
	void ChooseWeapon();
	int64_t TotalCount() const;
	// Whether there are weapons that the player has not looked at.
	bool HasUnseenWeapons() const;
	void MarkSeen();
	void ShowWeapon();
	void SetOpen(bool isOpen);
	// Points to the panel until the player has opened it once, later only for a moment after new weapons.
	void ShowHand();

	// When the panel was opened; none while it is closed.
	std::optional<double> openedAt;
	// How many of each weapon the player has, by item id.
	std::map<int, int64_t> weaponCounts;
	// The weapon on the button, 0 while the player has none.
	int shownWeapon = 0;
	// How long the hand has pointed to the panel in the player's sight.
	float pointedSeconds = 0;
	Obj<TouchListener> listener;
};
}
