/*
 * Shows what the next cannon costs and starts the attempts to forge it. InitData redraws the page
 * from the player's cannon, the bag and the forge table; it runs on opening, on events that change
 * these, and around the end of an attempt. OnBtnForge only sends the request, and the answer
 * arrives as the event "weapon_forge". While an animation plays, the attempt is set: OnFrame then
 * keeps the button locked, and RefreshUnlessBusy holds redraws back, so that the new values do not
 * give the outcome away.
 */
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
#include "client/ui/questions/MessageBox.h"
#include "client/ui/tips/MessageTip.h"

using namespace std;

namespace Rivu {
// Pointers to members let the loops treat the four colours alike: this->*crystal.number is the
// label of that row's crystal. A new colour needs a row here and a case in ForgeCrystals::Needed.
const ForgeView::Crystal ForgeView::CRYSTALS[] = {
	{ItemId::CRYSTAL_RED, &ForgeView::redNum, &ForgeView::bub1, &ForgeView::btn1, "baoshi_1"},
	{ItemId::CRYSTAL_BLUE, &ForgeView::blueNum, &ForgeView::bub2, &ForgeView::btn2, "baoshi_2"},
	{ItemId::CRYSTAL_YELLOW, &ForgeView::yellowNum, &ForgeView::bub3, &ForgeView::btn3, "baoshi_3"},
	{ItemId::CRYSTAL_PURPLE, &ForgeView::purpleNum, &ForgeView::bub4, &ForgeView::btn4, "baoshi_4"},
};

namespace {
	const Color MISSING_COLOR{0.918f, 0.196f, 0.196f, 1};

	Text MultipleText(int weaponId) { return Numbers::Format(Config::weapons.Get(weaponId, &Config::Weapon::multiple)); }
	bool HasBestCannon() { return Me::weaponId() >= Config::maxWeaponId(); }
}

void ForgeView::OnEnable()
{
	InitData();
	weapon = WeaponBase::LoadOrBasic(battery, Weapon::gunCrgId());
	// On the anvil the cannon lies still.
	if(Ref<Animator> hover = weapon ? weapon->node->FindFirst<Animator>() : nullptr)
		hover->SetEnabled(false);
}

void ForgeView::OnDisable()
{
	failed->SetActive(false);
	// OnEnable loads a new model at each opening, so the old one has to go, or models would pile
	// up on the battery node.
	if(weapon)
		Destroy(weapon->node);
}

void ForgeView::OnFrame()
{
	// Set anew in each frame, so code that starts or ends an attempt need not touch the button.
	btnForge->interactable = !attempt;
	// The strongest cannon greys the button but leaves it clickable, so that OnBtnForge can tell
	// the reason in a tip.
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
	// OnFrame locks the button only at its next run; a click before that is stopped here.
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
	Obj<Config::Forge> step = Config::GetForge(Me::weaponId());
	// Turning the option off needs nothing. Turning it on takes the full number for this step:
	// with 10 needed, 9 in the bag bring up the message.
	if(!isUseRawCrystal && (!step || Bag::Count(ItemId::CRYSTAL_RAW) < step->eldstone))
		return MessageBox::ShowText("string_yuanjingshibuzu");
	SetRawCrystal(!isUseRawCrystal);
}

void ForgeView::OnBtnFish()
{
	// A player at a table only needs the window out of the way; elsewhere a room has to be entered
	// first.
	if(!Where::IsAtTable())
		return Logic::EnterRoom(Logic::ANY_ROOM);
	node->FindAbove<WindowBase>()->CloseWindow();
}

void ForgeView::InitData()
{
	const bool hasBestCannon = HasBestCannon();
	curWeapon->text = MultipleText(Me::weaponId());
	textRawNum->text = Numbers::Format(Bag::Count(ItemId::CRYSTAL_RAW));
	manji->SetActive(!hasBestCannon);
	manjiSp->SetActive(hasBestCannon);
	lacking->SetActive(!hasBestCannon && !ForgeCrystals::AreComplete());

	// There is no next cannon whose costs could be shown, so dashes stand in for them, and the
	// method returns before the step is looked up.
	if(hasBestCannon) {
		for(const Crystal &crystal : CRYSTALS)
			(this->*crystal.number)->text = Numbers::Format(Bag::Count(crystal.itemId)) + "/--";
		for(Ref<LabelBase> number : {curForgeWeapon, labRawCrystalNum, needDiamondText})
			number->text = "--";
		weaponFunction1->node->SetActive(false);
		return;
	}

	// If the tables lack the step or the cannon it unlocks, the cost texts stay as they are.
	Obj<Config::Forge> step = Config::GetForge(Me::weaponId());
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
		// Both numbers go into one label: 3 owned of 5 needed reads 3/5 with the 3 in colour,
		// while 5 of 5 stays plain.
		const int64_t needed = ForgeCrystals::Needed(crystal.itemId);
		(this->*crystal.number)->text = Texts::Format(owned < needed ? "<color=ff8a7a>{0}</color>/{1}" : "{0}/{1}", {owned, needed});
		if(owned < needed && isShow)
			ShowBub(this->*crystal.bubble);
	}
	// Cleared after the loop and not inside it, so that each lacking colour gets its hint when
	// costs are first shown. Later redraws bring none.
	isShow = false;

	needDiamondText->text = Numbers::Format(step->diamond);
	if(Me::diamond() < step->diamond)
		needDiamondText->color = MISSING_COLOR;

	// The line about the arena appears only if the room list has a room of that kind.
	weaponFunction1->node->SetActive(RoomList::GetRoomInfo(RoomKind::ARENA));
	// The first value belongs to the step towards the next cannon, the second to the player's
	// present one.
	weaponFunction1->text = Texts::Format(Config::Str("string_forge_ability"),
		{step->score_multiple, Config::weaponForges.Get(Me::weaponId(), &Config::WeaponForge::scoreMultiple)});
}

// Takes 1 + 5 + 0.5 = 6.5 seconds in all. The bubble is shown before it fades in and hidden after
// it has faded out, so the node is not left active while transparent.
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
	// The flag changes only in this method, which keeps it in line with the mark and the texts on
	// the button.
	isUseRawCrystal = on;
	selected->SetActive(on);
	// With raw crystals an attempt cannot fail.
	forgeFailText->node->SetActive(!on);
	// Without the odds below it, the word on the button moves to the middle.
	forgeText->node->localPos.y = on ? MIDDLE_Y : UPPER_Y;
}

REFLECT(ForgeView, Component)
{
	FIELDS(btnForge, forgeText, forgeFailText, selected, curForgeWeapon, curWeapon, redNum, blueNum, yellowNum, purpleNum, labRawCrystalNum,
		textRawNum, needDiamondText, bub1, bub2, bub3, bub4, weaponFunction1, battery, bg, btn1, btn2, btn3, btn4, ani, newMultiple, manji,
		manjiSp, privilege, lacking, failed, lostCrystals, lostDiamonds, left, nextTime);
	METHODS(OnBtnForge, OnBtnUseRawCrystal, OnBtnFish, OnBtnFailed, OnForgeSuccess, SkipEffect);
	ON_EVENT("weapon_forge", OnEvtWeaponForge);
	ON_EVENT("get_gift_store", RefreshUnlessBusy);
	ON_EVENT("bag_item_change", RefreshUnlessBusy);
	// Shows the new cannon even if the answer to the attempt was lost.
	ON_EVENT("evt_get_hall_gamedata_sucess", RefreshUnlessBusy);
}
}
