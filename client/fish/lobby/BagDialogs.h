// How many of a thing the player buys, sells or gives away.
#pragma once

#include "PerPlayer.h"
#include "Popup.h"
#include "WindowBase.h"

namespace Rivu {
// Plus and minus go round at the ends; held down they go faster and faster.
class BagAmount : public WindowBase {
public:
	template <class T> static void Open(const char *name, int32_t itemId)
	{
		if(Ref<T> window = Popup::Show<T>("slots_bag", name))
			window->SetData(itemId);
	}

	// The fury skill looks and reads as strong as it is.
	static Text Icon(int32_t itemId);
	static int FuryLevel();

	void OnBtnAdd();
	void OnBtnSub();
	void OnBtnPress();
	void OnBtnSubPress();
	void OnBtnPressUp();

	Ref<Image> icon;
	Ref<Lettering> itemName;

protected:
	void SetItem(int32_t itemId, int32_t least, int32_t most, int32_t first);
	virtual void ShowCount() {}

	int32_t srvItemId = 0, minCount = 1, maxCount = 1, count = 1;

private:
	void Set(int32_t next);
	void HoldAdd();
	void HoldSub();

	int32_t step = 0;
	// The click that ends it counts no more.
	bool wasHeld = false;
};

class BagBuyItem : public BagAmount {
public:
	void SetData(int32_t itemId);
	void OnBtnOK();

	Ref<Lettering> diamondNum, buyNum;
	// What was ordered last, and how many, for when it has come.
	static inline PerPlayer<std::pair<int32_t, int32_t>> ordered;

private:
	void ShowCount() override;
	int32_t buyItemId = 0, buyItemPrice = 0;
};

class BagSellItem : public BagAmount {
public:
	void SetData(int32_t itemId);
	void OnBtnOK();

	Ref<Lettering> chipNum, sellNum;
	// Crystals have no price to be seen.
	Ref<Node> sellObject;

private:
	void ShowCount() override;
	int32_t sellItemPrice = 0;
};

// The server says who the other player is before anything can be given.
class BagSendItem : public BagAmount {
public:
	void SetData(int32_t itemId);
	void OnUserIdTextChanged();
	void OnUserIdEntered();
	void OnValueChanged();
	void OnBtnOK();
	void OnVerified(Args args);
	void OnGiven(Args);

	Ref<Lettering> sendName, textMinSend;
	Ref<Node> nameTip, nobody, btnConfirm;
	Ref<InputField> userId, itemNum;

private:
	void ShowCount() override;
	void ShowReceiver(bool isKnown, bool isUnknown);
	int64_t toUserId = 0;
};
}
