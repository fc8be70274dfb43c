/*
 * Shows the box for a new version and runs the caller's action when a button is pressed. Callers
 * open it with Inst and then call one of the Show methods, which register the actions. Each way
 * out clears both lists.
 */
#include "ForceUpdate.h"

#include "client/View.h"
#include "client/ui/windows/Popup.h"

namespace Rivu {
Ref<ForceUpdate> ForceUpdate::Inst()
{
	forceUpdate = Popup::Show<ForceUpdate>("slots_loading", "force_update");
	return forceUpdate();
}

void ForceUpdate::Show(const ForceUpdateCallback &onOk)
{
	callback1.AddOnce(onOk);
	btnCancel->SetActive(false);
	// With the cancel button hidden, the remaining button moves to the middle position.
	btnOk->localPos.x = 0;
}

void ForceUpdate::Show(const ForceUpdateCallback &onOk, const ForceUpdateCallback &onCancel)
{
	callback1.AddOnce(onOk);
	callback2.AddOnce(onCancel);
}

void ForceUpdate::RemoveCallBack()
{
	callback1.Clear();
	callback2.Clear();
}

void ForceUpdate::OnHide() { RemoveCallBack(); }

void ForceUpdate::CallAndClose(const Callbacks<> &action)
{
	// `action` refers to one of the two lists that RemoveCallBack clears, so it has to be called
	// first.
	action.Call();
	RemoveCallBack();
	Destroy(node);
}

REFLECT(ForceUpdate, WindowBase)
{
	FIELDS(btnOk, btnCancel);
	METHODS(OnbtnOk, OnbtnCancel);
	STATICS(forceUpdate);
}
}
