#include "ActivityTips.h"

#include "Input.h"
#include "Items.h"
#include "View.h"

namespace Rivu {
void ActivityTipsPointer::TellOf(int32_t itemId)
{
	Obj<Config::Item> item = Config::GetItem(itemId);
	title = item ? Config::Str(item->itemName) : "";
	desc = item ? Texts::Replace(Config::Str(item->itemDesc), "|", "\n") : "";
}

void ActivityTipsPointer::OnPointerDown(const Pointer &) { EventCenter::Trigger("activity_tips_show", {node->WorldPos(), title, desc, autoHide}); }

void ActivityTipsPointer::OnPointerUp(const Pointer &)
{
	if(autoHide)
		EventCenter::Trigger("activity_tips_hide");
}

void ActivityTips::OnEvtShow(Args args)
{
	constexpr float BORDERS = 80;
	Vec3 at = args.At(0).As<Vec3>();
	at.z = bg->WorldPos().z;
	bg->SetWorldPos(at);
	title->text = args.At(1).ToText();
	desc->text = args.At(2).ToText();
	autoHide = args.At(3).As<bool>();
	bg->size.y = desc->PreferredHeight() + BORDERS;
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

REFLECT(ActivityTipsPointer, Component) { FIELDS(title, desc, autoHide); }
REFLECT(ActivityTips, Component)
{
	FIELDS(bg, title, desc, autoHide);
	HEARS("activity_tips_show", OnEvtShow);
	HEARS("activity_tips_hide", OnEvtHide);
}
}
