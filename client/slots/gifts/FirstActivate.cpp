/*
 * Shows a row of gifts, one for each day, and lets the player claim the one that is ready. Opening
 * the page requests fresh data and at once draws what the model already holds; the info event
 * later draws it again. The button leads to the store before the activation and sends the claim
 * after it. The reward event closes the window and shows the reward, while a listener outside the
 * page requests the data for the next countdown.
 */
#include "FirstActivate.h"

#include "client/View.h"
#include "client/core/Listen.h"
#include "client/net/CommonSender.h"
#include "client/player/Where.h"
#include "client/rewards/GameReward.h"
#include "client/rewards/Gifts.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/store/offers/LobbyPopGifts.h"
#include "client/tables/Items.h"
#include "client/tables/Readable.h"
#include "client/tables/Weapons.h"
#include "client/ui/widgets/ShowAmount.h"

using namespace std;
using namespace Rivu;
using NS_SLOTS::SlotsMsgFactory;

namespace {
// Whether the icon of a gift names a bundle and a template with an animated model.
bool NamesModel(const Text &icon) { return icon.find('/') != Text::npos; }
}

void FirstActivateItem::SetItemContent(const SlotsFirstActivateModel::FirstChargeRewardItem &day)
{
	// A claimed gift shows a plain picture even if it has a model. An icon with a slash names no
	// sprite, so "icon_wing_06" stands in for it below.
	const bool hasModel = NamesModel(day.icon) && day.state != SlotsFirstActivateModel::CLAIMED;
	iconImg->node->SetActive(!hasModel);
	if(wings)
		wings->SetActive(hasModel);
	if(hasModel)
		ShowModel(day.icon);
	else
		iconImg->sprite = Asset::LoadSprite("atlas_icon", NamesModel(day.icon) ? "icon_wing_06" : day.icon);

	const int64_t count = day.item.empty() ? 0 : day.item[0].count;
	// Cleared first, because ShowAmount() is skipped for counts of 0 and 1, and a redraw would
	// otherwise keep the old number.
	numText->text = "";
	if(count > 1)
		ShowAmount(numText, count);

	lockImg->SetActive(day.state == SlotsFirstActivateModel::CLOSED);
	redNotImg->SetActive(day.state == SlotsFirstActivateModel::READY && SlotsFirstActivateModel::IsGiftReady());
	maskImg->SetActive(day.state == SlotsFirstActivateModel::CLAIMED);
	dayTMP->text = Texts::Format(Config::Str("string_day"), {day.index});

	if(day.icon == "icon_crystal") {
		tips->title = Config::Str("string_yijilibao_siseshuijing");
		tips->desc = Config::Str("string_yijilibao_siseshuijingmiaoshu");
	}
	else if(!day.item.empty())
		tips->DescribeItem(Config::GetItemId(day.item[0].name));
}

void FirstActivateItem::ShowModel(const Text &icon)
{
	// An icon "a/b" loads template "b" from bundle "ui_a"; any other number of parts loads
	// nothing. ShowDays() runs again with each info event, so a place that already has a child
	// keeps its model and gets no second one.
	SharedList<Text> parts = Texts::Split(icon, "/");
	if(!wings || wings->ChildCount() || parts.Size() != 2)
		return;
	if(Ref<Node> model = Asset::LoadPrefab(wings, "ui_" + parts.At(0), parts.At(1))) {
		if(Ref<Node> words = model->Find("ui"))
			words->SetActive(false);
	}
}

void FirstActivateMain::OnEnable()
{
	SlotsFirstActivateModel::SetPageOpen(true);
	SlotsMsgFactory::SlotsFirstActivateGetInfo();
	ShowDays();
}

void FirstActivateMain::OnReward(const Rewards &rewards)
{
	CloseWindow();
	GameReward::ShowReward(rewards);
	// A cannon is equipped at once.
	if(Where::IsAtTable()) {
		for(const MsgGiftItem &item : rewards) {
			if(Config::CheckPaotai(item._id))
				NetSender::ChangeWeapon(Config::GetPaotaiId(item._id));
		}
	}
}

void FirstActivateMain::OnActivateBtnClick()
{
	// After the activation a tap counts only while a gift is ready; during the countdown it does
	// nothing.
	if(!SlotsFirstActivateModel::IsActivated()) {
		CloseWindow();
		LobbyPopGifts::OpenStore(ShopType::CHIP);
	}
	else if(SlotsFirstActivateModel::IsGiftReady())
		SlotsMsgFactory::SlotsFirstActivateGetReward();
}

void FirstActivateMain::ShowDays()
{
	const vector<SlotsFirstActivateModel::FirstChargeRewardItem> &days = SlotsFirstActivateModel::gifts().first_rewards_info;
	// The number of places is fixed by the page. With 7 places and 5 days the last two are hidden;
	// days beyond the places are not shown.
	for(int i = 0; i < content.Size(); ++i) {
		content.At(i)->node->SetActive(i < ssize(days));
		if(i < ssize(days))
			content.At(i)->SetItemContent(days[i]);
	}

	// An empty list counts as no gifts left, so before the first answer both the button and the
	// countdown are hidden.
	const bool hasGiftsLeft = ranges::any_of(days, [](const auto &day) { return day.state != SlotsFirstActivateModel::CLAIMED; });
	const bool isWaiting = SlotsFirstActivateModel::IsActivated() && !SlotsFirstActivateModel::IsGiftReady();
	activityBtn->SetActive(hasGiftsLeft && !isWaiting);
	activateTMP->text = Config::Str(SlotsFirstActivateModel::IsActivated() ? "string_lingqu1" : "string_activate_now");
	goLater->SetActive(hasGiftsLeft && isWaiting);
	// This may be a redraw while the countdown still ticks, so the old timer ends here, also when
	// there is nothing left to wait for.
	Cancel(&FirstActivateMain::ShowSecondsLeft);
	if(isWaiting)
		CallNowAndEvery(&FirstActivateMain::ShowSecondsLeft, 1);
}

// Closes the window that contains this page.
void FirstActivateMain::CloseWindow()
{
	if(Ref<WindowBase> window = node->FindAbove<WindowBase>())
		window->CloseWindow();
}

void FirstActivateMain::ShowSecondsLeft()
{
	if(!SlotsFirstActivateModel::IsGiftReady())
		nextTimeTMP->text = Readable::FormatCountdown(SlotsFirstActivateModel::gifts().nextRewardTime);
	else {
		// The timer stops before the request, so that it is sent once and not every second. The
		// info event then runs ShowDays(), which swaps the countdown for the button.
		Cancel(&FirstActivateMain::ShowSecondsLeft);
		SlotsMsgFactory::SlotsFirstActivateGetInfo();
	}
}

GIFT("slots_sdg") { SlotsMsgFactory::SlotsFirstActivateGetReward(); }
// The next gift has a countdown.
LISTEN("evt_slots_first_activate_reward") { SlotsMsgFactory::SlotsFirstActivateGetInfo(); }

REFLECT(FirstActivateItem, Component) { FIELDS(iconImg, lockImg, redNotImg, maskImg, wings, numText, dayTMP, tips); }

REFLECT(FirstActivateMain, Component)
{
	FIELDS(activityBtn, goLater, nextTimeTMP, activateTMP, content);
	METHODS(OnActivateBtnClick);
	ON_EVENT("evt_slots_first_activate_info", ShowDays);
	ON_EVENT("evt_slots_first_activate_reward", OnReward);
}

REFLECT(FirstActivatePanel, WindowBase) {}
