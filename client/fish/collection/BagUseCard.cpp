/*
 * Sends the phone number from the input field with the card set through SetData, then closes the
 * window.
 */
#include "BagUseCard.h"

#include "CollectionSender.h"
#include "client/View.h"
#include "client/core/InputCheck.h"
#include "client/models/Bag.h"
#include "client/ui/tips/MessageTip.h"
#include "engine/ui/InputField.h"

namespace Rivu {
void BagUseCard::SetData(int itemId)
{
	const BagItemInfo *card = Bag::GetItemInfoById(itemId);
	// The first id of the item's idArray, or 0 when the item is not found or has none.
	cardId = card && card->idArray.Size() ? card->idArray.At(0) : 0;
}

void BagUseCard::OnBtnOK()
{
	if(!InputCheck::CheckPhoneNumberFormat(phoneNum->GetText()))
		return MessageTip::ShowText("请输入正确的电话号码");
	NetSender::BagItemUseCard(int(cardId), phoneNum->GetText());
	CloseWindow();
}

REFLECT(BagUseCard, WindowBase)
{
	FIELDS(phoneNum);
	METHODS(OnBtnOK);
}
}
