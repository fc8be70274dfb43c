#pragma once

#include "client/core/Owned.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// Offers a new version of the application, or demands it: then there is only one button.
class ForceUpdate : public WindowBase {
public:
	using ForceUpdateCallback = Callback<void()>;

	// Opens a new box; null while no scene can show one.
	static Ref<ForceUpdate> Inst();
	// Without `onCancel` there is no way to cancel.
	void Show(const ForceUpdateCallback &onOk);
	void Show(const ForceUpdateCallback &onOk, const ForceUpdateCallback &onCancel);

	void OnbtnOk() { CallAndClose(callback1); }
	void OnbtnCancel() { CallAndClose(callback2); }
	void RemoveCallBack();

	void OnOpened() override { DelBackKey(); }
	void OnHide() override;

	// The box shown last, for scripts.
	static inline Owned<Ref<ForceUpdate>, ForceUpdate> forceUpdate;

	Ref<Node> btnOk, btnCancel;

private:
	void CallAndClose(const Callbacks<> &action);

	// For the buttons to accept and to cancel.
	Callbacks<> callback1, callback2;
};
}
