/*
 * Stands in for a server message that may fail to come. Expect puts a LateEnd on the node and
 * listens for the message's key. If Hear gets a matching message in time, the LateEnd is
 * destroyed; otherwise Say delivers the stored message through NetCenter.
 */
#include "LateEnd.h"

#include "NetCenter.h"
#include "Utils.h"

namespace Rivu {
void LateEnd::Expect(Ref<Node> node, float seconds, Json message)
{
	Ref<LateEnd> end;
	for(Ref<LateEnd> known : node->GetAll<LateEnd>())
		if(known->key == Utils::GetCmdAction(message) && known->IsSame(message))
			end = known;
	// Expecting the same end again replaces the message and restarts the wait, so one end has one
	// timer and one listener.
	if(!end) {
		end = node->Add<LateEnd>();
		end->key = Utils::GetCmdAction(message);
		NetCenter::Listen<&LateEnd::Hear>(end->key, end.Get());
	}
	end->message = std::move(message);
	end->Cancel(&LateEnd::Say);
	end->CallIn(&LateEnd::Say, seconds);
}

void LateEnd::Forget(Ref<Node> node, const Text &key)
{
	for(Ref<LateEnd> end : node->GetAll<LateEnd>())
		if(end->key == key)
			DestroyNow(end);
}

void LateEnd::OnDestroy() { NetCenter::Ignore<&LateEnd::Hear>(key, this); }

// Of the same seat, and the same drill.
bool LateEnd::IsSame(const Json &other) const
{
	// A field that the stored message lacks is not compared: without a "drill_fishId", the seat
	// alone decides.
	for(const char *whose : {"seatId", "drill_fishId"})
		if(Json own = message.At("result").At(whose); own && own.ToText() != other.At("result").At(whose).ToText())
			return false;
	return true;
}

void LateEnd::Hear(const Json &other)
{
	if(IsSame(other))
		DestroyNow(this);
}

void LateEnd::Say()
{
	isSaying = true;
	NetCenter::Deliver(message);
	isSaying = false;
}

REFLECT(LateEnd, Component) {}
}
