/*
 * Shows a box with a title and a description beside the widget that is pressed. The pointer
 * components send "activity_tips_show" with their place and texts, and the box components of the
 * window hear it and lay themselves out through Tell. ActivityTips closes on the hide event or on
 * a later press; ActivityClickTips works only with presses, and remembers whose box is open.
 */
#include "ActivityTips.h"

#include "Input.h"
#include "Items.h"
#include "UI.h"
#include "View.h"

namespace Rivu {
void ActivityTipsPointer::TellOf(int32_t itemId)
{
	Obj<Config::Item> item = Config::GetItem(itemId);
	title = item ? Config::Str(item->itemName) : "";
	desc = item ? Texts::Replace(Config::Str(item->itemDesc), "|", "\n") : "";
}

void ActivityTipsPointer::OnPointerDown(const Pointer &)
{
	isHeld = true;
	EventCenter::Trigger("activity_tips_show", Word());
}

void ActivityTipsPointer::OnPointerUp(const Pointer &)
{
	// Only the widget that was held sends the hide event, and once, though OnDisable may follow
	// the release.
	if(std::exchange(isHeld, false) && autoHide)
		EventCenter::Trigger("activity_tips_hide");
}

void ActivityTipsPointer::OnDisable() { OnPointerUp({}); }

static void Tell(Ref<Node> box, Ref<Lettering> title, Ref<Lettering> desc, Args args)
{
	constexpr float BORDERS = 80;
	Vec3 at = args.At(0).As<Vec3>();
	// Keeps the depth of the box, as the cell may lie at another one.
	at.z = box->WorldPos().z;
	box->SetWorldPos(at);
	title->text = args.At(1).ToText();
	desc->text = args.At(2).ToText();
	box->size.y = desc->PreferredHeight() + BORDERS;
	if(!UI::canvas)
		return;
	// Within the screen: on the other side of its cell where there is no room above.
	std::array<Vec3, 4> screen = UI::canvas->WorldCorners(), own = box->WorldCorners();
	if(own[1].y > screen[1].y)
		box->localPos.y -= (1 - 2 * box->pivot.y) * box->size.y;
	at = box->WorldPos();
	// Corner 0 is at the left and 2 at the right: a box that sticks out by 30 on the left moves 30
	// to the right.
	at.x += std::max(screen[0].x - own[0].x, 0.f) - std::max(own[2].x - screen[2].x, 0.f);
	box->SetWorldPos(at);
}

void ActivityTips::OnEvtShow(Args args)
{
	Tell(bg, title, desc, args);
	autoHide = args.At(3).As<bool>();
	// A box that stays is hidden here and opened by the next OnFrame.
	bg->SetActive(autoHide);
}

// The press that asked for a box that stays does not close it.
void ActivityTips::OnFrame()
{
	if(autoHide)
		return;
	if(!bg->IsActive())
		bg->SetActive(true);
	else if(Input::Pressed()) {
		autoHide = true;
		bg->SetActive(false);
	}
}

void ActivityClickTips::OnEvtShow(Args args)
{
	constexpr int NAMES_ITS_CELL = 5;
	if(args.Size() >= NAMES_ITS_CELL)
		asked = args;
}

void ActivityClickTips::OnFrame()
{
	if(Input::Pressed())
		view->SetActive(false);
}

// When the press has closed what was open.
void ActivityClickTips::OnLateFrame()
{
	if(!Input::Pressed() && !asked)
		return;
	// OnFrame has already closed the view. A press on cell A stores its name and opens the box, a
	// second one finds the same name, clears it and leaves the box closed, so a third opens it
	// again. A press elsewhere stores an empty name.
	Args cell = std::exchange(asked, nullptr);
	Text before = std::exchange(lastClickObjName, cell ? cell.At(4).ToText() : "");
	if(!cell)
		return;
	if(before == lastClickObjName)
		return lastClickObjName.clear();
	Tell(view, title, desc, cell);
	view->SetActive(true);
}

REFLECT(ActivityTipsPointer, Component) { FIELDS(title, desc, autoHide); }
REFLECT(ActivityMagicTipsPointer, ActivityTipsPointer) {}
// Does not hear "activity_tips_hide", so the box outlasts the release of the finger.
REFLECT(ActivityClickTips, Component)
{
	FIELDS(view, title, desc);
	HEARS("activity_tips_show", OnEvtShow);
}
REFLECT(ActivityTips, Component)
{
	FIELDS(bg, title, desc, autoHide);
	HEARS("activity_tips_show", OnEvtShow);
	HEARS("activity_tips_hide", OnEvtHide);
}
}
