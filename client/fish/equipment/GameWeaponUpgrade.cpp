#include "GameWeaponUpgrade.h"

#include "CannonFanfare.h"
#include "UnlockFishRoomBox.h"
#include "WeaponUpgradeGift.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/core/RoomKind.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/TableSender.h"
#include "client/fish/table/Weapon.h"
#include "client/models/Destination.h"
#include "client/models/RoomList.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/store/StoreSender.h"
#include "client/store/offers/LobbyPopGifts.h"
#include "client/store/offers/WeaponLevelUpOffer.h"
#include "client/tables/Readable.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/windows/LateTaps.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "engine/ui/Fingers.h"
#include "engine/ui/LastTap.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *HIDE_CLIP = "weapon_upgrade_hide";
}

void GameWeaponUpgrade::OnEnable()
{
	// A player who was on the way into the store goes on there.
	LobbyPopGifts::PopStoreWindow();
	NetSender::RequestWeaponLevelUpGift();
	if(WeaponLevelUpGiftData::TakeOfferInNextRoom())
		OfferGiftLater();

	// The last cannons are forged, not bought.
	if(Me::IsForging())
		return Destroy(node);

	config = Config::GetWeaponUnlock(Me::weaponId());
	diamondNum = HandlerPlayerProperty::diamond();
	Refresh();
	if(HasEnoughDiamonds())
		PanelAppare();
}

void GameWeaponUpgrade::OnStart()
{
	// The player may have been about to tap the panel.
	panel->onHidden.Add({lateTapGuard.Get(), &LateTapGuard::Begin});
	NoticeQueue::BlockWhileBusy(node, [this] { return IsPending(&GameWeaponUpgrade::RepeatPress); });
}

void GameWeaponUpgrade::OnFrame()
{
	constexpr float PAGE_SECONDS = 1.5f, LOOK_SECONDS = 5;
	constexpr double BREAK_SECONDS = 2;
	const bool isFiring = Time::GameTime() < lastShotTime + BREAK_SECONDS;
	FadePicture();

	if(!panel->IsOpen()) {
		if(HasEnoughDiamonds() && !isFiring)
			PanelAppare();
		return;
	}

	if(panel->IsInSight()) {
		timer += Time::StepTime();
		pageTimer += Time::StepTime();
		if(pageTimer > PAGE_SECONDS)
			ShowNextPage();
	}
	const bool isOfUse = panel->IsOpenByPlayer() || HasEnoughDiamonds();
	// The cannon and its price, and in between what it brings.
	const float showSeconds = PAGE_SECONDS * (HasEnoughDiamonds() ? 3 : 2);
	const bool isRead = timer > (panel->IsOpenByPlayer() ? LOOK_SECONDS : showSeconds);
	if(!isRead || (isOfUse && !isFiring) || Fingers::ArePressing(panel->node))
		return;

	PanelDisAppare();
	lateTapGuard->Begin();
}

// It is gone before the panel can be read, and back when that has gone.
void GameWeaponUpgrade::FadePicture()
{
	constexpr float SPEED = 4;
	const bool isPanelOut = panel->node->localPos.x < 0;
	const float cover = isPanelOut ? panel->node->Get<CanvasGroup>()->alpha * panel->node->Find("plate")->Get<CanvasGroup>()->alpha : 0;
	picture->color.a = max(1 - cover * SPEED, 0.f);
}

void GameWeaponUpgrade::PanelAppare()
{
	// Ignores taps for a moment, since the next one may be a shot.
	if(!panel->IsOpen()) {
		LateTaps::LockButtons(node);
		ShowPage(CANNON);
	}
	panel->OpenByItself();
	timer = 0;
	WeaponUpgradeGiftBtn->SetActive(false);
	Refresh();
}

void GameWeaponUpgrade::OnClickWeapon()
{
	if(!panel->IsOpen() || !panel->IsInSight())
		LookAtPanel();
	else if(HasEnoughDiamonds())
		OnClickPanel();
	else
		PanelDisAppare();
}

void GameWeaponUpgrade::LookAtPanel()
{
	PanelAppare();
	panel->OpenByPlayer();
}

void GameWeaponUpgrade::OnClickPanel()
{
	if(HasEnoughDiamonds())
		return NetSender::WeaponUpgrade();
	// The panel has opened by itself, so the tap was probably a shot.
	if(!panel->IsOpenByPlayer())
		return PanelDisAppare();
	PanelDisAppare();
	hasAskedForGift = true;
	WeaponLevelUpOffer::ShowOrRequest();
}

// The pause lets the player read each price.
void GameWeaponUpgrade::OnHold()
{
	constexpr float STEP_SECONDS = 0.5f;
	CallNowAndEvery(&GameWeaponUpgrade::RepeatPress, STEP_SECONDS);
}

void GameWeaponUpgrade::OnRelease() { Cancel(&GameWeaponUpgrade::RepeatPress); }

void GameWeaponUpgrade::GotoNextRoom()
{
	Destination::Set({.roomId = RoomKind::CORAL_GARDEN, .way = NextTable::AT_ONCE});
	NetSender::LeaveGame();
}

void GameWeaponUpgrade::OnFire(const PlayerFired &shot)
{
	if(shot.userId != Me::userId())
		return;
	lastShotTime = Time::GameTime();
	// The player has looked at the price, and fires on: the next tap may be a shot.
	if(!Game::play.isSkillAuto())
		panel->YieldToBosses();
}

void GameWeaponUpgrade::OnEventDiamondChanged(const DiamondsChanged &changed)
{
	// The balance does not include the diamonds that a reward animation still holds back.
	if(changed.userId != Me::userId() || changed.amount == diamondNum)
		return;
	diamondNum = changed.amount;
	PanelAppare();
}

void GameWeaponUpgrade::OnEventWeaponUpgrade(const CannonUpgraded &upgrade)
{
	constexpr int MULTIPLE_WITH_GIFT = 3000;
	if(!Game::IsOwnSeat(upgrade.seatId))
		return;

	const int weaponId = upgrade.weaponId;
	if(weaponId >= CannonLevel::WITH_FORGE)
		return Destroy(node);
	config = Config::GetWeaponUnlock(weaponId);
	Refresh();
	LastTap::OnPriceChanged();

	// If the next cannon is affordable, too, the panel stays visible during notices.
	panel->KeepInSight(panel->IsOpen() && HasEnoughDiamonds());
	if(Config::weapons.Get(weaponId, &Config::Weapon::multiple) == MULTIPLE_WITH_GIFT)
		NetSender::RequestWeaponLevelUpGift();
	node->GetOrAdd<CannonFanfare>()->Play();

	if(RoomList::OpenedBy(weaponId))
		AnnounceRoom(weaponId);
}

// Opens the store if the player wanted a better cannon, lacks the diamonds, and has declined the gift.
void GameWeaponUpgrade::CloseWeaponUpGift()
{
	const bool hasDeclined = exchange(hasAskedForGift, false);
	if(hasDeclined && config && !HasEnoughDiamonds())
		LobbyPopGifts::OpenStore(ShopType::CONCH);
}

// Selecting a cannon that is still locked opens the panel with its price.
void GameWeaponUpgrade::OnMultipleChanged(const MultipleChanged &changed)
{
	if(!Game::IsOwnSeat(changed.seatId))
		return;
	if(changed.isPreview)
		LookAtPanel();
	else
		panel->YieldToBosses();
}

void GameWeaponUpgrade::GiftBuyDone(int level)
{
	hasAskedForGift = false;
	config = Config::GetWeaponUnlock(level);
	Refresh();
}

void GameWeaponUpgrade::OnShowRewardDone()
{
	if(WeaponLevelUpGiftData::TakeUnshownGift(GIFT_3000))
		AnnounceRoom(Me::weaponId());
}

void GameWeaponUpgrade::PanelDisAppare()
{
	panel->Close();
	Refresh();
	CallIn(&GameWeaponUpgrade::DelayAnimationDone, animator->ClipLength(HIDE_CLIP));
}

void GameWeaponUpgrade::Refresh()
{
	animator->SetBool("isShow", panel->IsOpen());
	for(Ref<Node> part : {effectGo, goldGo, guideGo})
		part->SetActive(HasEnoughDiamonds());
	diamonGo->SetActive(!HasEnoughDiamonds());
	dot->SetActive(HasEnoughDiamonds() && !panel->IsOpen());
	textHold->text = Texts::Format(Config::Str("string_hold_to_upgrade"),
		{Numbers::Format(Config::weapons.Get(BestAffordableCannon(), &Config::Weapon::multiple))});
	if(!HasToSay(shownPage))
		ShowNextPage();

	if(!config)
		return;
	textDiamond->text = Numbers::FormatShort(min<int64_t>(diamondNum, config->unlockCost)) + "/" + Numbers::Format(config->unlockCost);
	// As at the cannons.
	textMulpitle->text = Numbers::Format(Config::weapons.Get(config->nextWeaponId, &Config::Weapon::multiple));
	textGold->text = "+" + Readable::FormatCount(config->unlockAward);
	slider->SetValue(float(diamondNum) / float(max(config->unlockCost, 1)));
}

void GameWeaponUpgrade::RepeatPress()
{
	if(HasEnoughDiamonds() && !NoticeQueue::IsWindowOpen())
		panel->node->Get<Button>()->Press();
}

void GameWeaponUpgrade::ShowNextPage()
{
	int next = shownPage;
	do
		next = (next + 1) % pages.Size();
	while(!HasToSay(next));
	ShowPage(next);
}

void GameWeaponUpgrade::ShowPage(int page)
{
	shownPage = page;
	pageTimer = 0;
	for(int i = 0; i < pages.Size(); ++i)
		pages.At(i)->SetActive(i == page);
}

bool GameWeaponUpgrade::HasToSay(int page) const
{
	if(page == REWARD)
		return HasEnoughDiamonds();
	return page != HOLD_HINT || CanHold();
}

void GameWeaponUpgrade::DelayAnimationDone()
{
	WeaponUpgradeGiftBtn->SetActive(!panel->IsOpen() && !HasEnoughDiamonds() && NS_SLOTS::WeaponUpgradeGiftBtn::IsUseful());
}

// After unlocking a room, players can play there before the next offer.
void GameWeaponUpgrade::OfferGiftLater()
{
	constexpr float OFFER_AFTER_SECONDS = 60;
	CallIn(&GameWeaponUpgrade::OfferGift, OFFER_AFTER_SECONDS);
}

void GameWeaponUpgrade::OfferGift()
{
	constexpr float MAX_WAIT_SECONDS = 60;
	hasAskedForGift = false;
	PopUpQueue::Add(PopUpQueue::OFFER, &WeaponLevelUpOffer::ShowIfNew, MAX_WAIT_SECONDS);
}

// Both the table and the shop report the cannon of a gift.
void GameWeaponUpgrade::AnnounceRoom(int weaponId)
{
	if(exchange(announcedWeaponId, weaponId) != weaponId)
		UnlockFishRoomBox::OpenFor(weaponId);
}

REFLECT(GameWeaponUpgrade, Component)
{
	FIELDS(animator, panel, lateTapGuard, textDiamond, textMulpitle, textGold, picture, slider, effectGo, diamonGo, goldGo, guideGo,
		textHold, pages, WeaponUpgradeGiftBtn, dot);
	METHODS(OnClickWeapon, OnClickPanel, LookAtPanel, OnHold, OnRelease, GotoNextRoom);
	HEARS(PlayerFired, OnFire);
	HEARS(DiamondsChanged, OnEventDiamondChanged);
	HEARS(CannonUpgraded, OnEventWeaponUpgrade);
	HEARS(MultipleChanged, OnMultipleChanged);
	ON_EVENT("weapon_upgrade_gift_update", CanShowGIft);
	ON_EVENT("weapon_upgrade_gift_panel_close", CloseWeaponUpGift);
	ON_EVENT("weapon_upgrade_gift_panel_show", ShowWeaponUpGiftPanel);
	ON_EVENT("weapon_upgrade_gift_buy_done", GiftBuyDone);
	ON_EVENT("lottery_reward_ani_finish", OnShowRewardDone);
}
}
