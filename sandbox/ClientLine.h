#pragma once

#include "engine/core/Json.h"

namespace Rivu {
// The line to the player's client, with the delays and faults of real ones.
class ClientLine {
public:
	using Receiver = std::function<void(Json)>;

	struct Connection {
		// Gets all messages: NetCenter, unless another receiver is given.
		Receiver receive{};
		// Returns the number of the player's visit, none while the player is away. Without it the first visit does not end.
		std::function<std::optional<int>()> getVisitNumber{};
		// Closes the line, where that is possible.
		std::function<void()> disconnect{};
	};

	// Why a message is sent. Answers to requests that clients send OnceOnly may come late or twice.
	enum class Cause { TIME, REQUEST, ONCE_ONLY_REQUEST };

	// The delay of each message.
	static constexpr double LATENCY_SECONDS = 0.06;

	explicit ClientLine(Receiver receive) { Connect({.receive = std::move(receive)}); }
	// Returns the previous connection.
	Connection Connect(Connection newConnection);
	const Connection &GetConnection() const { return connection; }
	void SetReceiver(Receiver receive) { connection.receive = std::move(receive); }

	// None while the player is away.
	std::optional<int> VisitNumber() const { return connection.getVisitNumber ? connection.getVisitNumber() : 1; }
	bool IsPlayerHere() const { return VisitNumber().has_value(); }

	void Send(Json message, double delaySeconds, Cause cause);
	// Hands over the messages whose time has come.
	void DeliverDue();
	// Drops messages that are on their way.
	void Clear() { queue.clear(); }

	// For tests: delays all messages, also those on their way.
	void SetLag(double seconds);
	// For tests: sends each message twice.
	void SetEcho(bool isOn) { sendsTwice = isOn; }

private:
	struct QueuedMessage {
		Json message;
		// A delayed message is not sent to the next visit.
		std::optional<int> visit;
	};

	// Spoils the message if a fault is set for it.
	void Enqueue(double sendTime, Json message);

	Connection connection;
	// By the time at which they are sent.
	std::multimap<double, QueuedMessage> queue;
	double lagSeconds = 0;
	bool sendsTwice = false;
};
}
