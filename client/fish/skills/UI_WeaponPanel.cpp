/*
 * Unfolds a panel of weapons from one button, and picks the weapon that the button shows. At the
 * start and with each change of items, ShowButton lets ChooseWeapon refresh the counts, then sets
 * icon, number and grey shades from them. `openedAt` alone tells whether the panel is open;
 * SetOpen writes it, together with the panel's reserved place.
 */
#include "UI_WeaponPanel.h"

#include "UI_Skill.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/WeaponEvents.h"
#include "client/player/PlayerSetting.h"
#include "client/ui/docks/Dock.h"
#include "client/ui/windows/BackKey.h"
#include "client/wallet/HandlerPlayerProperty.h"

using namespace std;

namespace Rivu {
namespace {
	// Place in the lower row of buttons, after lock and freeze.
	constexpr int PLACE_IN_ROW = 2;
	constexpr float FOLD_SECONDS = 0.1f;
	// How many weapons this player has seen.
	const PlayerSetting KNOWN_COUNT{"weapons_known_"};
}

void UI_WeaponPanel::OnStart()
{
	// The root begins where the unfolded panel belongs. That offset is kept for Fold, and the root
	// then starts folded, at the button with scale 0.
	place = root->localPos.Flat();
	root->localPos = {};
	root->localScale = {0, 0, 1};
	listener = TouchEngine::AddPanel({
		.node = node,
		.isOpen = [this] { return openedAt.has_value(); },
		.close = {this, &UI_WeaponPanel::ClosePanel},
	});
	ShowButton();
}

void UI_WeaponPanel::OnLateFrame()
{
	// A panel opened during a show stays for at least this time, instead of closing at once.
	constexpr double MIN_OPEN_SECONDS = 3;
	dot->SetActive(HasUnseenWeapons() && !openedAt);
	// Makes room for the player's own shows.
	if(openedAt && !TableStage::IsFree() && Time::GameTime() > *openedAt + MIN_OPEN_SECONDS)
		ClosePanel();
	if(DockManager::inst && DockManager::inst->bottom.Size() > PLACE_IN_ROW)
		node->SetWorldPos(DockManager::inst->bottom.At(PLACE_IN_ROW)->WorldPos());
}

void UI_WeaponPanel::OnDestroy() { TouchEngine::Remove(exchange(listener, nullptr)); }

void UI_WeaponPanel::OnClick()
{
	if(openedAt)
		ClosePanel();
	else if(!Game::play.isSkillDrill())
		ShowWeapon();
}

void UI_WeaponPanel::ShowButton()
{
	// Comes first, because everything below reads the counts and the choice that it sets.
	ChooseWeapon();
	for(Ref<UI_Skill> weapon : root->FindAll<UI_Skill>()) {
		weapon->node->Get<Image>()->grey = weapon->iconImage->grey = !weaponCounts[weapon->itemID];
		// Without any weapon, the bomb's picture stands on the button, and the count is hidden.
		if(weapon->itemID == (shownWeapon ? shownWeapon : ItemId::NBOMB))
			icon->sprite = weapon->iconImage->sprite;
	}
	count->SetActive(shownWeapon);
	numText->text = Numbers::FormatShort(weaponCounts[shownWeapon]);

	// Follows the total down when weapons are used. If 5 are known and 2 are used, it becomes 3,
	// so the next one won lights the dot.
	if(TotalCount() < KNOWN_COUNT.GetInt())
		KNOWN_COUNT.SetInt(TotalCount());
}

void UI_WeaponPanel::ChooseWeapon()
{
	// On the first pass each owned weapon seems to rise from 0, which must not count as a win.
	const bool isFirst = weaponCounts.empty();
	int strongest = 0;
	for(Ref<UI_Skill> weapon : root->FindAll<UI_Skill>()) {
		const int itemId = weapon->itemID;
		const int64_t owned = HandlerPlayerProperty::GetItemCount(itemId);
		const int64_t ownedBefore = exchange(weaponCounts[itemId], owned);
		// A later weapon replaces an earlier one, except that no other kind replaces a laser. The
		// order of the buttons therefore decides within a kind.
		if(owned && (ItemId::IsLaser(itemId) || !ItemId::IsLaser(strongest)))
			strongest = itemId;
		if(owned > ownedBefore && !isFirst)
			shownWeapon = itemId;
	}

	// The weapon shown stays until it is used up.
	if(!HandlerPlayerProperty::GetItemCount(shownWeapon))
		shownWeapon = strongest;
}

int64_t UI_WeaponPanel::TotalCount() const
{
	int64_t total = 0;
	for(auto [itemId, number] : weaponCounts)
		total += number;
	return total;
}

bool UI_WeaponPanel::HasUnseenWeapons() const { return TotalCount() > KNOWN_COUNT.GetInt(); }

void UI_WeaponPanel::ShowWeapon()
{
	Fold(1);
	SetOpen(true);
	EventCenter::Trigger("evt_weapons_unfold");
	KNOWN_COUNT.SetInt(TotalCount());
	BackKey::RegisterBackKey({this, &UI_WeaponPanel::ClosePanel});
}

void UI_WeaponPanel::ClosePanel()
{
	// The events of a ready weapon lead here even if the panel is closed, so each step has to bear
	// a repeat.
	Fold(0);
	SetOpen(false);
	BackKey::DelBackKey({this, &UI_WeaponPanel::ClosePanel});
}

// It comes out of its button, and goes back there.
void UI_WeaponPanel::Fold(float scale)
{
	// A fold that still runs would otherwise pull the root the other way.
	StopAllActions(root);
	RunAction(root, Spawn({ScaleTo(FOLD_SECONDS, scale), MoveTo(FOLD_SECONDS, place * scale)}));
}

void UI_WeaponPanel::SetOpen(bool isOpen)
{
	openedAt = isOpen ? optional(Time::GameTime()) : nullopt;
	// Computed from the button, since the root itself is still on its way.
	if(isOpen)
		WinPanelPlaces::Reserve(root, root->Child(0)->WholeSize(), {Position::GetNodePositionUI(*node) + place});
	else
		WinPanelPlaces::Release(root);
}

REFLECT(UI_WeaponPanel, Component)
{
	FIELDS(root, dot, count, icon, numText);
	METHODS(OnClick);
	ON_EVENT("item_info_chg", ShowButton);
	HEARS(LaserReady, ClosePanel);
	HEARS(NbombReady, ClosePanel);
}
}
