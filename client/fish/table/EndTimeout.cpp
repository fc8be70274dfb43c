#include "EndTimeout.h"

#include "NetCenter.h"
#include "Utils.h"

namespace Rivu {
void EndTimeout::Expect(Ref<Node> node, float seconds, Json message)
{
	Ref<EndTimeout> end;
	for(Ref<EndTimeout> known : node->GetAll<EndTimeout>())
		if(known->key == Utils::GetCmdAction(message) && known->IsSame(message))
			end = known;
	if(!end) {
		end = node->Add<EndTimeout>();
		end->key = Utils::GetCmdAction(message);
		NetCenter::Listen<&EndTimeout::Hear>(end->key, end.Get());
	}
	end->message = std::move(message);
	end->Cancel(&EndTimeout::Say);
	end->CallIn(&EndTimeout::Say, seconds);
}

void EndTimeout::Forget(Ref<Node> node, const Text &key)
{
	for(Ref<EndTimeout> end : node->GetAll<EndTimeout>())
		if(end->key == key)
			DestroyNow(end);
}

void EndTimeout::OnDestroy() { NetCenter::Ignore<&EndTimeout::Hear>(key, this); }

// Compares seat and drill.
bool EndTimeout::IsSame(const Json &other) const
{
	for(const char *whose : {"seatId", "drill_fishId"})
		if(Json own = message.At("result").At(whose); own && own.ToText() != other.At("result").At(whose).ToText())
			return false;
	return true;
}

void EndTimeout::Hear(const Json &other)
{
	if(IsSame(other))
		DestroyNow(this);
}

void EndTimeout::Say()
{
	isSaying = true;
	NetCenter::Deliver(message);
	isSaying = false;
}

REFLECT(EndTimeout, Component) {}
}
