// Dialogs that choose an amount to buy, sell or give away.
#pragma once

#include "client/core/PerPlayer.h"
#include "client/core/Raise.h"
#include "client/ui/windows/Popup.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// Plus and minus wrap around at the limits; held down, they count faster and faster.
class AmountDialog : public WindowBase {
public:
	template <class T> static void Open(const char *name, int itemId)
	{
		if(Ref<T> window = Popup::Show<T>("slots_bag", name))
			window->SetData(itemId);
	}

	void OnBtnAdd();
	void OnBtnSub();
	void OnBtnAddPress();
	void OnBtnSubPress();
	void OnBtnPressUp();

	Ref<Image> icon;
	Ref<LabelBase> itemName;

protected:
	void SetItem(int id, int minimum, int maximum, int initial);
	virtual void ShowCount() {}

	int itemId = 0;
	int minCount = 1, maxCount = 1, count = 1;

private:
	void SetCount(int value);
	void AddWhileHeld();
	void SubtractWhileHeld();

	// The amount that the next step adds. It grows while a button is held.
	int step = 0;
};

// Buys an item for diamonds.
class BagBuyItem : public AmountDialog {
public:
	void SetData(int id);
	void OnBtnOK();

	// Tells what the server has answered to the last order.
	static void ShowResult(int result);

	Ref<LabelBase> diamondNum, buyNum;

private:
	struct Order {
		int itemId = 0, count = 0;
	};

	void ShowCount() override;

	static inline PerPlayer<Order> lastOrder;
};

// Sells an item for coins.
class BagSellItem : public AmountDialog {
public:
	void SetData(int id);
	void OnBtnOK();

	Ref<LabelBase> chipNum, sellNum;
	// Hidden for crystals, whose price is not shown.
	Ref<Node> sellObject;

private:
	void ShowCount() override;
};

// The player to whom something is to be given.
struct ReceiverVerified {
	static constexpr const char *EVENT = "verify_call_back";
	// 0 for a registered player.
	int reason = 0;
	int64_t userId = 0;
	Text name;
};

// The server has to confirm the receiver before an item can be sent.
class BagSendItem : public AmountDialog {
public:
	void SetData(int id);
	void OnUserIdTextChanged();
	void OnUserIdEntered();
	void OnValueChanged();
	void OnBtnOK();
	void OnVerified(const ReceiverVerified &receiver);

	Ref<LabelBase> sendName, textMinSend;
	Ref<Node> nameTip, nobody, btnConfirm;
	Ref<InputField> userId, itemNum;

private:
	// Whether a player with the entered id exists.
	enum Receiver { UNCHECKED, REGISTERED, NOBODY };

	void ShowCount() override;
	void ShowReceiver(Receiver receiver);
};
}
