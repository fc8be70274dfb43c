/*
 * Shows and hides tooltip boxes. A pressed widget raises a TipRequest, which both kinds of box
 * hear. ActivityTips shows it until the widget's release triggers the hide event, or until the
 * next press if `autoHide` is off. ActivityClickTips takes just the requests that name a cell, and
 * opens its box late in the frame, once OnFrame has dealt with the press.
 */
#include "ActivityTips.h"

#include "client/View.h"
#include "client/core/Raise.h"
#include "client/tables/Items.h"
#include "client/ui/windows/UI.h"
#include "engine/system/Input.h"

using namespace std;

namespace Rivu {
namespace {
	// Keeps the box on the screen: below its cell when there is no room above it.
	void KeepOnScreen(Ref<Node> box)
	{
		const Rect screen = UI::canvas()->WorldRect();
		const Rect area = box->WorldRect();
		// With a pivot at the lower edge, a box 200 high moves down by 200, so its top comes to
		// where its bottom was.
		if(area.top > screen.top)
			box->localPos.y -= (1 - 2 * box->pivot.y) * box->size.y;
		Vec3 pos = box->WorldPos();
		pos.x += max(screen.left - area.left, 0.f) - max(area.right - screen.right, 0.f);
		box->SetWorldPos(pos);
	}

	void FillBox(Ref<Node> box, Ref<LabelBase> title, Ref<LabelBase> desc, const TipRequest &request)
	{
		constexpr float BORDERS_HEIGHT = 80;
		box->SetWorldPos({request.position.x, request.position.y, box->WorldPos().z});
		title->text = request.title;
		desc->text = request.desc;
		// Needs the new text: a description 120 high makes a box of 200, which KeepOnScreen then
		// measures.
		box->size.y = desc->PreferredHeight() + BORDERS_HEIGHT;
		if(UI::canvas())
			KeepOnScreen(box);
	}
}

void ActivityTipsPointer::DescribeItem(int itemId)
{
	Obj<Config::Item> item = Config::GetItem(itemId);
	title = item ? Config::Str(item->itemName) : "";
	desc = item ? Texts::Replace(Config::Str(item->itemDesc), "|", "\n") : "";
}

void ActivityTipsPointer::OnPointerDown(const Pointer &)
{
	isHeld = true;
	Raise(Tip());
}

void ActivityTipsPointer::EndHold()
{
	// Release and disabling both come here. The exchange lets only the first hide the box, and a
	// widget that isn't held leaves another's box alone.
	const bool wasHeld = exchange(isHeld, false);
	if(wasHeld && autoHide)
		EventCenter::Trigger("activity_tips_hide");
}

void ActivityTips::OnFrame()
{
	if(stayingBox == OPENING) {
		stayingBox = OPEN;
		bg->SetActive(true);
	}
	else if(stayingBox == OPEN && Input::WasPressed()) {
		stayingBox = CLOSED;
		bg->SetActive(false);
	}
}

void ActivityTips::OnEvtShow(const TipRequest &request)
{
	FillBox(bg, title, desc, request);
	// A box with `autoHide` counts as CLOSED, so OnFrame leaves it to the hide event.
	stayingBox = request.autoHide ? CLOSED : OPENING;
	bg->SetActive(request.autoHide);
}

void ActivityClickTips::OnFrame()
{
	if(Input::WasPressed())
		view->SetActive(false);
}

// Runs after OnFrame, when the press has closed the open box.
void ActivityClickTips::OnLateFrame()
{
	if(!Input::WasPressed() && !request)
		return;

	optional<TipRequest> tip = exchange(request, nullopt);
	// After a press on cell A the name is A; a second press finds it equal and clears it, so a
	// third opens the box again. A press elsewhere brings no request and leaves the name empty.
	const Text openCell = exchange(lastClickObjName, tip ? tip->cell : "");
	if(!tip)
		return;
	// A second press on the open cell only closes its box.
	if(openCell == lastClickObjName)
		return lastClickObjName.clear();
	FillBox(view, title, desc, *tip);
	view->SetActive(true);
}

void ActivityClickTips::OnEvtShow(const TipRequest &tip)
{
	if(!tip.cell.empty())
		request = tip;
}

REFLECT(ActivityTipsPointer, Component) { FIELDS(title, desc, autoHide); }
REFLECT(TipsOnButton, ActivityTipsPointer) {}
REFLECT(ActivityMagicTipsPointer, ActivityTipsPointer) {}

REFLECT(ActivityClickTips, Component)
{
	FIELDS(view, title, desc);
	HEARS(TipRequest, OnEvtShow);
}

REFLECT(ActivityTips, Component)
{
	FIELDS(bg, title, desc);
	HEARS(TipRequest, OnEvtShow);
	ON_EVENT("activity_tips_hide", OnEvtHide);
}
}
