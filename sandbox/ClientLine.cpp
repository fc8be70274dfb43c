/*
 * Queues messages for the client by the time at which they are due, and spoils some of them on
 * request. Send works out the time and whether a copy goes along, Enqueue applies the fault set
 * for that message, and DeliverDue must be called again and again to hand over what is due. Each
 * entry remembers the visit in which it was queued and is dropped if another one has begun.
 */
#include "ClientLine.h"

#include "NetworkFaults.h"
#include "client/net/NetCenter.h"
#include "client/net/RequestTracker.h"
#include "client/platform/Utils.h"
#include "engine/core/RunGuarded.h"
#include "engine/scene/Time.h"

using namespace std;

namespace Rivu {
ClientLine::Connection ClientLine::Connect(Connection newConnection)
{
	if(!newConnection.receive)
		newConnection.receive = &NetCenter::Deliver;
	return exchange(connection, std::move(newConnection));
}

void ClientLine::Send(Json message, double delaySeconds, Cause cause)
{
	// Only answers to requests sent once are copied: an older state never comes after a newer one.
	const Text key = Utils::GetCmdAction(message);
	const bool isDelivery = key == "prod_delivery";
	const bool answersOnceOnly = cause == Cause::ONCE_ONLY_REQUEST;
	const bool isCopied = NetworkFaults::RepeatSeconds() > 0 && answersOnceOnly && (RequestTracker::WasSentOnceOnly(key) || isDelivery);
	const double faultSeconds = answersOnceOnly ? NetworkFaults::DelaySeconds() : 0;
	// At 100 seconds, with a delay of 10 and no lag or fault, this is 110.06.
	const double sendTime = Time::RealTime() + LATENCY_SECONDS + lagSeconds + delaySeconds + faultSeconds;
	if(cause != Cause::TIME || isDelivery)
		NetworkFaults::NoteAnswer(key);

	// Copies are queued first, because the last Enqueue moves the message away.
	if(sendsTwice)
		Enqueue(sendTime, message);
	else if(isCopied)
		Enqueue(sendTime + NetworkFaults::RepeatSeconds(), message);
	Enqueue(sendTime, std::move(message));
}

void ClientLine::DeliverDue()
{
	while(!queue.empty() && queue.begin()->first <= Time::RealTime()) {
		QueuedMessage queued = std::move(queue.begin()->second);
		// Taken out of the queue before the receiver runs, since that may send or clear messages
		// itself.
		queue.erase(queue.begin());
		if(queued.visit == VisitNumber() && !NetworkFaults::LoseIfDue(queued.message))
			RunGuarded("message", [&] { connection.receive(std::move(queued.message)); });
	}
}

void ClientLine::SetLag(double seconds)
{
	// From a lag of 0.5 to 2 each waiting message moves by 1.5 seconds, so their order stays.
	const double moreSeconds = seconds - exchange(lagSeconds, seconds);
	for(auto &[sendTime, queued] : exchange(queue, {}))
		queue.emplace(sendTime + moreSeconds, std::move(queued));
}

void ClientLine::Enqueue(double sendTime, Json message)
{
	using Fault = NetworkFaults::Fault;
	constexpr double LATE_SECONDS = 12, REPEAT_SECONDS = 1;
	constexpr int ERROR_CODE = 1;
	const optional<Fault> fault = NetworkFaults::FaultOf(Utils::GetCmdAction(message));
	Json result = message.At("result");

	if(fault == Fault::CLOSED && connection.disconnect)
		connection.disconnect();
	if(fault == Fault::LOST || fault == Fault::CLOSED)
		return;

	// Only this message is shifted, so those sent after it may overtake it.
	if(fault == Fault::LATE)
		sendTime += LATE_SECONDS;
	if(fault == Fault::TWICE)
		queue.emplace(sendTime + REPEAT_SECONDS, QueuedMessage{message, VisitNumber()});

	if(fault == Fault::REFUSED && result.IsObject())
		message.Set("result", {{"action", result.At("action")}, {"code", ERROR_CODE}});
	if(fault == Fault::HALF && result.IsObject()) {
		Json half = Json::Object();
		for(const auto &[name, value] : result.Members()) {
			// Keeps one member more than half, rounded down: 3 of 5, and a single one stays.
			if(half.Size() <= result.Size() / 2)
				half.Set(name, value);
		}
		message.Set("result", half);
	}

	queue.emplace(sendTime, QueuedMessage{std::move(message), VisitNumber()});
}
}
