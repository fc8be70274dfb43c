// The equipment page for wings.
#pragma once

#include "WeaponBase.h"
#include "client/core/PerPlayer.h"
#include "client/fish/table/TableEvents.h"

namespace Rivu {
// The page with the list of wings, and the selected ones on display.
class WingView : public Component {
public:
	void OnEnable() override;
	void OnDisable() override;
	void OnClickWingItem(int id);
	void OnWingDress(const WingsChanged &changed);
	void OnWingConfig() { FillList(wingId); }
	void OnBtnEquip();
	// Animated wings; nullptr if there is no artwork.
	static Ref<Node> Load(Ref<Node> root, const Text &bundle, const Text &name, float scale);

	Ref<LabelBase> wingName, wingDes, lebTimeText, btnText;
	// Confirms the change of wings, and then floats away.
	Ref<LabelBase> wearTip;
	Ref<Node> battery, wingRoot, desBg;
	Ref<ScrollView> scrollGunChange;
	// The wings on display.
	int wingId = 0;
	// The wings to show when the page opens; 0 for the equipped ones.
	static inline PerPlayer<int, WingView> wingIdToShow = 0;

private:
	// The button's action for the wings on display.
	enum Action { OBTAIN, PUT_ON, TAKE_OFF };
	Action ButtonAction() const;
	const char *ButtonTextKey() const;
	// Puts these wings on display; for 0 the equipped ones, else the first.
	void FillList(int shownWingId);
	void ShowTime();
	void ShowModel(const Text &name, float scale);
	void FloatTip(const Text &text);

	Ref<WeaponBase> weapon;
	Ref<Node> wing;
};

// Wings in the list.
class WingItem : public Component {
public:
	void SetItemData(int itemId);
	void OnClickWingItem(int id);
	void OnBtnItem();

	Ref<Image> _icon;
	Ref<Node> _selectLight, _lock, _equipment;

private:
	int _itemId = 0;
};
}
