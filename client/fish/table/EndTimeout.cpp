#include "EndTimeout.h"

#include "NetCenter.h"
#include "Utils.h"

namespace Rivu {
void EndTimeout::ExpectMessage(Ref<Node> node, float seconds, Json message)
{
	Ref<EndTimeout> end;
	for(Ref<EndTimeout> known : node->GetAll<EndTimeout>())
		if(known->key == Utils::GetCmdAction(message) && known->IsSame(message))
			end = known;
	if(!end) {
		end = node->Add<EndTimeout>();
		end->key = Utils::GetCmdAction(message);
		NetCenter::Listen<&EndTimeout::OnMessage>(end->key, end.Get());
	}
	end->message = std::move(message);
	end->Cancel(&EndTimeout::Deliver);
	end->CallIn(&EndTimeout::Deliver, seconds);
}

void EndTimeout::CancelFor(Ref<Node> node, const Text &key)
{
	for(Ref<EndTimeout> end : node->GetAll<EndTimeout>())
		if(end->key == key)
			DestroyNow(end);
}

void EndTimeout::OnDestroy() { NetCenter::Ignore<&EndTimeout::OnMessage>(key, this); }

// Whether the other message ends the same effect: that of the same seat, and of the same drill.
bool EndTimeout::IsSame(const Json &other) const
{
	for(const char *whose : {"seatId", "drill_fishId"})
		if(Json own = message.At("result").At(whose); own && own.ToText() != other.At("result").At(whose).ToText())
			return false;
	return true;
}

void EndTimeout::OnMessage(const Json &other)
{
	if(IsSame(other))
		DestroyNow(this);
}

void EndTimeout::Deliver()
{
	isDelivering = true;
	NetCenter::Deliver(message);
	isDelivering = false;
}

REFLECT(EndTimeout, Component) {}
}
