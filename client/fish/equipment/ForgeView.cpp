#include "ForgeView.h"

#include "ForgeCrystals.h"
#include "ForgeSender.h"
#include "WeaponBase.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/core/RoomKind.h"
#include "client/fish/play/Logic.h"
#include "client/fish/table/Weapon.h"
#include "client/messages/ProfileMessages.h"
#include "client/models/Bag.h"
#include "client/models/RoomList.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/store/SlotsStore.h"
#include "client/store/StoreSender.h"
#include "client/store/offers/WeaponLevelUpOffer.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/tips/MessageTip.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
struct ForgeView::Crystal {
	int itemId;
	Ref<LabelBase> ForgeView::*number;
	Ref<Node> ForgeView::*bubble;
	// The node from which the crystal flies to the anvil.
	Ref<Node> ForgeView::*source;
	// The template of the flying crystal.
	const char *flight;
};

const ForgeView::Crystal ForgeView::CRYSTALS[] = {
	{ItemId::CRYSTAL_RED, &ForgeView::redNum, &ForgeView::bub1, &ForgeView::btn1, "baoshi_1"},
	{ItemId::CRYSTAL_BLUE, &ForgeView::blueNum, &ForgeView::bub2, &ForgeView::btn2, "baoshi_2"},
	{ItemId::CRYSTAL_YELLOW, &ForgeView::yellowNum, &ForgeView::bub3, &ForgeView::btn3, "baoshi_3"},
	{ItemId::CRYSTAL_PURPLE, &ForgeView::purpleNum, &ForgeView::bub4, &ForgeView::btn4, "baoshi_4"},
};

namespace {
	const Color MISSING_COLOR{0.918f, 0.196f, 0.196f, 1};
	// These cannons are followed by the offer of a better one.
	constexpr int GIFT_MULTIPLE = 15000, LAST_GIFT_MULTIPLE = 50000;

	int CannonMultiple(int weaponId) { return Config::weapons.Get(weaponId, &Config::Weapon::multiple); }
	Text MultipleText(int weaponId) { return Numbers::Format(CannonMultiple(weaponId)); }
	bool HasBestCannon() { return Me::weaponId >= Config::maxWeaponId; }
}

void ForgeView::OnEnable()
{
	InitData();
	weapon = WeaponBase::LoadOrBasic(battery, Weapon::gunCrgId);
	// On the anvil it lies still.
	if(Ref<Animator> hover = weapon ? weapon->node->FindFirst<Animator>() : nullptr)
		hover->SetEnabled(false);
}

void ForgeView::OnDisable()
{
	failed->SetActive(false);
	if(weapon)
		Destroy(weapon->node);
}

void ForgeView::OnFrame()
{
	btnForge->interactable = !attempt;
	const bool isGrey = !btnForge->IsInteractable() || HasBestCannon();
	btnForge->node->Get<Image>()->grey = isGrey;
	forgeText->grey = isGrey;
	forgeFailText->grey = isGrey;
}

void ForgeView::OnBtnForge()
{
	if(HasBestCannon())
		return MessageTip::ShowText("string_zuigaobeilvwufaduanzao");
	if(!ForgeCrystals::AreComplete())
		return node->GetOrAdd<CrystalPurchase>()->Offer(btnForge);
	if(attempt)
		return;

	failed->SetActive(false);
	Audio::PlayEffect("forge_battery");
	// The server checks the diamonds.
	if(Where::IsAtTable())
		NetSender::WeaponForgeFish(isUseRawCrystal);
	else
		NetSender::WeaponForge(isUseRawCrystal);
}

void ForgeView::OnBtnUseRawCrystal()
{
	if(HasBestCannon())
		return MessageTip::ShowText("string_zuigaobeilvwufaduanzao");
	Obj<Config::Forge> step = Config::GetForge(Me::weaponId);
	if(!isUseRawCrystal && (!step || Bag::Count(ItemId::CRYSTAL_RAW) < step->eldstone))
		return MessageBox::ShowText("string_yuanjingshibuzu");
	SetRawCrystal(!isUseRawCrystal);
}

void ForgeView::OnEvtWeaponForge(Args args)
{
	Obj<MsgWeaponForge> msg = args.At(0).As<Obj<MsgWeaponForge>>();
	const Text reason = msg->errorInfo();
	const Text info = reason.empty() ? Config::Str("string_duanzaoshibai") : reason;

	switch(msg->reason) {
		case MsgWeaponForge::FORGED:
			SetRawCrystal(false);
			PrepareNewCannon(msg->level);
			Play({.weaponId = msg->level});
			break;

		case MsgWeaponForge::FAILED: Play({.info = info}); break;

		case MsgWeaponForge::NO_DIAMONDS:
			InitData();
			NS_SLOTS::SlotsStore::AskForDiamonds();
			break;

		case MsgWeaponForge::NO_CRYSTALS:
			SetRawCrystal(false);
			MessageTip::ShowText("string_shuijingbuzu");
			OnForgeFail();
			break;

		default:
			MessageTip::ShowPlain(info);
			OnForgeFail();
			break;
	}

	EventCenter::Trigger("weapon_upgrade_gift_update");
}

void ForgeView::OnBtnFish()
{
	if(!Where::IsAtTable())
		return Logic::EnterRoom(Logic::ANY_ROOM);
	node->FindAbove<WindowBase>()->CloseWindow();
}

void ForgeView::OnForgeSuccess()
{
	constexpr float ABILITIES_AFTER_SECONDS = 0.4f, GIFT_AFTER_SECONDS = 0.8f;
	Log::Info("OnForgeSuccess");
	const optional<Attempt> shown = exchange(attempt, nullopt);
	ani->SetInt("aniType", IDLE);
	InitData();
	CallIn(&ForgeView::RefreshPrivilege, ABILITIES_AFTER_SECONDS);
	if(!shown || !shown->weaponId)
		return;
	if(const int multiple = CannonMultiple(*shown->weaponId); multiple == GIFT_MULTIPLE || multiple == LAST_GIFT_MULTIPLE)
		CallIn(&ForgeView::ShowGift, GIFT_AFTER_SECONDS);
}

void ForgeView::InitData()
{
	const bool hasBestCannon = HasBestCannon();
	curWeapon->text = MultipleText(Me::weaponId);
	textRawNum->text = Numbers::Format(Bag::Count(ItemId::CRYSTAL_RAW));
	manji->SetActive(!hasBestCannon);
	manjiSp->SetActive(hasBestCannon);
	lacking->SetActive(!hasBestCannon && !ForgeCrystals::AreComplete());

	if(hasBestCannon) {
		for(const Crystal &crystal : CRYSTALS)
			(this->*crystal.number)->text = Numbers::Format(Bag::Count(crystal.itemId)) + "/--";
		for(Ref<LabelBase> number : {curForgeWeapon, labRawCrystalNum, needDiamondText})
			number->text = "--";
		weaponFunction1->node->SetActive(false);
		return;
	}

	Obj<Config::Forge> step = Config::GetForge(Me::weaponId);
	if(step && Config::GetWeapon(step->weapon_unlock))
		ShowCosts(step);
}

void ForgeView::ShowCosts(const Obj<Config::Forge> &step)
{
	curForgeWeapon->text = MultipleText(step->weapon_unlock);
	labRawCrystalNum->text = to_string(step->eldstone);
	forgeFailText->text = Texts::Format(Config::Str("string_forge_chance"),
		{Config::weaponForges.Get(step->weapon_unlock, &Config::WeaponForge::rate)});

	for(const Crystal &crystal : CRYSTALS) {
		const int64_t owned = Bag::Count(crystal.itemId);
		const int64_t needed = ForgeCrystals::Needed(crystal.itemId);
		(this->*crystal.number)->text = Texts::Format(owned < needed ? "<color=ff8a7a>{0}</color>/{1}" : "{0}/{1}", {owned, needed});
		if(owned < needed && isShow)
			ShowBub(this->*crystal.bubble);
	}
	isShow = false;

	needDiamondText->text = Numbers::Format(step->diamond);
	if(Me::diamond < step->diamond)
		needDiamondText->color = MISSING_COLOR;

	weaponFunction1->node->SetActive(RoomList::GetRoomInfo(RoomKind::ARENA));
	weaponFunction1->text = Texts::Format(Config::Str("string_forge_ability"),
		{step->score_multiple, Config::weaponForges.Get(Me::weaponId, &Config::WeaponForge::scoreMultiple)});
}

void ForgeView::ShowBub(Ref<Node> bubble)
{
	constexpr float FADE_IN_SECONDS = 1;
	constexpr float SHOWN_SECONDS = 5;
	constexpr float FADE_OUT_SECONDS = 0.5f;
	RunAction(bubble,
		Sequence({
			GAction::Show(),
			CanvasGroupAlphaFadeTo(FADE_IN_SECONDS, 1),
			DelayTime(SHOWN_SECONDS),
			CanvasGroupAlphaFadeTo(FADE_OUT_SECONDS, 0),
			GAction::Hide(),
		}));
}

void ForgeView::SetRawCrystal(bool on)
{
	constexpr float MIDDLE_Y = 4, UPPER_Y = 15;
	isUseRawCrystal = on;
	selected->SetActive(on);
	// With raw crystals an attempt cannot fail.
	forgeFailText->node->SetActive(!on);
	// Without the odds below it, the word on the button moves to the middle.
	forgeText->node->localPos.y = on ? MIDDLE_Y : UPPER_Y;
}

void ForgeView::PrepareNewCannon(int weaponId)
{
	newMultiple->text = MultipleText(weaponId);
	privilege->SendRequest();
	if(CannonMultiple(weaponId) == LAST_GIFT_MULTIPLE)
		NetSender::RequestWeaponLevelUpGift();
}

void ForgeView::Play(const Attempt &decided)
{
	constexpr float GATHER_AFTER_SECONDS = 0.1f, STRIKE_AFTER_SECONDS = 0.53f;
	constexpr float RESULT_AFTER_SECONDS = 2, END_AFTER_SECONDS = 2.5f;
	attempt = decided;
	CallIn(&ForgeView::PlayGathering, GATHER_AFTER_SECONDS);
	CallIn(&ForgeView::PlayStrike, STRIKE_AFTER_SECONDS);
	CallIn(&ForgeView::ShowOutcome, RESULT_AFTER_SECONDS);
	CallIn(&ForgeView::EndStrike, END_AFTER_SECONDS);
}

void ForgeView::PlayGathering()
{
	particle1 = Asset::LoadPrefab(bg, "ui_effect", "paotai_juli_eff_fly");
	for(const Crystal &crystal : CRYSTALS)
		flyingCrystals.push_back(Asset::LoadPrefab(this->*crystal.source, "ui_effect", crystal.flight));
}

void ForgeView::PlayStrike()
{
	constexpr float SHAKE_SECONDS = 0.04f, REST_SECONDS = 0.03f;
	constexpr int JOLT_COUNT = 9;

	particle2 = Asset::LoadPrefab(bg, "ui_effect", "paotai_juli_eff_main");
	for(Ref<Node> crystal : exchange(flyingCrystals, {}))
		Destroy(crystal);
	Destroy(particle1);
	if(!weapon)
		return;

	const float side = Random::Range(0, 2) ? 1 : -1;
	auto jolt = [](Vec2 offset) { return MoveBy(SHAKE_SECONDS, offset)->Ease(EaseType::BounceIn); };
	Obj<GAction> shake = Sequence({jolt({-side, side}), jolt({2 * side, 0}), jolt({-side, -2 * side}), jolt({-side, 0})});
	RunAction(weapon->node,
		Sequence({GAction::Repeat(shake, JOLT_COUNT), MoveTo(REST_SECONDS, weapon->node->localPos)->Ease(EaseType::BackInOut)}));
}

void ForgeView::ShowOutcome()
{
	const bool hasSucceeded = attempt && attempt->weaponId;
	Log::Info(Text("OnForgeEffect:") + (hasSucceeded ? "true" : "false"));
	if(!hasSucceeded) {
		ShowFailure(attempt ? attempt->info : "");
		return OnForgeFail();
	}
	ani->SetInt("aniType", SHOWS_CANNON);
	Audio::PlayEffect("weapon_upgrade");
}

void ForgeView::EndStrike() { Destroy(particle2); }

void ForgeView::OnForgeFail()
{
	Log::Info("OnForgeFail");
	attempt.reset();
	InitData();
}

void ForgeView::ShowFailure(const Text &info)
{
	Obj<Config::Forge> step = Config::GetForge(Me::weaponId);
	if(!step)
		return MessageTip::ShowPlain(info);

	lostCrystals->text = "-" + to_string(step->redcrystal);
	lostDiamonds->text = "-" + Numbers::Format(step->diamond);
	left->text = info;

	const int64_t missing = step->eldstone - Bag::Count(ItemId::CRYSTAL_RAW);
	const int32_t chance = Config::weaponForges.Get(step->weapon_unlock, &Config::WeaponForge::rate);
	nextTime->text = Config::Str("string_forge_next_safe");
	if(missing > 0)
		nextTime->text = Texts::Format(Config::Str("string_forge_next"), {chance, missing});
	failed->SetActive(true);
}

void ForgeView::ShowGift() { WeaponLevelUpOffer::ShowIfNew(); }

REFLECT(ForgeView, Component)
{
	FIELDS(btnForge, forgeText, forgeFailText, selected, curForgeWeapon, curWeapon, redNum, blueNum, yellowNum, purpleNum, labRawCrystalNum,
		textRawNum, needDiamondText, bub1, bub2, bub3, bub4, weaponFunction1, battery, bg, btn1, btn2, btn3, btn4, ani, newMultiple, manji,
		manjiSp, privilege, lacking, failed, lostCrystals, lostDiamonds, left, nextTime);
	METHODS(OnBtnForge, OnBtnUseRawCrystal, OnBtnFish, OnBtnFailed, OnForgeSuccess, SkipEffect);
	ON_EVENT("weapon_forge", OnEvtWeaponForge);
	ON_EVENT("get_gift_store", OnEvtGiftStore);
	ON_EVENT("bag_item_change", OnBagChange);
	ON_EVENT("evt_get_hall_gamedata_sucess", OnGameData);
}
}
