/*
 * Lets the player choose an amount within limits and sends the order to buy, sell or give. Each
 * SetData closes the window for an unknown item, otherwise it passes the limits to SetItem, and
 * every change of the amount ends in the dialog's own ShowCount. Buying and selling close the
 * window at once, so the result of a purchase is told from the order kept in lastOrder. Giving
 * first needs the receiver confirmed, and its window stays open until the gift has succeeded.
 */
#include "BagDialogs.h"

#include "CollectionSender.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/models/Bag.h"
#include "client/net/CommonSender.h"
#include "client/player/Me.h"
#include "client/store/SlotsStore.h"
#include "client/tables/ItemPicture.h"
#include "client/tables/Items.h"
#include "client/ui/questions/MessageBox.h"
#include "client/wallet/GainLedger.h"
#include "engine/ui/InputField.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float HOLD_STEP_SECONDS = 0.2f;
	// Half the int range, so that adding a step to the count cannot overflow.
	constexpr int MAX_AMOUNT = INT32_MAX / 2;

	// 0 if the text is not a number.
	int64_t NumberIn(Ref<InputField> field)
	{
		int64_t number = 0;
		ReadValue(Json(field->GetText()), number);
		return number;
	}

	// The values are the server's result codes, counted from 0, so the order must stay.
	enum PurchaseResult { BOUGHT, NO_DIAMONDS, VIP_TOO_LOW, NO_SUCH_ITEM, NOT_FOR_SALE, EVENT_OVER, LIMIT_REACHED, GUILD_ONLY };

	const char *RefusalText(int result)
	{
		switch(result) {
			case VIP_TOO_LOW: return "string_tishengvipdengjihou";
			case NO_SUCH_ITEM: return "string_daojubucunzai";
			case NOT_FOR_SALE: return "string_feimaipin";
			case EVENT_OVER: return "string_huodongyiguoqi";
			case LIMIT_REACHED: return "string_xiangou3ge";
			case GUILD_ONLY: return "string_jiarugonghuicainengmai";
			default: return "string_qitacuowu";
		}
	}
}

void AmountDialog::OnBtnAdd() { SetCount(count < maxCount ? count + 1 : minCount); }
void AmountDialog::OnBtnSub() { SetCount(count > minCount ? count - 1 : maxCount); }
void AmountDialog::OnBtnAddPress() { CallNowAndEvery(&AmountDialog::AddWhileHeld, HOLD_STEP_SECONDS); }
void AmountDialog::OnBtnSubPress() { CallNowAndEvery(&AmountDialog::SubtractWhileHeld, HOLD_STEP_SECONDS); }

void AmountDialog::OnBtnPressUp()
{
	Cancel(&AmountDialog::AddWhileHeld);
	Cancel(&AmountDialog::SubtractWhileHeld);
	// The next press begins with single steps again.
	step = 0;
}

void AmountDialog::SetItem(int id, int minimum, int maximum, int initial)
{
	// Set before SetCount, since ShowCount looks up the price by this id.
	itemId = id;
	itemName->text = Config::Str(Config::items.Get(itemId, &Config::Item::itemName));
	icon->sprite = ItemPicture::Owned(itemId);
	minCount = minimum;
	// clamp requires that the upper limit is not below the lower one.
	maxCount = max(maximum, minimum);
	SetCount(initial);
}

void AmountDialog::SetCount(int value)
{
	count = clamp(value, minCount, maxCount);
	ShowCount();
}

// A held button goes on past its limit, so that a finger that has come too far need not lift: plus starts over at the lowest amount.
void AmountDialog::AddWhileHeld()
{
	++step;
	// Each call adds one more than the last. With limits 1 and 10, a hold from 1 shows 2, 4, 7;
	// then 7 + 4 passes the limit, and it starts over at 1 with single steps.
	const bool isOver = count + step >= maxCount;
	SetCount(isOver ? minCount : count + step);
	if(isOver)
		step = 0;
}

// Minus starts over at the highest amount, and takes the first one from it at once.
void AmountDialog::SubtractWhileHeld()
{
	++step;
	const bool isOver = count - step <= minCount;
	// With limits 1 and 10, a hold from 10 shows 9, 7, 4, then 9 again. Step 1 counts as taken, so
	// 7 follows as before. If both limits are equal, the clamp in SetCount catches maxCount - 1.
	SetCount(isOver ? maxCount - 1 : count - step);
	if(isOver)
		step = 1;
}

void BagBuyItem::SetData(int id)
{
	Obj<Config::Item> info = Config::GetItem(id);
	if(!info)
		return CloseWindow();
	const int64_t affordable = info->price > 0 ? Me::diamond() / info->price : 0;
	const int64_t freeSpace = info->maxNumber - Bag::Count(id);
	// With 250 diamonds, a price of 100 and room for 5, the maximum is 2. It is at least 1, even
	// if the player can afford none; the server's answer then decides. The limit is applied in 64
	// bits, before the cast to int.
	SetItem(id, 1, int(clamp<int64_t>(min(affordable, freeSpace), 1, MAX_AMOUNT)), 1);
}

void BagBuyItem::OnBtnOK()
{
	lastOrder = Order{.itemId = itemId, .count = count};
	NetSender::BagBuyItem(count, Config::GetServeId(itemId));
	CloseWindow();
}

void BagBuyItem::ShowResult(int result)
{
	if(result == NO_DIAMONDS)
		return NS_SLOTS::SlotsStore::AskForDiamonds();
	if(result != BOUGHT)
		return MessageBox::ShowText(RefusalText(result));
	const Order bought = lastOrder;
	// The message below names the gain itself, so the ledger counts it as seen.
	GainLedger::MarkSeen(bought.itemId, bought.count);
	MessageBox::ShowText(Config::Str("string_goumaichenggong") + "\n" + Config::ItemName(bought.itemId) + " x" + to_string(bought.count),
		{.itemId = bought.itemId, .count = bought.count});
}

void BagBuyItem::ShowCount()
{
	buyNum->text = to_string(count);
	// Widened before multiplying: 100000 pieces at 50000 make 5 billion, too much for an int.
	diamondNum->text = Numbers::Format(int64_t(count) * Config::items.Get(itemId, &Config::Item::price));
}

void BagSellItem::SetData(int id)
{
	Obj<Config::Item> info = Config::GetItem(id);
	if(!info)
		return CloseWindow();
	sellObject->SetActive(!ItemId::IsCrystal(id) && id != ItemId::CRYSTAL_RAW);
	const auto owned = int(clamp<int64_t>(Bag::Count(id), 1, MAX_AMOUNT));
	// Selling starts with everything the player owns, unlike buying, which starts with one.
	SetItem(id, 1, owned, owned);
}

void BagSellItem::OnBtnOK()
{
	NetSender::BagItemRecycle(count, Config::GetServeId(itemId));
	CloseWindow();
}

void BagSellItem::ShowCount()
{
	sellNum->text = to_string(count);
	chipNum->text = Numbers::Format(int64_t(count) * Config::items.Get(itemId, &Config::Item::value));
}

void BagSendItem::SetData(int id)
{
	Obj<Config::Item> info = Config::GetItem(id);
	if(!info)
		return CloseWindow();
	const int minimum = max(info->trade_limit, 1);
	textMinSend->text = to_string(minimum);
	SetItem(id, minimum, int(min<int64_t>(Bag::Count(id), MAX_AMOUNT)), minimum);
	ShowReceiver(UNCHECKED);
}

// The server has to confirm the receiver first. The request waits until typing pauses.
void BagSendItem::OnUserIdTextChanged()
{
	constexpr float TYPING_PAUSE_SECONDS = 0.8f;
	// Each change of the id hides the confirm button again, so that an earlier confirmation does
	// not count for another receiver.
	ShowReceiver(UNCHECKED);
	CallOnceIn(&BagSendItem::OnUserIdEntered, TYPING_PAUSE_SECONDS);
}

void BagSendItem::OnUserIdEntered()
{
	// This can also be called directly. The delayed call is dropped then, or the same id would be
	// requested twice.
	Cancel(&BagSendItem::OnUserIdEntered);
	const int64_t toUserId = NumberIn(userId);
	// For the player's own id nothing is asked, so the confirm button stays hidden.
	if(toUserId > 0 && toUserId != Me::userId())
		NetSender::BagVerifyUserId(toUserId);
}

void BagSendItem::OnValueChanged()
{
	// Limited in 64 bits before the cast, so a typed 5000000000 becomes maxCount. ShowCount then
	// writes the corrected number back into the field.
	count = int(clamp<int64_t>(NumberIn(itemNum), minCount, maxCount));
	ShowCount();
}

void BagSendItem::OnBtnOK()
{
	const int64_t toUserId = NumberIn(userId);
	if(toUserId < 1)
		return MessageBox::ShowText("string_shuruwanjiaID");
	// The window does not close here but on present_call_back, which follows a successful gift.
	NetSender::BagItemGive(count, Config::GetServeId(itemId), toUserId);
}

void BagSendItem::OnVerified(const ReceiverVerified &receiver)
{
	// An answer can arrive after the player has typed on. One for another id is dropped.
	if(receiver.userId != NumberIn(userId))
		return;
	sendName->ShowPlain(receiver.name);
	ShowReceiver(receiver.reason < 1 ? REGISTERED : NOBODY);
}

void BagSendItem::ShowCount() { itemNum->SetText(to_string(count)); }

void BagSendItem::ShowReceiver(Receiver receiver)
{
	const bool isRegistered = receiver == REGISTERED;
	nobody->SetActive(receiver == NOBODY);
	nameTip->SetActive(isRegistered);
	sendName->node->SetActive(isRegistered);
	btnConfirm->SetActive(isRegistered);
}

REFLECT(AmountDialog, WindowBase)
{
	FIELDS(icon, itemName);
	METHODS(OnBtnAdd, OnBtnSub, OnBtnAddPress, OnBtnSubPress, OnBtnPressUp);
}

REFLECT(BagBuyItem, AmountDialog)
{
	FIELDS(diamondNum, buyNum);
	METHODS(OnBtnOK);
}

REFLECT(BagSellItem, AmountDialog)
{
	FIELDS(chipNum, sellNum, sellObject);
	METHODS(OnBtnOK);
}

REFLECT(BagSendItem, AmountDialog)
{
	FIELDS(sendName, textMinSend, nameTip, nobody, btnConfirm, userId, itemNum);
	METHODS(OnUserIdTextChanged, OnUserIdEntered, OnValueChanged, OnBtnOK);
	HEARS(ReceiverVerified, OnVerified);
	ON_EVENT("present_call_back", CloseWindow);
}
}
