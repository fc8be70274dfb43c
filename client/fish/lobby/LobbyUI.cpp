/*
 * Fills the lobby's main screen with the player's data and leads its buttons to windows, store,
 * forge and rooms. OnStart shows everything once; after that, the events bound at the end of the
 * file refresh single parts. OnStart also asks for the menu, whose list comes back through
 * LobbyMenu as "lobby_menu_list", and adds the LobbyGreeting that opens the first windows.
 */
#include "LobbyUI.h"

#include "LobbyGreeting.h"
#include "LobbyMenu.h"
#include "MedalShop.h"
#include "client/View.h"
#include "client/account/CustomerService.h"
#include "client/account/ProfileEvents.h"
#include "client/assets/WebPictures.h"
#include "client/downloads/CrashGuard.h"
#include "client/fish/equipment/Equipment.h"
#include "client/fish/equipment/WeaponUpgradeGift.h"
#include "client/fish/play/Logic.h"
#include "client/fish/table/Weapon.h"
#include "client/models/GameNotify.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "client/platform/BI.h"
#include "client/player/Me.h"
#include "client/rewards/SlotsEffectGoldFly.h"
#include "client/store/offers/LobbyPopGifts.h"
#include "client/tables/Readable.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/widgets/CountUpLabel.h"
#include "client/ui/widgets/GameRedDot.h"
#include "client/ui/windows/Popup.h"
#include "client/ui/windows/UI.h"
#include "client/wallet/HandlerPlayerProperty.h"

using namespace std;

namespace Rivu {
namespace {
	// Goes to MoneyFormat for coupons and diamonds. Gold has a label of its own kind and does
	// without it.
	constexpr int MAX_DIGITS = 9;
}

void LobbyUI::OnStart()
{
	ShowPlayer();
	// The first value is set directly; later changes go through ShowBalance in OnEventGoldChange.
	textGold->Set(HandlerPlayerProperty::gold());
	// The position is read once, here, so the effect does not learn of it if the label moves
	// later.
	NS_SLOTS::SlotsEffectGoldFly::SetWalletPosition(textGold->node->WorldPos());
	ShowCoupons();
	ShowDiamonds();
	ShowHead();
	ShowForgeButton();
	ShowForgeTip();
	NetSender::GetMenuList();
	node->Add<LobbyGreeting>();

	// The dots, the ID label, the forge tip and the cannon button may be absent, and are checked
	// before use. The other fields must be set.
	if(noticeMenu)
		noticeMenu->SetDotName("lobby_menu");
	if(noticeActivity)
		noticeActivity->SetDotName("activity_fish");
	CrashGuard::Suspend();
}

void LobbyUI::OnBtnQuickStart() { Logic::EnterRoom(Logic::ANY_ROOM, Logic::ANOTHER_TABLE); }
// Signs out only through the callback of the question, not on the tap itself.
void LobbyUI::OnBtnBack() { MessageBox::Ask(Config::Str("string_setting_signout"), "string_tuichu", {this, &LobbyUI::GotoLogin}); }
void LobbyUI::OnBtnHead() { Popup::Show("slots_userinfo", "user_info"); }

void LobbyUI::OnBtnPack()
{
	BI::Report(CLICK_LOBBY_UI_BAGGAGE);
	Popup::Show("slots_bag", "bag");
}

void LobbyUI::OnBtnMedal() { MedalShop::Open(); }
void LobbyUI::OnBtnMemberWeek() { Popup::Show("ui_lobby", "member_week"); }
void LobbyUI::OnBtnShare() { Popup::Show("ui_lobby", "share"); }

void LobbyUI::OnBtnGun()
{
	BI::Report(CLICK_LOBBY_UI_BATTERY);
	Equipment::OpenAt(Equipment::FORGE_PAGE);
	MessageTip::ShowWhenSlow("game_activeGunCrg");
}

void LobbyUI::OnBtnGold()
{
	BI::Report(POP_SHOP_LOBBY);
	LobbyPopGifts::OpenStore(ShopType::GIFT);
}

void LobbyUI::OnBtnConch()
{
	BI::Report(POP_SHOP_LOBBY);
	// The same button leads to the gifts while "gift_store" is notified, and otherwise to the
	// coupons' own page.
	LobbyPopGifts::OpenStore(GameNotify::GetNotify("gift_store") ? ShopType::GIFT : ShopType::CONCH);
}

void LobbyUI::OnBtnMenu()
{
	// ShowMenu would ignore an empty list too, but returning here also leaves the dot unchanged
	// and sends no event.
	if(LobbyMenu::menuLists().empty())
		return;
	// ShowMenu changes the state at once, not at the end of its animation, so isShowMenu gives the
	// new state in the lines below.
	menu->ShowMenu(!isShowMenu());
	// The open menu has a dot for each entry.
	if(noticeMenu && isShowMenu())
		noticeMenu->SetDotVisible(false);
	else if(noticeMenu)
		noticeMenu->SetDotVisibleDefault();
	EventCenter::Trigger("evt_show_lobby_left_menu", {isShowMenu()});
}

void LobbyUI::OnBtnHelp() { ShowHelp(); }
void LobbyUI::OnEventGoldChange() { textGold->ShowBalance(HandlerPlayerProperty::gold()); }
void LobbyUI::OnEvtPopupMailView() { Popup::Show("slots_mail", "mail"); }
// Runs for every list that arrives, so InitList has to cope with buttons that are already filled.
void LobbyUI::OnEvtMenuList() { menu->InitList(); }
void LobbyUI::OnPopupMissing() { MessageTip::ShowText("string_coming_soon"); }

// Announces what a bought cannon gift has unlocked, one gift per call.
void LobbyUI::OnBtnRewardDone()
{
	// Empty when no gift is waiting, and then nothing opens.
	if(optional<UpgradeGift> gift = WeaponLevelUpGiftData::TakeAnyUnshownGift())
		NS_SLOTS::WeaponUpgradeGiftUnlock::Open(*gift);
}

void LobbyUI::ShowPlayer()
{
	ShowName();
	textVIP->text = to_string(Me::vip().level);
	if(textID)
		textID->text = "ID " + to_string(Me::userId());
}

void LobbyUI::ShowName() { textName->ShowPlain(Me::name()); }
void LobbyUI::ShowHead() { WebPictures::SetHeadSprite(Me::headUrl(), head); }
void LobbyUI::ShowCoupons() { textConch->text = Readable::MoneyFormat(HandlerPlayerProperty::conch(), MAX_DIGITS); }
void LobbyUI::ShowDiamonds() { textDiamond->text = Readable::MoneyFormat(HandlerPlayerProperty::diamond(), MAX_DIGITS); }

void LobbyUI::ShowForgeButton()
{
	if(!btnCannon)
		return;
	// Picture and text depend on the same state and have to change together. New game data calls
	// this method again, as that state may have changed.
	btnCannon->Find("icon")->Get<Image>()->sprite = Me::IsForging() ? "forge-hammer" : "gun-1";
	btnCannon->Find("text")->Get<LabelBase>()->text = Config::Str(Me::IsForging() ? "string_lobby_forge" : "string_forge_skins");
}

void LobbyUI::GotoLogin() { Me::SignOut(); }

// Points to the forge when the player can use it for the first time.
void LobbyUI::ShowForgeTip()
{
	constexpr float TIP_SECONDS = 3;
	// Stands before TakeForgeGuide, so that a lobby without the tip does not take the guide.
	if(!forgeTip)
		return;
	// If the guide is due, the cannon is not looked at. Otherwise only exactly this cannon level
	// shows the tip, not a higher one.
	const bool isShown = Weapon::TakeForgeGuide() || Me::weaponId() == CannonLevel::WITH_FORGE;
	forgeTip->SetActive(isShown);
	// The tip goes in either case: after three seconds if it is shown, without delay if not.
	// Nothing may rely on forgeTip after this method.
	Destroy(forgeTip, isShown ? TIP_SECONDS : 0);
}

bool LobbyUI::isShowMenu() const { return menu->IsOpen(); }

REFLECT(LobbyUI, Component)
{
	FIELDS(head, textName, textVIP, textID, textGold, textConch, textDiamond, menu, noticeMenu, noticeActivity, forgeTip, btnCannon);
	METHODS(OnBtnQuickStart, OnBtnBack, OnBtnHead, OnBtnPack, OnBtnMedal, OnBtnMemberWeek, OnBtnShare, OnBtnGun, OnBtnGold, OnBtnConch,
		OnBtnMenu, OnBtnHelp);

	ON_EVENT("user_chg_purl", OnEventUserChgPurl);
	ON_EVENT("lottery_reward_ani_finish", OnBtnRewardDone);
	HEARS(CoinsChanged, OnEventGoldChange);
	ON_EVENT("conch_info_chg", OnEventConchChange);
	HEARS(DiamondsChanged, ShowDiamonds);
	ON_EVENT("popup_mail_view", OnEvtPopupMailView);
	HEARS(NameChanged, OnEvtChangeName);
	ON_EVENT("evt_popup_missing", OnPopupMissing);
	ON_EVENT("user_info", OnEvtUserInfo);
	// Can come more than once, as LobbyMenu triggers it for each "menu_list" message.
	ON_EVENT("lobby_menu_list", OnEvtMenuList);
	ON_EVENT("evt_get_hall_gamedata_sucess", ShowForgeButton);
}
}
