#include "UI_WeaponPanel.h"

#include "BackKey.h"
#include "Bag.h"
#include "Dock.h"
#include "Game.h"
#include "NoticeQueue.h"
#include "Settings.h"
#include "UI.h"
#include "UI_Skill.h"
#include "View.h"
#include "WinPanelPlaces.h"

namespace Rivu {
namespace {
	// Its place in the lower row, after lock and freeze.
	constexpr int SLOT = 2;
	constexpr float FOLD = 0.1f;
	constexpr const char *OPENED = "weapons_opened";
}

void UI_WeaponPanel::OnStart()
{
	root->localScale = {0, 0, 1};
	listener = New<TouchListener>();
	listener->enable = false;
	listener->panel = node;
	listener->onTouchBegin = {this, [this](Vec2) {
		Fold();
		return false;
	}};
	TouchEngine::Add(listener);
	ShowHand({});
}

void UI_WeaponPanel::ShowHand(Args)
{
	bool hasOne = false;
	for(Ref<UI_Skill> weapon : root->All<UI_Skill>())
		hasOne |= Bag::Count(weapon->itemID) > 0;
	hand->SetActive(hasOne && !Settings::GetInt(OPENED));
}

void UI_WeaponPanel::OnDestroy() { TouchEngine::Remove(std::exchange(listener, nullptr)); }

// What his own show says stands below it.
void UI_WeaponPanel::OnLateFrame()
{
	constexpr double LOOK = 3;
	if(isOpen && !WinPanelPlaces::IsStageFree() && Time::GameTime() > opened + LOOK)
		Fold();
	if(DockManager::inst && DockManager::inst->bottom.Size() > SLOT)
		node->SetWorldPos(DockManager::inst->bottom.At(SLOT)->WorldPos());
}

void UI_WeaponPanel::OnClick()
{
	if(isOpen)
		Fold();
	else if(!Game::play.isSkillDrill)
		ShowWeapon();
}

// It opens where goals are told, and a new level waits for it.
void UI_WeaponPanel::SetOpen(bool on)
{
	isOpen = listener->enable = on;
	Vec3 at = UI::canvas->ToLocal(root->WorldPos());
	if(on)
		WinPanelPlaces::Take(root, root->Child(0)->Size(), {{at.x, at.y}});
	else
		WinPanelPlaces::Leave(root);
	if(Ref<NoticePlace> goal = NoticePlace::Named("goal"))
		goal->node->SetActive(!on);
}

void UI_WeaponPanel::ShowWeapon()
{
	opened = Time::GameTime();
	StopAllActions(root);
	RunAction(root, ScaleTo(FOLD, 1, 1, 1));
	SetOpen(true);
	EventCenter::Trigger("weapons_unfold");
	Settings::SetInt(OPENED, 1);
	ShowHand({});
	BackKey::RegisterBackKey({this, &UI_WeaponPanel::Fold});
}

void UI_WeaponPanel::Fold()
{
	StopAllActions(root);
	RunAction(root, ScaleTo(FOLD, 0, 0, 1));
	SetOpen(false);
	BackKey::DelBackKey({this, &UI_WeaponPanel::Fold});
}

REFLECT(UI_WeaponPanel, Component)
{
	FIELDS(root, hand);
	METHODS(OnClick);
	HEARS("item_info_chg", ShowHand);
	HEARS("laser_begin", OnWeaponReady);
	HEARS("nbomb_begin", OnWeaponReady);
}
}
