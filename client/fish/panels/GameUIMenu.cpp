#include "GameUIMenu.h"

#include "BackKey.h"
#include "Me.h"
#include "MessageBox.h"
#include "MessageTip.h"
#include "NetSender.h"
#include "Numbers.h"
#include "Popup.h"
#include "TableSender.h"
#include "View.h"

namespace Rivu {
void GameUIMenu::OnStart()
{
	frame->SetActive(false);
	listener = New<TouchListener>();
	listener->enable = false;
	listener->panel = node;
	listener->onTouchBegin = {this, &GameUIMenu::OnTouch};
	TouchEngine::Add(listener);
	BackKey::RegisterBackKey({this, &GameUIMenu::GoBack});
}

void GameUIMenu::OnDestroy()
{
	TouchEngine::Remove(std::exchange(listener, nullptr));
	BackKey::DelBackKey({this, &GameUIMenu::GoBack});
}

void GameUIMenu::GoBack()
{
	if(menuVisible)
		Slide(panelHideX);
	else if(!Popup::IsAnyOpen())
		OnBtnLeave();
}

void GameUIMenu::Slide(float x)
{
	menuVisible = x == panelShowX;
	listener->enable = menuVisible;
	StopAllActions(frame);
	Actions way{MoveTo(0.1f, Vec2{x, frame->localPos.y})};
	if(!menuVisible)
		way.push_back(GAction::Hide());
	RunAction(frame, Sequence(way));
	EventCenter::Trigger(menuVisible ? "show_game_ui_menu" : "hide_game_ui_menu");
}

void GameUIMenu::OnBtnShowMenu()
{
	if(menuVisible)
		return Slide(panelHideX);
	frame->SetActive(true);
	// The menu is mirrored at the right edge, but its buttons stay readable.
	for(int i = 0; i < frame->ChildCount(); ++i)
		frame->Child(i)->localScale.x = node->localScale.x;
	frame->localPos.x = panelHideX;
	Slide(panelShowX);
}

bool GameUIMenu::OnTouch(Vec2)
{
	Slide(panelHideX);
	return false;
}

// The response opens the equipment.
void GameUIMenu::OnBtnChangeWeapon()
{
	NetSender::WeaponUnclockHall();
	MessageTip::ShowWhenSlow("game_activeGunCrg");
}

void GameUIMenu::OnBtnFishBook() { Popup::Show("ui_game", "fish_book"); }
void GameUIMenu::OnBtnSetting() { Popup::Show("ui_common", "setting"); }

void GameUIMenu::OnBtnLeave() { MessageBox::Ask(Config::Str("string_likaifangjian"), "string_leave", {this, &GameUIMenu::LeaveTable}); }

void GameUIMenu::LeaveTable() { NetSender::LeaveGame(); }

void GameUITestChip::Show(Args)
{
	textChip->text = "金币:" + Numbers::Format(Me::gold);
	textDiamond->text = "钻石:" + Numbers::Format(Me::diamond);
}

REFLECT(GameUIMenu, Component)
{
	FIELDS(frame, panelShowX, panelHideX);
	METHODS(OnBtnShowMenu, OnBtnChangeWeapon, OnBtnFishBook, OnBtnSetting, OnBtnLeave);
}

REFLECT(GameUITestChip, Component)
{
	FIELDS(textChip, textDiamond);
	ON_EVENT("text_gold_info_chg", Show);
	ON_EVENT("text_diamond_info_chg", Show);
}
}
