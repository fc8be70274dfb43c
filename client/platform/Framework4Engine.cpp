/*
 * Receives messages from the platform's side and passes them on as events of the game. Instance
 * makes the one receiver at its first call, on a node that outlives scene changes, and gives
 * customer service the name of that node.
 */
#include "Framework4Engine.h"

#include "client/core/EventCenter.h"
#include "client/player/Me.h"
#include "engine/core/Log.h"

namespace Rivu {
Ref<Framework4Engine> Framework4Engine::Instance()
{
	static Ref<Framework4Engine> instance;
	if(!instance) {
		Ref<Node> holder = NewNode("Framework4Engine");
		KeepAcrossScenes(holder);
		// Set before the SDK calls below, so that a call of Instance from within them finds this
		// one and makes no second.
		instance = holder->Add<Framework4Engine>();
		SDKInterface::CallCustomerService({{"cmd", "elvaRegister"}, {"name", holder->name}});
		SDKInterface::Inst();
	}
	return instance;
}

void Framework4Engine::OnJavaMessage(Text msg)
{
	Json answer = Json::ParseObject(msg);
	// A message without "cmd" is dropped.
	if(Text event = answer.At("cmd").ToText(); !event.empty())
		EventCenter::Trigger(event, {answer});
}

void Framework4Engine::OnIOSTipCallBack(Text msg)
{
	// The message becomes the end of the event's name: without a verify event, "1" triggers
	// "evt_oniostipcallback_1".
	EventCenter::Trigger((Me::verifyEvent().empty() ? "evt_oniostipcallback_" : Me::verifyEvent()) + msg);
}

void Framework4Engine::OnAIHelpInitialized(Text str)
{
	constexpr float SETTLE_SECONDS = 0.5f;
	Log::Info(str);
	CallIn(&Framework4Engine::SetHelpLanguage, SETTLE_SECONDS);
}

void Framework4Engine::SetHelpLanguage() { SDKInterface::CallCustomerService({{"cmd", "elvaLanguage"}, {"language", "zh_CN"}}); }

REFLECT(Framework4Engine, Component) { METHODS(OnJavaMessage, OnOCMessage, OnIOSTipCallBack, OnAIHelpInitialized); }
REFLECT(SDKCallback, Framework4Engine) {}
}
