/*
 * Turns the server's list of entry names into the buttons of a drawer that folds and unfolds. The
 * handler of "menu_list" has Apply filter and store the names, then triggers an event on which
 * LobbyUI calls InitList to fill the buttons. A tap goes the other way: the button's index leads
 * to a name in menuLists, and the name to an entry of the table with its action. Buttons and names
 * therefore have to stay in the same order.
 */
#include "LobbyMenu.h"

#include "MedalShop.h"
#include "client/View.h"
#include "client/account/CustomerService.h"
#include "client/core/Global.h"
#include "client/messages/LobbyMessages.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/widgets/GameRedDot.h"
#include "client/ui/windows/Popup.h"
#include "engine/anim/Tween.h"

using namespace std;

namespace Rivu {
namespace {
	// The answers to these requests open the windows.
	void OpenCalendar()
	{
		NetSender::SignInInfo();
		MessageTip::ShowWhenSlow("month_checkin_fish_update_new");
	}

	void OpenMail()
	{
		NetSender::RequestMailInfo();
		NetSender::RequestPrivateMailInfo();
		MessageTip::ShowWhenSlow("message_list");
	}

	// ENTRIES uses designated initializers, which C++ accepts only in the order in which these
	// fields are declared.
	struct Entry {
		const char *name, *picture, *text;
		// The name of the entry's red dot, if it has one.
		const char *dot = nullptr;
		// A plain function pointer, so a lambda in the table must not capture anything.
		void (*open)();
	};

	const Entry ENTRIES[] = {
		{
			.name = "btn_checkin",
			.picture = "calendar",
			.text = "string_menu_checkin",
			.dot = "checkin",
			.open = &OpenCalendar,
		},
		{
			.name = "btn_notice",
			.picture = "news",
			.text = "string_menu_notice",
			.open = [] { Popup::Show("ui_lobby", "notice"); },
		},
		{
			.name = "btn_mail",
			.picture = "mail",
			.text = "string_menu_mail",
			.dot = "message_inbox",
			.open = &OpenMail,
		},
		{
			.name = "btn_huanqu",
			.picture = "medal",
			.text = "string_menu_medals",
			.open = &MedalShop::Open,
		},
		{
			.name = "btn_code",
			.picture = "key",
			.text = "string_menu_code",
			.open = [] { Popup::Show("ui_lobby", "code_view"); },
		},
		{
			.name = "btn_music",
			.picture = "tools",
			.text = "string_setting_title",
			.open = [] { Popup::Show("ui_common", "setting"); },
		},
		{
			.name = "btn_help",
			.picture = "question",
			.text = "string_menu_help",
			.open = &ShowHelp,
		},
	};

	constexpr float FOLDED_HEIGHT = 74;
	constexpr float LIST_MARGIN = 10;
	constexpr float ENTRY_HEIGHT = 63;

	// Compares the text of the names, not their addresses. Null for a name that is not in the
	// table: its button then keeps its former look, and a tap on it does nothing.
	const Entry *FindEntry(const Text &name)
	{
		auto entry = ranges::find(ENTRIES, name, &Entry::name);
		return entry == end(ENTRIES) ? nullptr : entry;
	}
}

void LobbyMenu::Apply(const MenuList &msg)
{
	vector<Text> names = msg.menus;
	// Some builds have no customer service. Of the others, those of some stores have no gift codes.
	if(Global::disableCSButton())
		erase(names, "btn_help");
	else if(App::platformName == "ios" || App::platformName == "windows")
		erase(names, "btn_code");
	menuLists = names;
}

void LobbyMenu::InitList()
{
	// Goes through all buttons, not only the used ones, so that a shorter list hides what a longer
	// one has shown. With three names, buttons 0 to 2 are visible, and only 0 and 1 have a line
	// below them.
	for(int i = 0; i < menus.Size(); ++i) {
		menus.At(i)->node->SetActive(i < menuCount());
		if(i < menuCount())
			SetMenu(menus.At(i), menuLists[i]);
		if(Ref<Node> line = menus.At(i)->node->Find("line"))
			line->SetActive(i < menuCount() - 1);
	}
	board->size.y = Height();
}

void LobbyMenu::ShowMenu(bool show)
{
	const char *clip = show ? "open" : "close";
	if(menuLists.empty())
		return;
	// Must be set before Height is called below, which depends on it.
	isOpen = show;
	node->SetActive(true);
	ani->SetInt("aniType", show ? menuCount() : 0);
	ani->Play(clip);
	// Lasts as long as the clip, so that the board and the animation finish together.
	Tween::Size(board, {board->size.x, Height()}, ani->ClipLength(clip));
}

void LobbyMenu::OnClickButton(int index)
{
	// The cast turns a negative index into a huge one, so this one comparison covers both ends.
	if(size_t(index) >= menuLists.size())
		return;
	if(const Entry *entry = FindEntry(menuLists[index]))
		entry->open();
}

void LobbyMenu::SetMenu(Ref<Button> button, const Text &name)
{
	constexpr Vec2 DOT_POINT{20, 20};
	const Entry *entry = FindEntry(name);
	if(!entry)
		return;

	button->node->Find("icon")->Get<Image>()->sprite = entry->picture;
	button->node->Find("text")->Get<Label>()->text = Config::Str(entry->text);

	// Looks among hidden nodes too, since InitList can run again and would otherwise add a second
	// dot to the same button.
	Ref<GameRedDot> dot = button->node->FindFirst<GameRedDot>(WITH_HIDDEN);
	if(entry->dot && !dot) {
		dot = Asset::LoadPrefab<GameRedDot>(button->node, "ui_common", "notice");
		if(dot)
			dot->node->localPos = DOT_POINT;
	}
	if(dot)
		dot->SetDotName(entry->dot ? entry->dot : "");
}

// With three entries the open drawer is 74 + 10 + 3 * 63 = 273 high, and the folded one 74.
float LobbyMenu::Height() const { return FOLDED_HEIGHT + (isOpen ? LIST_MARGIN + float(menuCount()) * ENTRY_HEIGHT : 0); }

HANDLE("menu_list", const MsgMenuList &msg)
{
	// The names have to be stored before the event, whose listener reads them.
	LobbyMenu::Apply(msg);
	EventCenter::Trigger("lobby_menu_list");
}

REFLECT(LobbyMenu, Component)
{
	FIELDS(board, ani, menus);
	METHODS(OnClickButton);
}
}
