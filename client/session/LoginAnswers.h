#pragma once

#include "engine/core/Texts.h"
#include "engine/scene/Time.h"

namespace Rivu {
// What has answered the login over one connection.
class LoginAnswers {
public:
	// False when the message has arrived before.
	bool Add(const Text &message)
	{
		if(message == ROOMS)
			roomsTime = Time::GameTime();
		return messages.insert(message).second;
	}

	// The last answer tells of the slot machines. The login does not wait long for it.
	bool IsTooLateForMachines() const
	{
		constexpr double TIMEOUT_SECONDS = 3;
		return roomsTime && Time::GameTime() - *roomsTime > TIMEOUT_SECONDS;
	}

	static constexpr const char *ROOMS = "room_list";

private:
	std::set<Text> messages;
	// When the list of rooms arrived.
	std::optional<double> roomsTime;
};
}
