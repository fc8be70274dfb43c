// The customer service: its chat, its contact, and a page with frequent questions for platforms without a chat.
#include "CustomerService.h"

#include "client/View.h"
#include "client/core/AtStart.h"
#include "client/platform/SDKInterface.h"
#include "client/player/Me.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/windows/Popup.h"
#include "engine/system/Sdk.h"
#include "engine/system/Settings.h"

namespace Rivu {
AT_START
{
	Sdk::On("elvaShow", [](const Json &) { Popup::Show("ui_lobby", "help"); });
}

void ShowHelp()
{
	// With this value of `super_vip`, the VIP level decides.
	constexpr int VIP_LEVEL_DECIDES = -1, MIN_VIP_LEVEL = 3;
	const bool isFavoured = Me::super_vip() > 0 || (Me::super_vip() == VIP_LEVEL_DECIDES && Me::vip().level >= MIN_VIP_LEVEL);
	SDKInterface::Inst().ShowElva(isFavoured ? "1" : "0", Me::vip().level);
}

class BtnHelp : public Component {
public:
	void OnBtnHelp() { ShowHelp(); }
};

// Shows the customer service contact from the server.
class BtnAssistant : public Component {
public:
	void OnStart() override { node->SetActive(!Settings::GetText(Me::CONTACT_SETTING).empty()); }
	void OnBtnAssistant() { MessageBox::ShowText(Settings::GetText(Me::CONTACT_SETTING)); }
};

REFLECT(BtnHelp, Component) { METHODS(OnBtnHelp); }
REFLECT(BtnAssistant, Component) { METHODS(OnBtnAssistant); }
}
