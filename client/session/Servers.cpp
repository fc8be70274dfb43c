#include "Servers.h"

#include "Accounts.h"
#include "Config.h"
#include "Deployment.h"
#include "Global.h"
#include "Http.h"
#include "MessageBox.h"
#include "Sdk.h"

namespace Rivu {
namespace {
	struct Payment : Shared {
		void Pay()
		{
			constexpr int TIMEOUT_SECONDS = 5;
			Http::Get(Global::srvUrl + "pay/" + orderId, TIMEOUT_SECONDS, nullptr);
		}

		Text orderId;
	};

	// Asks for a confirmation, as a real platform does.
	void BeginPayment(const Json &order, bool asksPlayer)
	{
		Obj<Payment> payment = New<Payment>();
		payment->orderId = order.At("cpOrderid").ToText();
		if(!asksPlayer)
			return payment->Pay();
		Text goodsName = Texts::Lower(Config::Str(order.At("diamondName").ToText()));
		MessageBox::Ask(Texts::Format(Config::Str("string_sandbox_pays"), {order.At("price").ToText(), goodsName}), "string_pay",
			{payment.Get(), &Payment::Pay});
	}
}

void Servers::Use(const Text &address, const Text &settings, bool asksPlayer)
{
	if(!address.empty())
		Deployment::UseServer(address);
	if(!settings.empty())
		Deployment::Read(settings);
	if(address.empty() || Global::srvUrl.starts_with("https:"))
		return Accounts::UseAccountServer();
	Sdk::On("payDiamond", [asksPlayer](const Json &order) { BeginPayment(order, asksPlayer); });
	// A sandbox identifies its player by its own address.
	Sdk::GetPlatformInfo().login.Set("authorCode", Text(std::filesystem::path(Global::srvUrl).parent_path().filename()));
}
}
