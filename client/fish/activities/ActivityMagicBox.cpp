/*
 * Shows the prizes of the box and plays a draw that the server has already decided.
 * MAGIC_BASE_INFO redraws the fields, the button and the text line. A press asks for a draw, and
 * MAGIC_SLOT_RESULT starts RunLight, which ends on the won field and hands over to the reward.
 * While isLightRunning is set, presses and full redraws are skipped; the request sent at the end
 * brings the window up to date.
 */
#include "ActivityMagicBox.h"

#include "ActivitySender.h"
#include "AllMagicData.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/models/Bag.h"
#include "client/net/CommonSender.h"
#include "client/rewards/GameReward.h"
#include "client/store/offers/LobbyPopGifts.h"
#include "client/tables/ItemPicture.h"
#include "client/tables/Items.h"
#include "client/tables/Readable.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Popup.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
namespace {
	// A single relic shows its name; several of them, or one whose `item` is null, show the plain
	// number like other prizes.
	Text CountOf(int id, int64_t count, const Config::Item *item)
	{
		if(id == CurrencyId::COINS || id == CurrencyId::DIAMONDS)
			return Readable::FormatNumber(count);
		// Wings are lent for hours.
		if(ItemId::IsWing(id))
			return Readable::RentalTime(count);
		return count == 1 && ItemId::IsRelic(id) && item ? Config::Str(item->itemName) : to_string(count);
	}
}

void MagicItem::InitMagicItem(const magicRewardItem &prize, bool isWon)
{
	const int id = Config::GetItemId(prize.name);
	Obj<Config::Item> item = Config::GetItem(id);
	img_item->sprite = ItemPicture::Of(id, Heap::SMALL);
	m_countText->text = CountOf(id, prize.count, item.Get());
	_pointer->DescribeItem(id);
	MarkWon(isWon);

	if(!artifact)
		return;
	// The rotating model replaces the flat picture for a relic. Both are set on each call, since
	// the same field may be filled again with another kind of prize.
	img_item->node->SetActive(!ItemId::IsRelic(id));
	artifact->node->SetActive(ItemId::IsRelic(id));
	if(!ItemId::IsRelic(id))
		return;

	artifact->Init(id);
	if(isWon)
		artifact->Rest();
	else
		artifact->AutoSpin();
}

void MagicItem::MarkWon(bool isWon)
{
	mask->SetActive(isWon);
	tick->SetActive(isWon);
}

void MagicItem::ShowEffectFunc() { objEffect->Play("flash"); }

void MagicItem::ShowSplashFunc(bool isFirst)
{
	objEffect->Play("splash");
	// RunLight calls this once per flash; the steps below belong to the first flash only, while
	// the animation restarts with each.
	if(!isFirst)
		return;
	node->ToLast();
	card->Circle();
	sparks->Show();
}

void ActivityMagicBox::GetMagicSlotResultSuccess()
{
	const MagicBoxInfo *box = AllMagicData::OpenBox();
	const MagicDraw &draw = AllMagicData::msgMagicSlotResult();
	// RunLight and ShowSlotResultFunc use the field number unchecked, so a number outside the list
	// has to stop here.
	if(!box || draw.won.IsEmpty() || !HasField(draw.field))
		return MessageTip::ShowText("string_fail_exception");

	InitSlotBtn(*box);
	// The prize is already credited; the wallet shows it after the light has stopped.
	GameReward::ShowAfter(node, draw.won);
	// Ends a light that is still running, so that two never run over the fields at once.
	Stop(&ActivityMagicBox::RunLight);
	Run(&ActivityMagicBox::RunLight, draw.field);
}

void ActivityMagicBox::OnBtnSlot()
{
	if(isLightRunning)
		return;
	const MagicBoxInfo *box = AllMagicData::OpenBox();
	if(!box)
		return MessageTip::ShowText("string_benlunhuodongjieshu2");
	if(box->isRoundEnd)
		return MessageBox::ShowText("string_benlunhuodongjieshu");
	// Without draws, but with hasGotSlotTime set, a press does nothing: the button is grey and the
	// text line counts down.
	if(box->slotTimes > 0)
		NetSender::RequestMagicSlotResult();
	else if(!box->hasGotSlotTime)
		LobbyPopGifts::OpenStore(ShopType::GIFT);
}

void ActivityMagicBox::OnBtnRuleOpen() { Popup::Show("ui_activity_magic_box", "magicbox_rule"); }

void ActivityMagicBox::ShowRemainTime()
{
	const MagicBoxInfo *box = AllMagicData::OpenBox();
	const int64_t seconds = box ? box->dayLeftSeconds : 0;
	txt_frame->text = Texts::Format(Config::Str("string_Xhouchongzhikezaihuodechoujiangjihui"), {Readable::FormatCountdown(seconds)});
	if(seconds > 0)
		return;
	// The repeat ends before the request; otherwise each further second would find 0 again and
	// send another one.
	Cancel(&ActivityMagicBox::ShowRemainTime);
	NetSender::RequestMagicInfo();
}

void ActivityMagicBox::InitMaigc()
{
	// A redraw now could mark the won field before the light gets there. Nothing is lost, since
	// ShowSlotResultFunc asks for the data again.
	if(isLightRunning)
		return;
	if(const MagicBoxInfo *box = AllMagicData::OpenBox()) {
		ShowPrizes(*box);
		InitSlotBtn(*box);
	}
	InitFrameText();
}

void ActivityMagicBox::ShowPrizes(const MagicBoxInfo &info)
{
	for(const rewardItem &prize : AllMagicData::msgMagicRewardList().rewardArr) {
		// With canUsePos {3, 8}, fields 3 and 8 stay open and the others are marked as won. At the
		// end of a round all are marked, whatever canUsePos holds.
		const bool isFree = !info.isRoundEnd && ranges::find(info.canUsePos, prize.pos) != info.canUsePos.end();
		if(HasField(prize.pos))
			Field(prize.pos)->InitMagicItem(prize.reward, !isFree);
	}
}

void ActivityMagicBox::InitSlotBtn(const MagicBoxInfo &info)
{
	// With 0 draws and hasGotSlotTime unset, the button leads to the store and stays lit. With 0
	// draws and hasGotSlotTime set, it shows the draw text in grey. OnBtnSlot tests the same
	// values, so change both together.
	const bool canTopUp = info.slotTimes < 1 && !info.hasGotSlotTime && !info.isRoundEnd;
	slotText->text = Config::Str(canTopUp ? "string_quchongzhi" : "string_choujiang");
	slotBtn->grey = info.isRoundEnd || (info.slotTimes < 1 && !canTopUp);
	slotText->grey = slotBtn->grey;
	img_time->SetActive(info.slotTimes > 0);
	drawsLeft->text = Texts::Format(Config::Str("string_Xci"), {info.slotTimes});
}

void ActivityMagicBox::InitFrameText()
{
	// This runs again with each MAGIC_BASE_INFO, so an earlier countdown has to go before a new
	// one starts or another text is shown.
	Cancel(&ActivityMagicBox::ShowRemainTime);
	const MagicBoxInfo *box = AllMagicData::OpenBox();
	over->SetActive(box && box->isRoundEnd);

	if(!box)
		txt_frame->text = Config::Str("string_benlunhuodongjieshu2");
	else if(box->isRoundEnd)
		txt_frame->text = Config::Str("string_benlunhuodongjieshu");
	else if(box->hasGotSlotTime) {
		ShowRemainTime();
		CallEvery(&ActivityMagicBox::ShowRemainTime, 1);
	}
	else
		txt_frame->text = Config::Str("string_leijichongzhi30huodeyicichoujiangjihui");
}

Routine ActivityMagicBox::RunLight(int wonField)
{
	constexpr int STEPS = 16, FLASHES = 6;
	constexpr float STEP_SECONDS = 0.12f, FLASH_SECONDS = 0.14f;
	isLightRunning = true;
	slotAnim_mask->SetActive(true);

	// With a single field left, the light need not run.
	const int steps = AllMagicData::FreeFieldCount() < 2 ? 0 : STEPS;
	// 16 steps of 0.12 s take 1.92 s, and the 6 flashes of 0.14 s after them 0.84 s. lastSplashId
	// starts at 0, which is no field, so the first pick excludes none.
	for(int step = 0, lastSplashId = 0; step < steps; ++step) {
		lastSplashId = GetRandomID(lastSplashId);
		Audio::PlayEffect("magic_slot_random");
		// GetRandomID gives 0 when no other field is free; the light then falls on the won field,
		// as field 0 does not exist.
		Field(lastSplashId ? lastSplashId : wonField)->ShowEffectFunc();
		co_await Seconds(STEP_SECONDS);
	}

	Audio::PlayEffect("magic_slot_get");
	for(int flash = 0; flash < FLASHES; ++flash) {
		Field(wonField)->ShowSplashFunc(flash == 0);
		co_await Seconds(FLASH_SECONDS);
	}
	// Cleared before the result is shown, so that InitMaigc accepts the answer to the request sent
	// there.
	isLightRunning = false;
	ShowSlotResultFunc(wonField);
}

int ActivityMagicBox::GetRandomID(int lastSplashId) const
{
	// The free fields may change while the light runs.
	const MagicBoxInfo *box = AllMagicData::OpenBox();
	vector<int> others = box ? box->canUsePos : vector<int>();
	// Leaving out the last field makes the light move visibly at each step; numbers without a
	// field are dropped because the caller looks the pick up directly.
	erase_if(others, [&](int pos) { return pos == lastSplashId || !HasField(pos); });
	return Random::Pick(others, 0);
}

void ActivityMagicBox::ShowSlotResultFunc(int wonField)
{
	slotAnim_mask->SetActive(false);
	// Marks the field at once instead of waiting for the answer to the request below.
	Field(wonField)->MarkWon(true);
	GameReward::ShowReward(AllMagicData::msgMagicSlotResult().won);
	NetSender::RequestMagicInfo();
}

REFLECT(MagicItem, Component) { FIELDS(img_item, m_countText, mask, tick, objEffect, _pointer, card, sparks, artifact); }

REFLECT(ActivityMagicBox, WindowBase)
{
	FIELDS(items, slotBtn, slotText, drawsLeft, txt_frame, img_time, slotAnim_mask, over);
	METHODS(OnBtnSlot, OnBtnRuleOpen);
	ON_EVENT("MAGIC_BASE_INFO", InitMaigc);
	ON_EVENT("MAGIC_SLOT_RESULT", GetMagicSlotResultSuccess);
}
}
