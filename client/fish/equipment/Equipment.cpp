/*
 * Switches the window among three pages, one of them active at a time. The wish for a page is kept
 * in wantedPage, outside any window: OpenAt or a script sets it, and the next ShowView uses it up.
 * The tab buttons go straight to Open, which loads a page when it is first needed and afterwards
 * only hides and shows it.
 */
#include "Equipment.h"

#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/net/CommonSender.h"
#include "client/player/Me.h"
#include "client/store/StoreSender.h"
#include "client/store/offers/WeaponLevelUpOffer.h"
#include "client/ui/tips/MessageTip.h"
#include "client/wallet/HandlerPlayerProperty.h"

using namespace std;

namespace Rivu {
namespace {
	// How scripts name the page with the wings.
	constexpr const char *WINGS = "翅膀";
}

void Equipment::ShowView()
{
	ShowDiamonds();
	// Reads the wish and clears it in one step, so it counts for one opening; without a new one,
	// the next opening shows the skins.
	const auto page = exchange(wantedPage.Mutable(), nullopt);
	if(page == WING_PAGE)
		OpenWings();
	else if(page == FORGE_PAGE && Me::IsForging()) {
		NetSender::RequestWeaponLevelUpGift();
		OpenForge();
	}
	else
		OpenSkins();
}

void Equipment::OnBtnForge()
{
	if(!Me::IsForging())
		return MessageTip::ShowText("string_shengjidao1000beipaokaiqiduanzao");
	OpenForge();
}

// Who leaves the forge gets the offer of the upgrade gift, unless the player has seen it already.
void Equipment::OnBtnClose()
{
	CloseWindow();
	if(isForgePage())
		WeaponLevelUpOffer::ShowIfNew();
}

void Equipment::OpenAt(Page page)
{
	// Stored before the request goes out, so that the page is known when the answer opens the
	// window.
	wantedPage = page;
	NetSender::WeaponUnclockHall();
}

void Equipment::SetWanted(Page page, bool isWanted)
{
	// Withdrawing a page clears the wish only if it is for that page: giving up the forge leaves a
	// wish for the wings alone.
	if(isWanted)
		wantedPage = page;
	else if(wantedPage() == page)
		wantedPage = nullopt;
}

void Equipment::ShowDiamonds() { textDiamond->text = Numbers::Format(HandlerPlayerProperty::diamond()); }
void Equipment::OpenForge() { Open(forge, "forge", btnForge); }
void Equipment::OpenSkins() { Open(changeGun, "changeGun", btnChangeGun); }
void Equipment::OpenWings() { Open(wing, "wing", btnWing); }

// The page is a reference to one of the three members, so a node loaded here is kept there for the
// next time.
void Equipment::Open(Ref<Node> &page, const char *name, Ref<Node> tab)
{
	for(Ref<Node> otherPage : {forge, changeGun, wing}) {
		if(otherPage && otherPage != page)
			otherPage->SetActive(false);
	}

	if(page)
		page->SetActive(true);
	else
		page = Asset::LoadPrefab(anchor, "ui_lobby", name);

	for(Ref<Node> button : {btnForge, btnChangeGun, btnWing}) {
		button->Find("on")->SetActive(button == tab);
		button->Find("off")->SetActive(button != tab);
	}
}

REFLECT(Equipment, WindowBase)
{
	FIELDS(btnForge, btnChangeGun, btnWing, textDiamond);
	AddProperty("isForgePage", &Equipment::isForgePage);
	METHODS(ShowView, OnBtnForge, OnBtnChangeGun, OnBtnWing, OnBtnClose);
	// Scripts choose the page by these two.
	AddStaticProperty(
		"showForge", [] { return Equipment::wantedPage() == Equipment::FORGE_PAGE; },
		+[](bool isWanted) { Equipment::SetWanted(Equipment::FORGE_PAGE, isWanted); });
	// Any text other than WINGS, the empty one included, withdraws the wish for the wings.
	AddStaticProperty(
		"showTap", [] { return Text(Equipment::wantedPage() == Equipment::WING_PAGE ? WINGS : ""); },
		+[](const Text &tab) { Equipment::SetWanted(Equipment::WING_PAGE, tab == WINGS); });
	HEARS(DiamondsChanged, ShowDiamonds);
}
}
