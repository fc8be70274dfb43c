/*
 * Runs the chip lottery: the player sets a stake, the server draws, and a light runs over the
 * prizes to the one drawn. OnBtnLottery checks the conditions and starts Draw, which sends the
 * request. The answer arrives as an event, and OnReward starts the light. When it stops,
 * OnLightStop plays an effect at the prize, and ShowReward then hands over the rewards and frees
 * the window. Two flags block other input meanwhile: drawing until the answer, isRunning from
 * there to the end.
 */
#include "SlotsChipLottery.h"

#include "Dock.h"
#include "GameReward.h"
#include "HandlerPlayerProperty.h"
#include "Items.h"
#include "LobbyPopGifts.h"
#include "Me.h"
#include "MessageBox.h"
#include "MessageTip.h"
#include "Numbers.h"
#include "Random.h"
#include "SlotsAudio.h"
#include "SlotsMsgFactory.h"
#include "View.h"
#include "WebPictures.h"

using namespace std;

namespace NS_SLOTS {
using Model = SlotsChipLotteryModel;

namespace {
	// Above this level OnBtnLottery no longer advises a higher VIP level for more draws, but just
	// says that today's are used up.
	constexpr int SECOND_HIGHEST_VIP = 8;

	Text Picture(int32_t itemId)
	{
		Obj<Config::Item> item = Config::GetItem(itemId);
		return item ? item->icon : "";
	}
}

void SlotsChipLotteryItem::SetItemInfo(const ChipLotteryItem &prize)
{
	img->sprite = Asset::LoadSprite("atlas_icon", Picture(prize.itemId));
	text_count->text = "x" + to_string(prize.itemCount);
	pointerUp->DescribeItem(prize.itemId);
}

void SlotsChipLotteryStar::SetLuckyStarInfo(const LuckyStar &star)
{
	int32_t item = Config::GetItemId(star.itemName);
	starName->ShowPlain(star.userName);
	vip->text = "VIP " + to_string(star.vipLevel);
	rewardIcon->sprite = Asset::LoadSprite("atlas_icon", Picture(item));
	rewardCount->text = "x" + to_string(star.itemCount);
	WebPictures::ShowPlayer(star.userName, star.headUrl, head);
}

// A mask covers a cell that is not lit, so with all masks off no cell is dimmed. The light is
// stopped first, so it cannot set the masks again.
void SlotsChipLotteryFlash::Reset()
{
	Stop();
	flashList.clear();
	for(Ref<Node> mask : itemMasks)
		mask->SetActive(false);
}

void SlotsChipLotteryFlash::Run(int target)
{
	constexpr int ROUNDS = 3;
	Reset();
	// Delay and Light both measure from steps and end_step, so these are set before the light
	// starts.
	end_step = Random::Range(2, 6);
	// Three full rounds, then on to the target. The 1 is there because steps count from 0: with 18
	// cells and target 5 there are 60 steps, and the last, 59, falls on cell 5 of the fourth
	// round.
	steps = Cells() * ROUNDS + target + 1;
	Start(0, steps);
}

// Gives the seconds per step: a short start, a fast run, nine steps that slow down, and end_step
// very slow ones. With an end_step of 3, 12 or more steps left take 0.03 s, 11 left take 0.06 s, 3
// left take 0.3 s, 2 left take 0.36 s and the last takes 0.48 s.
float SlotsChipLotteryFlash::Delay(int step)
{
	constexpr int START_STEPS = 4, SLOW_STEPS = 9;
	int left = steps - 1 - step;
	if(step < START_STEPS)
		return 0.05f;
	if(left >= SLOW_STEPS + end_step)
		return 0.03f;
	if(left >= end_step)
		return 0.03f * float(SLOW_STEPS + end_step - left + 1);
	return 0.3f + 0.06f * float(end_step - left);
}

void SlotsChipLotteryFlash::Light(int cell, int step, bool isLast)
{
	int left = steps - 1 - step;
	// The trail shortens at the same points where Delay slows down: four cells while fast, two
	// while slowing, one at the end. The 9 is SLOW_STEPS in Delay, and both must change together.
	size_t lit = left < end_step ? 1 : left < 9 + end_step ? 2 : 4;
	flashList.push_back(cell);
	// A loop, because the trail can shrink by more than one cell at once: going from four to two,
	// five entries lose three.
	while(flashList.size() > lit)
		flashList.pop_front();
	for(int i = 0; i < itemMasks.Size(); ++i)
		itemMasks.At(i)->SetActive(ranges::find(flashList, i) == flashList.end());
	SlotsAudio::PlayEffect("chip_lottery_flash");
	if(isLast)
		onStop.Call();
}

void SlotsChipLottery::OnStart()
{
	flashScript->onStop.Add({this, &SlotsChipLottery::OnLightStop});
	flashScript->Reset();
	for(Ref<SlotsChipLotteryStar> star : luckyStars)
		star->node->SetActive(false);
	// The event comes when the stake changes, so the present stake is shown here by hand.
	OnBet({});
	SendRequest();
}

void SlotsChipLottery::SendRequest() { SlotsMsgFactory::RequestChipLotteryInfo(Model::betChip); }

void SlotsChipLottery::OnInfo(Args)
{
	// Either list may be the longer one: surplus prizes are not shown, and surplus cells keep what
	// they had. Surplus stars are hidden below.
	for(int i = 0; i < lotteryItems.Size(); ++i)
		if(size_t(i) < Model::lotteryItems.size())
			lotteryItems.At(i)->SetItemInfo(Model::lotteryItems[size_t(i)]);
	for(int i = 0; i < luckyStars.Size(); ++i) {
		bool isThere = size_t(i) < Model::luckyStars.size();
		luckyStars.At(i)->node->SetActive(isThere);
		if(isThere)
			luckyStars.At(i)->SetLuckyStarInfo(Model::luckyStars[size_t(i)]);
	}
	// The remaining draws never show as negative: 5 used of 3 allowed gives 0.
	tips->text = Me::vipLevel < Model::vip_limit
		? Texts::Format(Config::Str("VIP{0}及以上可进行抽奖"), {Model::vip_limit})
		: Texts::Format(Config::Str("VIP{0} 每日可领取 {1}/{2}"),
			  {Me::vipLevel, max(Model::lotteryCountLimit - Model::lotteryCount, 0), Model::lotteryCountLimit});
	Tint();
}

void SlotsChipLottery::OnBet(Args) { betNumber->text = Numbers::Format(Model::betChip); }

void SlotsChipLottery::OnBtnAdd()
{
	// The stake must stay as it is from the request until the reward has been shown.
	if(isRunning || drawing.IsPending())
		return;
	Model::SetBetPowerUp();
	// The info is requested for a particular stake, so a new stake needs a new request.
	SendRequest();
}

void SlotsChipLottery::OnBtnSub()
{
	if(isRunning || drawing.IsPending())
		return;
	Model::SetBetPowerDown();
	SendRequest();
}

void SlotsChipLottery::OpenStore() { LobbyPopGifts::Open(ShopType::CHIP); }

void SlotsChipLottery::OnBtnLottery()
{
	auto explain = [&](const Text &why) { MessageBox::Ask(why, "string_qianwangshangcheng", {this, [] { OpenStore(); }}); };
	// Until the prizes have arrived, a press does nothing.
	if(isRunning || drawing.IsPending() || Model::lotteryItems.empty())
		return;
	if(Me::vipLevel < Model::vip_limit)
		return explain(Texts::Format(Config::Str("VIP{0}及以上可进行抽奖"), {Model::vip_limit}));
	if(Model::lotteryCount >= Model::lotteryCountLimit)
		return explain(Config::Str(Me::vipLevel > SECOND_HIGHEST_VIP ? "今日次数抽取完毕" : "提升VIP等级可增加每日抽奖次数"));
	// Checked last, after level and daily count. Here the store opens at once, while the other two
	// reasons first ask in a box.
	if(Me::gold < Model::betChip) {
		OpenStore();
		return MessageTip::ShowText("string_fail_goldnotenough");
	}
	Run(&SlotsChipLottery::Draw);
}

// If the draw fails, the stake returns to the displayed wallet.
Routine SlotsChipLottery::Draw()
{
	HandlerPlayerProperty::PlayFor(flashScript->node, Model::betChip);
	drawing.Send([] { SlotsMsgFactory::DoChipLottery(Model::betChip); });
	co_await Until([this] { return !drawing.IsPending(); });
	// OnReward sets isRunning, so if it is still false once the answer is no longer pending, no
	// draw has begun and the stake is released here. Otherwise ShowReward releases it after the
	// light.
	if(!isRunning)
		HandlerPlayerProperty::Release(flashScript->node);
}

// The button looks disabled to players who may not draw, but a tap tells why.
void SlotsChipLottery::Tint()
{
	bool mayDraw = Me::vipLevel >= Model::vip_limit && Model::lotteryCount < Model::lotteryCountLimit;
	lotteryBtn->interactable = !isRunning;
	lotteryBtn->node->Get<CanvasGroup>()->alpha = !isRunning && mayDraw ? 1 : 0.5f;
}

void SlotsChipLottery::OnReward(Args)
{
	isRunning = true;
	Tint();
	GameReward::ShowAfter(node, Model::rewards);
	// An index outside the cells is moved to the nearest one. The inner max keeps the upper bound
	// at 0 or more, as clamp requires, even without cells.
	flashScript->Run(clamp(Model::rewardItem.idx, 0, max(lotteryItems.Size() - 1, 0)));
}

// The effect depends on the value of the prize.
void SlotsChipLottery::OnLightStop()
{
	// The keys are cell indices, not items, so the table fits only as long as the dear prizes lie
	// in these cells. A cell that is not listed gets "chip_lottery_eff01".
	static const map<int, const char *> DEAR{{0, "chip_lottery_eff04"}, {10, "chip_lottery_eff03"}, {3, "chip_lottery_eff02"},
		{7, "chip_lottery_eff02"}, {13, "chip_lottery_eff02"}, {17, "chip_lottery_eff02"}};
	int cell = clamp(Model::rewardItem.idx, 0, lotteryItems.Size() - 1);
	auto dear = DEAR.find(cell);
	shine->SetWorldPos(lotteryItems.At(cell)->node->WorldPos());
	effect = Asset::LoadPrefab(shine, "slots_chip_lottery", dear == DEAR.end() ? "chip_lottery_eff01" : dear->second);
	SlotsAudio::PlayEffect("reward_firework");
	CallIn(&SlotsChipLottery::ShowReward, 1.2f);
}

void SlotsChipLottery::ShowReward()
{
	GameReward::ShowReward(Model::rewards);
	Destroy(effect);
	flashScript->Reset();
	// Must come before Tint, which reads it to enable the button. The request at the end brings
	// the count of draws up to date.
	isRunning = false;
	HandlerPlayerProperty::Release(flashScript->node);
	Tint();
	SendRequest();
}

// The draw's button in the hall, while the server has the draw open.
class DockSlotsChipLottery : public Dock {
public:
	DockSlotsChipLottery() : Dock("slots_hall_ui", "btnChipLottery", Left, 1) {}
	// The game data may have arrived before the button exists, so its visibility is set once
	// without waiting for the event.
	void OnStart() override { OnGameData({}); }
	void OnGameData(Args) { SetVisible(Model::open_flag == 1); }
};
DOCK(DockSlotsChipLottery, "slots_hall") { ON_EVENT("evt_get_hall_gamedata_sucess", OnGameData); }

REFLECT(SlotsChipLotteryBtn, PopupButton) {}
REFLECT(SlotsChipLotteryItem, Component) { FIELDS(img, text_count, pointerUp); }
REFLECT(SlotsChipLotteryStar, Component) { FIELDS(head, rewardIcon, starName, vip, rewardCount); }
REFLECT(SlotsChipLotteryFlash, RunningLight) { FIELDS(itemMasks); }

REFLECT(SlotsChipLottery, WindowBase)
{
	FIELDS(lotteryItems, luckyStars, tips, betNumber, lotteryBtn, flashScript, shine);
	METHODS(OnBtnAdd, OnBtnSub, OnBtnLottery);
	ON_EVENT("evt_chiplottery_bet_changed", OnBet);
	ON_EVENT("evt_chiplottery_get_info", OnInfo);
	ON_EVENT("evt_chiplottery_get_reward", OnReward);
	ON_EVENT("evt_vip_info_change", OnVip);
}
}
