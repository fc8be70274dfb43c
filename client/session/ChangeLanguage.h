#pragma once

#include "client/core/Namespaces.h"
#include "client/ui/windows/WindowBase.h"

namespace NS_SLOTS {
// The choice of a language: on the first start, and later from the login and the settings. A new choice unloads all content
// and returns to the login.
class ChangeLanguage : public WindowBase {
public:
	void OnStart() override;
	void OnBtnCN() { Choose("CN"); }
	void OnBtnTW() { Choose("TW"); }
	void OnBtnEN() { Choose("EN"); }
	void OnBtnHide() { Destroy(node); }

	Ref<Image> title, btnCN, btnTW, btnEN;
	Ref<Node> btnClose;

private:
	void Choose(const Text &lang);
	void GotoLogin();
	void ReloadContent();

	bool firstInstall = false;
};
}
