#pragma once

#include "client/core/PerPlayer.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/slots/messages/SlotsDataParser.h"

namespace NS_SLOTS {
// The piggy bank of both games, a pig or a cat: the server saves coins in it, which the player can buy for coupons.
struct SlotsPiggyBankModel : Shared {
	enum Look : int { PIG, CAT };

	// Reads whether the player has a bank, and its picture.
	static void ReadLook(const Json &bank);
	// Reads the saved coins and their price.
	static void ReadContent(const Json &info);
	// The player has bought the bank: books its coins.
	static void BookPurchase(const Json &result);
	// A full bank saves nothing more until it is bought.
	static bool IsFull() { return isFull; }
	// The content of the last bought bank.
	static const Rivu::Rewards &PaidCoins() { return paidCoins; }

	// Whether the player has a bank.
	static inline PerPlayer<bool, SlotsPiggyBankModel> isShowPiggyBank = false;
	static inline PerPlayer<Look, SlotsPiggyBankModel> isShowType = PIG;
	// The saved coins.
	static inline PerPlayer<int64_t, SlotsPiggyBankModel> coinNum = 0;
	// The price of the saved coins in coupons.
	static inline PerPlayer<int, SlotsPiggyBankModel> price = 0;

private:
	static inline PerPlayer<bool> isFull = false;
	static inline PerPlayer<Rivu::Rewards> paidCoins;
};
}
