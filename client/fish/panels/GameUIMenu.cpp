/*
 * Slides the table's menu in and out, and carries out its buttons. The buttons for a choice close
 * the menu first and then act. Leaving takes a question, reached by button or back key, and only
 * its answer calls LeaveTable. isOpen changes when a slide begins, not when it ends, so a press
 * during the slide turns it round.
 */
#include "GameUIMenu.h"

#include "client/View.h"
#include "client/fish/table/TableSender.h"
#include "client/net/CommonSender.h"
#include "client/net/NetSender.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/BackKey.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace Rivu {
void GameUIMenu::OnStart()
{
	frame->SetActive(false);
	listener = TouchEngine::AddPanel({
		.node = node,
		.isOpen = [this] { return isOpen; },
		.close = {this, &GameUIMenu::SlideOut},
	});
	// Registered for as long as the menu exists, open or not, since the key also leads to the
	// question about leaving.
	BackKey::RegisterBackKey({this, &GameUIMenu::GoBack});
}

void GameUIMenu::OnDestroy()
{
	TouchEngine::Remove(exchange(listener, nullptr));
	BackKey::DelBackKey({this, &GameUIMenu::GoBack});
}

void GameUIMenu::OnBtnShowMenu()
{
	if(isOpen)
		return SlideOut();
	// The menu is mirrored at the right edge, but its buttons stay readable.
	for(Ref<Node> child : frame->Children())
		child->localScale.x = node->localScale.x;
	SlideIn();
}

// The answer opens the equipment.
void GameUIMenu::OnBtnChangeWeapon()
{
	SlideOut();
	NetSender::WeaponUnclockHall();
	MessageTip::ShowWhenSlow("game_activeGunCrg");
}

void GameUIMenu::OnBtnFishBook()
{
	SlideOut();
	Popup::Show("ui_game", "fish_book");
}

void GameUIMenu::OnBtnSetting()
{
	SlideOut();
	Popup::Show("ui_common", "setting");
}

void GameUIMenu::OnBtnLeave()
{
	SlideOut();
	AskToLeave();
}

void GameUIMenu::GoBack()
{
	// One press does one thing: it closes an open menu, or asks about leaving if no window is
	// open.
	if(isOpen)
		SlideOut();
	else if(!Popup::IsAnyOpen())
		AskToLeave();
}

void GameUIMenu::SlideIn()
{
	isOpen = true;
	// A slide-out still running ends with Hide, which would make the reopened menu vanish.
	StopAllActions(frame);
	frame->SetActive(true);
	frame->localPos.x = panelHideX;
	RunAction(frame, MoveTo(SLIDE_SECONDS, Vec2{panelShowX, frame->localPos.y}));
	EventCenter::Trigger("show_game_ui_menu");
}

void GameUIMenu::SlideOut()
{
	isOpen = false;
	StopAllActions(frame);
	RunAction(frame, Sequence({MoveTo(SLIDE_SECONDS, Vec2{panelHideX, frame->localPos.y}), GAction::Hide()}));
	EventCenter::Trigger("hide_game_ui_menu");
}

void GameUIMenu::AskToLeave() { MessageBox::Ask(Config::Str("string_likaifangjian"), "string_leave", {this, &GameUIMenu::LeaveTable}); }
void GameUIMenu::LeaveTable() { NetSender::LeaveGame(); }

REFLECT(GameUIMenu, Component)
{
	FIELDS(frame, panelShowX, panelHideX);
	METHODS(OnBtnShowMenu, OnBtnChangeWeapon, OnBtnFishBook, OnBtnSetting, OnBtnLeave);
}
}
