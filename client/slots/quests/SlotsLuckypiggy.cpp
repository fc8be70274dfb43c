/*
 * Runs the pages on which the player breaks gold and silver pigs with hammers. A tap on a pig
 * sends a request; the answer lies in SlotsMissionModel::piggyReward when
 * "evt_luckypiggy_get_reward" comes. SlotsLuckypiggyReward then lets a hammer fly, and at its blow
 * raises "evt_luckypiggy_hammer_anim", on which the cell that was hit breaks and shows the reward.
 * As the answer is shared, it has to be set before either event.
 */
#include "SlotsLuckypiggy.h"

#include "DateTime.h"
#include "GameReward.h"
#include "MessageTip.h"
#include "Readable.h"
#include "SlotsAudio.h"
#include "SlotsMsgFactory.h"
#include "View.h"

using namespace std;

namespace NS_SLOTS {
using Mission = SlotsMissionModel;

void SlotsLuckypiggyMain::OnEnable()
{
	SlotsMsgFactory::SlotsLuckyPiggyGetInfo();
	ShowPage(page1);
}

// The day of the pigs may have begun or ended.
void SlotsLuckypiggyMain::OnNextDay(Args) { SlotsMsgFactory::SlotsLuckyPiggyGetInfo(); }

void SlotsLuckypiggyMain::ShowPage(Ref<Node> page)
{
	for(Ref<Node> other : {page1, page2, page3})
		other->SetActive(other == page);
}

void SlotsLuckypiggyMain::OnEventUpdateLuckypiggy(Args)
{
	// News of the pigs leads back to the first page, also from the pigs or the rules.
	ShowPage(page1);
	anim->SetInt("state", Mission::smash_day_ttl == -1 ? 1 : 2);
	goldHammerNumber->text = to_string(Mission::GoldHammers()) + " / 7";
	silverHammerNUmber->text = to_string(Mission::SilverHammers()) + " / 7";
	// The event can come again while the page is open, and without this a second timer would run
	// beside the first.
	Cancel(&SlotsLuckypiggyMain::Tick);
	CallEvery(&SlotsLuckypiggyMain::Tick, 0, 1);
}

void SlotsLuckypiggyMain::Tick()
{
	if(Mission::smash_day_ttl != -1) {
		// Rounds up to whole days: exactly one day left gives 1, one unit more gives 2.
		smashTime->text = Texts::Format(Config::Str("string_Xtianhou"),
			{(int64_t(Mission::smash_day_ttl) + DateTime::DAY - 1) / DateTime::DAY});
		return;
	}
	smashTime->text = Readable::FormatCountdown2(Mission::week_ttl);
}

void SlotsLuckypiggyMain::Open(EPiggyType piggy)
{
	SlotsAudio::PlayEffect("ui_click");
	if(Mission::smash_day_ttl > 0)
		return MessageTip::ShowText("string_xingyunriweikaiqi");
	ShowPage(page2);
	page2->Get<SlotsLuckypiggyReward>()->SetPiggy(piggy);
}

void SlotsLuckypiggyMain::OnBtnBack()
{
	ShowPage(page1);
	SlotsMsgFactory::SlotsLuckyPiggyGetInfo();
}

void SlotsLuckypiggyReward::SetPiggy(EPiggyType type)
{
	piggyType = type;
	bool isGold = piggyType == EPiggyType::GoldPiggy;
	goldPiggy->SetActive(isGold);
	silverPiggy->SetActive(!isGold);
	hammerGold->SetActive(isGold);
	hammerSilver->SetActive(!isGold);
	hammerTrial->Get<Image>()->sprite = isGold ? "hammer-gold" : "hammer-silver";
	ShowHammers();
	Ref<Node> pigs = isGold ? goldPiggy : silverPiggy;
	const vector<int32_t> &state = Piggy().state;
	// Pigs beyond the end of the server's list count as whole. With the state {1, 0} and three
	// pigs, the first is broken and the others are not.
	for(int i = 0; i < pigs->ChildCount(); ++i)
		pigs->Child(i)->Get<SlotsLuckypiggyCell>()->SetPigState(i, size_t(i) < state.size() ? state[size_t(i)] : 0);
}

void SlotsLuckypiggyReward::ShowHammers() { hammers->text = to_string(Piggy().hammerCount); }

// A refused blow breaks nothing. Each blow has its own hammer, because the next may come while it flies.
void SlotsLuckypiggyReward::OnGetReward(Args)
{
	constexpr float FLIGHT_SECONDS = 0.7f;
	// A copy, because the next answer may overwrite the shared one while this hammer flies.
	const PiggyRewardInfo blow = Mission::piggyReward;
	Ref<Node> pigs = piggyType == EPiggyType::GoldPiggy ? goldPiggy : silverPiggy;
	// Codes 0 and 1 are both blows that landed. The id counts from 1 and must name an existing
	// pig, as it is used below to pick the child.
	if(blow.code < 0 || blow.code > 1 || blow.rewardId < 1 || blow.rewardId > pigs->ChildCount())
		return MessageTip::ShowText("string_fail_exception");
	GameReward::ShowAfter(node, blow.rewards);
	ShowHammers();
	// Both ends are converted to the space of the hammer's parent, since the new hammer is placed
	// there.
	Vec3 from = hammerTrial->Parent()->ToLocal(hammers->node->WorldPos()),
		 to = hammerTrial->Parent()->ToLocal(pigs->Child(blow.rewardId - 1)->WorldPos()) + Vec3{58, 56, 0}, way = from - to;
	Ref<Node> hammer = Instantiate(hammerTrial, hammerTrial->Parent());
	hammer->localPos = from;
	// The curve's inner points lie at thirds of the way across and are lifted. From (0, 0) to
	// (300, 200), way is (-300, -200), which gives (100, 90) and (200, 160).
	RunAction(hammer,
		GAction::Sequence({GAction::Show(),
			GAction::BezierTo(FLIGHT_SECONDS, from, {from.x - way.x / 3, from.y - way.y / 4 + 40, 0},
				{from.x - way.x * 2 / 3, from.y - way.y / 2 + 60, 0}, to)
				->Ease(EaseType::SineInOut),
			GAction::RotateBy(0.16f, -38), GAction::RotateBy(0.08f, 96), CallFunc(this, [blow] { Strike(blow); }), DelayTime(0.25f),
			GAction::RemoveSelf()}));
}

void SlotsLuckypiggyReward::Strike(const PiggyRewardInfo &blow)
{
	// Puts this hammer's own blow back, as the cells read the shared answer and a later one may
	// stand there by now.
	Mission::piggyReward = blow;
	EventCenter::Trigger("evt_luckypiggy_hammer_anim");
}

void SlotsLuckypiggyCell::SetPigState(int index, int state)
{
	rewardId = index + 1;
	brokenPiggy->SetActive(state);
	unbrokenPiggy->SetActive(!state);
}

void SlotsLuckypiggyCell::OnBtnPig()
{
	bool isGold = piggyType == int(EPiggyType::GoldPiggy);
	// The pig stays whole until the blow is confirmed, so a tap changes nothing here but sends the
	// request.
	if(brokenPiggy->IsActive())
		return;
	if((isGold ? Mission::GoldHammers() : Mission::SilverHammers()) < 1)
		return MessageTip::ShowText(isGold ? "string_jinchuizishuliangbuzu" : "string_yinchuizishuliangbuzu");
	SlotsMsgFactory::SlostLuckyPiggyGetReward(rewardId, piggyType);
}

void SlotsLuckypiggyCell::OnGetReward(Args)
{
	const PiggyRewardInfo &blow = Mission::piggyReward;
	// All active cells hear the event, so id and kind must both match. A pig that is already
	// broken doesn't show its reward twice.
	if(blow.rewardId != rewardId || blow.piggyType != piggyType || brokenPiggy->IsActive())
		return;
	SetPigState(rewardId - 1, 1);
	// Code 1 means an empty pig: it breaks like the others, but only a message follows.
	if(blow.code)
		return MessageTip::ShowText("string_mission_empty");
	SlotsAudio::PlayEffect("gold_spray");
	effectReward->SetActive(true);
	CallIn(&SlotsLuckypiggyCell::HideReward, 1.5f);
	GameReward::ShowReward(blow.rewards);
}

void SlotsLuckypiggyRules::Turn(int by)
{
	// At least 1, or the remainder below would divide by zero without rules.
	int pages = max(rules.Size(), 1);
	// Adding pages keeps the sum from going negative: with 3 pages, a step of -1 from page 0 gives
	// (0 - 1 + 3) % 3 = 2.
	index = (index + by + pages) % pages;
	SlotsAudio::PlayEffect("ui_switch");
	for(int i = 0; i < rules.Size(); ++i)
		rules.At(i)->SetActive(i == index);
}

REFLECT(SlotsLuckypiggyMain, Component)
{
	FIELDS(page1, page2, page3, smashTime, goldHammerNumber, silverHammerNUmber, anim);
	METHODS(OnBtnGoldPiggy, OnBtnSilverPiggy, OnBtnRule, OnBtnBack);
	ON_EVENT("evt_update_luckypiggy_info", OnEventUpdateLuckypiggy);
	ON_EVENT("NEXT_DAY_TRIGGER", OnNextDay);
}

REFLECT(SlotsLuckypiggyReward, Component)
{
	FIELDS(goldPiggy, silverPiggy, hammers, hammerGold, hammerSilver, hammerTrial);
	ON_EVENT("evt_luckypiggy_get_reward", OnGetReward);
}

REFLECT(SlotsLuckypiggyCell, Component)
{
	FIELDS(piggyType, brokenPiggy, unbrokenPiggy, effectReward);
	METHODS(OnBtnPig);
	// The cells wait for the hammer and not for the server's answer, or the pig would break before
	// the hammer arrives.
	ON_EVENT("evt_luckypiggy_hammer_anim", OnGetReward);
}

REFLECT(SlotsLuckypiggyRules, Component)
{
	FIELDS(rules);
	METHODS(OnBtnRight, OnBtnLeft);
}
}
