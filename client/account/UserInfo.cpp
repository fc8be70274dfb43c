/*
 * Shows the player's profile from Me and the level model, and sends the changes that the player
 * asks for. The windows don't change the profile themselves: they send a request, and the event
 * that follows updates or closes them. For a new name, OnBtnChangeName sends the first request,
 * the event with the price opens ChangeName, and its confirmation sends the name. NameChanged then
 * closes that window and renews the name in the profile.
 */
#include "UserInfo.h"

#include "AccountSender.h"
#include "PickRandomName.h"
#include "client/View.h"
#include "client/assets/WebPictures.h"
#include "client/core/GameRules.h"
#include "client/core/Global.h"
#include "client/core/Numbers.h"
#include "client/core/PlayerName.h"
#include "client/core/SignedRequests.h"
#include "client/models/SlotsLevelModel.h"
#include "client/net/PricedOrders.h"
#include "client/player/Me.h"
#include "client/tables/Readable.h"
#include "client/tables/Weapons.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Popup.h"
#include "engine/render/FontFace.h"
#include "engine/ui/InputField.h"

using namespace std;

namespace Rivu {
namespace {
	// The server's numbers for boys and girls.
	enum Sex { FEMALE, MALE };

	// Names the cannon's strength, not its skin.
	Text DescribeCannon()
	{
		// An unknown weapon leaves the label empty.
		const Obj<Config::Weapon> weapon = Config::GetWeapon(Me::weaponId());
		if(!weapon)
			return "";
		const Text strength = Texts::Format(Config::Str("string_Xbeipao"), {Numbers::Format(weapon->multiple)});
		return Config::Str(weapon->weaponName) + " (" + strength + ")";
	}
}

void UserInfo::OnStart()
{
	textName->ShowPlain(PlayerName::Cut(Me::name(), PlayerName::MAX_WIDTH));
	textId->text = "ID " + to_string(Me::userId());
	textVip->text = Me::vip().level < 1 ? Config::Str("string_putongyonghu") : Readable::Vip(Me::vip().level);
	// Exactly one of the two is shown as chosen; a value other than MALE counts as female.
	boyTog->Show(Me::sex() == MALE);
	girlTog->Show(Me::sex() != MALE);

	if(Me::monthCard().isMember)
		textMember->text = Texts::Format(Config::Str("string_guizuyuekashengyu2"), {Me::monthCard().remainDays});

	gunLevel->text = DescribeCannon();
	ShowLevel();
	ShowHead();
}

void UserInfo::OnBtnHead() { Popup::Show("slots_userinfo", "user_info_head"); }
void UserInfo::OnBtnChangeName() { NetSender::FreeSetName(); }

void UserInfo::OnBoy(bool on)
{
	// The toggle that goes off is ignored, so that changing from one to the other sends one
	// request and not two.
	if(on)
		NetSender::ChangeSex(MALE);
}

void UserInfo::OnGirl(bool on)
{
	if(on)
		NetSender::ChangeSex(FEMALE);
}

void UserInfo::OnRenamed(const NameChanged &changed) { textName->ShowPlain(changed.name); }

void UserInfo::OnRenamingPrice(int price)
{
	enum { FREE, COSTS_DIAMONDS };
	const int answer = price;
	const bool isKnown = answer == FREE || answer == COSTS_DIAMONDS;
	Ref<ChangeName> window = Popup::Show<ChangeName>("slots_userinfo", "user_name");
	// After an unknown answer, the window keeps its initial price of 0 and the tip it was created
	// with.
	if(window && isKnown)
		window->SetIsFree(answer == FREE);
}

void UserInfo::ShowHead() { WebPictures::SetHeadSprite(Me::headUrl(), head); }

void UserInfo::ShowLevel()
{
	const NS_SLOTS::SlotsLevelModel &level = NS_SLOTS::SlotsLevelModel::Inst();
	textLevel->text = Readable::Level(level.standing().user_level);
	slider->SetValue(float(level.LevelProgress()));
	textProgress->text = Numbers::Format(level.next_level_exp()) + " / " + Numbers::Format(level.standing().total_exp);
}

void UserInfoHead::OnBtnHead(const Text &name)
{
	// The button passes the bare name of a picture; the full address is sent, built on the
	// adjusted server address.
	NetSender::ChangeHead(SignedRequests::AdjustUrl(Global::srvUrl()) + "u2d/avatar/" + name + ".png");
}

void ChangeName::OnStart() { userName->SetText(Me::name()); }

void ChangeName::SetIsFree(bool isFree)
{
	// The price and the tip come from the same flag, so the amount that OnBtnConfirm passes on
	// belongs to the text the player has read.
	price = isFree ? 0 : GameRules::NAME_DIAMONDS;
	textTip->text = Config::Str(isFree ? "string_xiugaimingzimianfei" : "string_xiugaimingzixiaohao500");
}

void ChangeName::OnBtnRandom() { userName->SetText(PickRandomName()); }

void ChangeName::OnBtnConfirm()
{
	// A name of exactly MAX_WIDTH is accepted. A name that fails either check sends nothing and
	// leaves the window open, so the player can correct it.
	if(PlayerName::Width(userName->GetText()) > PlayerName::MAX_WIDTH)
		MessageTip::ShowText("string_mingzizuiduoqigezi");
	else if(!FontFace::HasGlyphsFor(userName->GetText()))
		MessageTip::ShowText("string_name_unknown_letters");
	else
		PricedOrders::SendAt({.amount = price}, [this] { NetSender::UserSetName(userName->GetText()); });
}

REFLECT(UserInfo, WindowBase)
{
	FIELDS(head, textName, textLevel, textProgress, textId, textVip, gunLevel, textMember, slider, boyTog, girlTog);
	METHODS(OnBtnHead, OnBtnChangeName, OnBoy, OnGirl);
	ON_EVENT("user_chg_purl", ShowHead);
	HEARS(NameChanged, OnRenamed);
	ON_EVENT("user_free_chg_name", OnRenamingPrice);
}

REFLECT(UserInfoHead, WindowBase)
{
	METHODS(OnBtnHead);
	// The same event renews the picture in UserInfo, while this window has done its work and
	// closes.
	ON_EVENT("user_chg_purl", CloseWindow);
}

REFLECT(ChangeName, WindowBase)
{
	FIELDS(userName, textTip);
	METHODS(OnBtnRandom, OnBtnConfirm);
	HEARS(NameChanged, CloseWindow);
}
}
