/*
 * Runs the pages of the pigs, from the countdown to the blow. A tap on a pig only sends a request;
 * the answer updates SlotsMissionModel and raises an event, on which the page of that kind throws
 * a hammer. The cell changes its look when the hammer lands, so for about a second the model is
 * ahead of the screen. Blows are therefore passed along as copies, and cells check their own state
 * again on arrival.
 */
#include "SlotsLuckypiggy.h"

#include "client/View.h"
#include "client/rewards/GameReward.h"
#include "client/slots/framework/SlotsUtils.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/sound/SlotsAudio.h"
#include "client/tables/Readable.h"
#include "client/ui/tips/MessageTip.h"
#include "engine/core/DateTime.h"

using namespace std;

namespace NS_SLOTS {
void SlotsLuckypiggyMain::OnEnable()
{
	SlotsMsgFactory::SlotsLuckyPiggyGetInfo();
	ShowPage(page1);
}

void SlotsLuckypiggyMain::OnEventUpdateLuckypiggy()
{
	// Fresh info leads back to page 1, whichever page was open.
	ShowPage(page1);
	// The hammers of the week, one for each day.
	const Text ofSeven = " / 7";
	anim->SetInt("state", SlotsMissionModel::IsSmashDay() ? LAST_DAY : EARLIER_DAY);
	goldHammerNumber->text = to_string(SlotsMissionModel::GoldHammers()) + ofSeven;
	silverHammerNUmber->text = to_string(SlotsMissionModel::SilverHammers()) + ofSeven;
	CallNowAndEvery(&SlotsLuckypiggyMain::Tick, 1);
}

// The day of the pigs may have begun or ended.
void SlotsLuckypiggyMain::OnNextDay() { SlotsMsgFactory::SlotsLuckyPiggyGetInfo(); }

void SlotsLuckypiggyMain::OnBtnBack()
{
	ShowPage(page1);
	SlotsMsgFactory::SlotsLuckyPiggyGetInfo();
}

void SlotsLuckypiggyMain::Tick()
{
	// Rounds up to whole days: one second left gives 1, and one second more than a day gives 2.
	const int64_t daysLeft = (SlotsMissionModel::luckyPigs().SecondsToSmashDay() + DateTime::DAY_SECONDS - 1) / DateTime::DAY_SECONDS;
	if(SlotsMissionModel::IsSmashDay())
		smashTime->text = Readable::FormatCountdown2(SlotsMissionModel::luckyPigs().untilWeekEnd);
	else
		smashTime->text = Texts::Format(Config::Str("string_Xtianhou"), {daysLeft});
}

void SlotsLuckypiggyMain::ShowPigs(EPiggyType kind)
{
	// Zero or less means that the day has come. Before it, the page of the pigs stays closed.
	if(SlotsMissionModel::luckyPigs().SecondsToSmashDay() > 0)
		return MessageTip::ShowText("string_xingyunriweikaiqi");
	ShowPage(page2);
	page2->Get<SlotsLuckypiggyReward>()->SetPiggy(kind);
}

void SlotsLuckypiggyMain::ShowPage(Ref<Node> page)
{
	// Leaves just the given page active, so callers need not know which one was open.
	for(Ref<Node> other : {page1, page2, page3})
		other->SetActive(other == page);
}

void SlotsLuckypiggyReward::SetPiggy(EPiggyType type)
{
	// The kind must be set first, because Pigs() and ShowHammers() below depend on it.
	piggyType = type;
	const bool isGolden = piggyType == EPiggyType::GoldPiggy;
	goldPiggy->SetActive(isGolden);
	silverPiggy->SetActive(!isGolden);
	hammerGold->SetActive(isGolden);
	hammerSilver->SetActive(!isGolden);
	hammerTrial->Get<Image>()->sprite = isGolden ? "hammer-gold" : "hammer-silver";
	ShowHammers();

	// The order of the children links scene and model: child i shows the pig that IsBroken(i)
	// tells of, so moving children in the scene would mix up the pigs.
	for(int i = 0; i < Pigs()->ChildCount(); ++i)
		Pigs()->Child(i)->Get<SlotsLuckypiggyCell>()->SetPigState(i, SlotsMissionModel::luckyPigs().Of(piggyType).IsBroken(i));
}

void SlotsLuckypiggyReward::OnGetReward()
{
	// This is a copy, since the model's last blow may be replaced by the next answer while the
	// hammer is still flying.
	const PiggyRewardInfo blow = SlotsMissionModel::piggyReward();
	// A refused blow breaks nothing.
	if(!blow.HasBrokenPig() || blow.rewardId < 1 || blow.rewardId > Pigs()->ChildCount())
		return MessageTip::ShowText("string_fail_exception");
	// The player has gone on to the other kind.
	if(blow.piggyType != piggyType)
		return GameReward::ShowReward(blow.rewards);
	GameReward::ShowAfter(node, blow.rewards);
	ShowHammers();
	// Reward ids count from 1 and children from 0, so id 1 hits child 0. The range was checked
	// above.
	ThrowHammer(Pigs()->Child(blow.rewardId - 1), blow);
}

void SlotsLuckypiggyReward::ThrowHammer(Ref<Node> pig, const PiggyRewardInfo &blow)
{
	constexpr float FLIGHT_SECONDS = 0.7f;
	constexpr float LIFT_SECONDS = 0.16f;
	constexpr float STRIKE_SECONDS = 0.08f;
	constexpr float REST_SECONDS = 0.25f;
	constexpr float LIFT_ANGLE = -38, STRIKE_ANGLE = 96;
	// The way from the pig's middle to the hammer that hits it.
	constexpr Vec3 HIT_OFFSET{58, 56, 0};

	// Both ends of the flight are converted to the space of the hammer's parent, where the clone's
	// localPos is set.
	Ref<Node> parent = hammerTrial->Parent();
	const Vec3 from = parent->ToLocal(hammers->node->WorldPos());
	const Vec3 to = parent->ToLocal(pig->WorldPos()) + HIT_OFFSET;
	const Vec3 distance = to - from;
	// The hammer drops first, below the words beside its place.
	constexpr float DROP = 50;
	// For a start at (0, 0) and a distance of (240, 400) the first bend is (30, 50), with the drop
	// taken off, and the second is (160, 200).
	const Vec3 firstBend{from.x + distance.x / 8, from.y + distance.y / 4 - DROP, 0};
	const Vec3 secondBend{from.x + distance.x * 2 / 3, from.y + distance.y / 2, 0};

	// The cell is looked up now, so the hammer hits the same pig even if the page changes to the
	// other kind during the flight.
	auto strike = [blow, cell = pig->Get<SlotsLuckypiggyCell>()] {
		if(cell)
			cell->OnGetReward(blow);
		EventCenter::Trigger("evt_luckypiggy_hammer_anim");
	};

	// Each blow has its own hammer, because the next may come while it flies.
	Ref<Node> hammer = Instantiate(hammerTrial, parent);
	hammer->localPos = from;
	// The strike comes after 0.7 + 0.16 + 0.08 = 0.94 seconds. The clone then rests and removes
	// itself, or used hammers would pile up.
	RunAction(hammer,
		GAction::Sequence({
			GAction::Show(),
			BezierTo(FLIGHT_SECONDS, from, firstBend, secondBend, to)->Ease(EaseType::SineInOut),
			RotateBy(LIFT_SECONDS, LIFT_ANGLE),
			RotateBy(STRIKE_SECONDS, STRIKE_ANGLE),
			CallFunc(this, strike),
			DelayTime(REST_SECONDS),
			RemoveSelf(),
		}));
}

void SlotsLuckypiggyReward::ShowHammers() { hammers->text = to_string(SlotsMissionModel::luckyPigs().Of(piggyType).hammerCount); }

void SlotsLuckypiggyCell::SetPigState(int index, bool isPigBroken)
{
	rewardId = index + 1;
	isBroken = isPigBroken;
	brokenPiggy->SetActive(isPigBroken);
	unbrokenPiggy->SetActive(!isPigBroken);
}

void SlotsLuckypiggyCell::OnBtnPig()
{
	if(isBroken)
		return;
	// Checked here to spare a request that cannot succeed. The hammers are those of the cell's own
	// kind, which SetPigState does not set.
	if(SlotsMissionModel::luckyPigs().Of(piggyType).hammerCount < 1)
		return MessageTip::ShowText(piggyType == EPiggyType::GoldPiggy ? "string_jinchuizishuliangbuzu" : "string_yinchuizishuliangbuzu");
	// The pig stays whole until the answer comes back and the hammer lands.
	SlotsMsgFactory::SlostLuckyPiggyGetReward(rewardId, int(piggyType));
}

void SlotsLuckypiggyCell::OnGetReward(const PiggyRewardInfo &blow)
{
	constexpr float EFFECT_SECONDS = 1.5f;
	// SetPiggy may have drawn this pig as broken while the hammer flew, since the model already
	// counts it. Then nothing is left to animate.
	if(isBroken)
		return;
	SetPigState(rewardId - 1, true);
	// An empty pig breaks too, but gets a message instead of the effect and the reward.
	if(blow.code == PiggyRewardInfo::EMPTY)
		return MessageTip::ShowText("string_mission_empty");
	SlotsAudio::PlayEffect("gold_spray");
	effectReward->SetActive(true);
	CallIn(&SlotsLuckypiggyCell::HideReward, EFFECT_SECONDS);
	GameReward::ShowReward(blow.rewards);
}

void SlotsLuckypiggyRules::TurnPages(int step)
{
	// The sum can be -1 or lie past the last page, so the index that ShowPage returns is the one
	// kept.
	index = SlotsUtils::ShowPage(rules, index + step);
	SlotsAudio::PlayEffect("ui_switch");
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
}

REFLECT(SlotsLuckypiggyRules, Component)
{
	FIELDS(rules);
	METHODS(OnBtnRight, OnBtnLeft);
}
}
