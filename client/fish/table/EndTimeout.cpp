/*
 * Stands in for a server message that may get lost. ExpectMessage finds or adds the component for
 * that message and starts the time; the real message removes it, else the stored copy goes to
 * NetCenter, where the component listens, too.
 */
#include "EndTimeout.h"

#include "client/net/NetCenter.h"
#include "client/platform/Utils.h"

namespace Rivu {
void EndTimeout::ExpectMessage(Ref<Node> node, float seconds, Json message)
{
	const Text key = Utils::GetCmdAction(message);
	Ref<EndTimeout> timeout;
	for(Ref<EndTimeout> running : node->GetAll<EndTimeout>()) {
		if(Utils::GetCmdAction(running->message) == key && running->IsSame(message))
			timeout = running;
	}

	if(!timeout) {
		timeout = node->Add<EndTimeout>();
		NetCenter::Listen<&EndTimeout::OnMessage>(key, timeout.Get());
	}
	timeout->message = std::move(message);
	timeout->CallOnceIn(&EndTimeout::Deliver, seconds);
}

void EndTimeout::OnDestroy() { NetCenter::Ignore<&EndTimeout::OnMessage>(Utils::GetCmdAction(message), this); }

// Whether the other message ends the same effect: that of the same seat, and of the same drill.
bool EndTimeout::IsSame(const Json &other) const
{
	// A name that the stored message lacks is not compared: the end of a lock has no drill_fishId,
	// so the seat decides.
	for(const char *name : {"seatId", "drill_fishId"}) {
		const Json expected = message.At("result").At(name);
		if(expected && expected.ToText() != other.At("result").At(name).ToText())
			return false;
	}
	return true;
}

void EndTimeout::OnMessage(const Json &other)
{
	if(IsSame(other))
		DestroyNow(this);
}

void EndTimeout::Deliver() { NetCenter::Deliver(message); }

REFLECT(EndTimeout, Component) {}
}
