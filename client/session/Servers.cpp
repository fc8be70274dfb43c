/*
 * Points the game at a server and settles how login and payment work there. Use takes the address
 * first and the settings second, and only then decides between the sandbox's phone and the account
 * server. In a sandbox, a payment order from the game becomes a plain request to the server, with
 * or without a question to the player.
 */
#include "Servers.h"

#include "client/core/Deployment.h"
#include "client/core/Global.h"
#include "client/platform/MacInterface.h"
#include "client/tables/Config.h"
#include "client/ui/questions/MessageBox.h"
#include "engine/core/Format.h"
#include "engine/system/Http.h"
#include "engine/system/Sdk.h"

using namespace std;

namespace Rivu {
namespace {
	void Pay(const Text &orderId)
	{
		constexpr int TIMEOUT_SECONDS = 5;
		Http::Get(Global::srvUrl() + "pay/" + orderId, TIMEOUT_SECONDS, nullptr);
	}

	// Asks for a confirmation, as a real platform does.
	void AskForPayment(const Json &order)
	{
		const Text goodsName = Texts::Lower(Config::Str(order.At("diamondName").ToText()));
		const Text question = Texts::Format(Config::Str("string_sandbox_pays"), {order.At("price").ToText(), goodsName});
		// The order id is copied into the callback, as the player may answer long after `order` is
		// gone.
		MessageBox::Ask(question, "string_pay", [orderId = order.At("cpOrderid").ToText()] { Pay(orderId); });
	}

	// "secret" for "http://127.0.0.1:8080/secret/".
	Text LastFolder(const Text &url) { return filesystem::path(url).parent_path().filename(); }

	// The phone of a sandbox's player, who pays nothing and is known by the sandbox's own address.
	void UseSandboxPhone(Servers::Confirmation confirmation)
	{
		if(confirmation == Servers::BY_PLAYER)
			Sdk::On("payDiamond", AskForPayment);
		else
			Sdk::On("payDiamond", [](const Json &order) { Pay(order.At("cpOrderid").ToText()); });
		Sdk::GetPhone().login.Set("authorCode", LastFolder(Global::srvUrl()));
	}
}

void Servers::Use(const Text &address, const Text &settings, Confirmation confirmation)
{
	if(!address.empty())
		Deployment::UseServer(address);
	if(!settings.empty())
		Deployment::Read(settings);

	// Settings alone never make a sandbox, even if they lead to a local server; an address must be
	// given too.
	const bool isSandbox = !address.empty() && Deployment::IsLocal();
	if(isSandbox)
		UseSandboxPhone(confirmation);
	else
		MacInterface::UseAccountServer();
}
}
