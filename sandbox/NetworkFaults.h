#pragma once

#include "Texts.h"

#include <random>

namespace Rivu {
// Simulates a bad connection between the player and the sandbox. States keep their order: only answers to requests sent as OnceOnly
// come late or twice.
struct NetworkFaults {
	static inline double delaySeconds = 0, repeatSeconds = 0;
	// One message in so many is lost, on its way there or back; 0 for none. The same ones are lost each time.
	static inline unsigned losesOneIn = 0;
	static inline std::minstd_rand rng;
	static inline bool isAnswering = false;

	// Faults of single messages, by a part of their keys:  faults["table_info"] = "lost"
	static inline std::map<Text, Text> faults;
	static constexpr std::array KINDS{"lost", "late", "twice", "refused", "half", "closed"};
	// The keys of all answers so far.
	static inline std::set<Text> answered;

	static Text FaultOf(const Text &key)
	{
		for(const auto &[part, kind] : faults)
			if(key.find(part) != Text::npos)
				return kind;
		return "";
	}

	static bool IsLost(const Json &message)
	{
		if(!losesOneIn || rng() % losesOneIn)
			return false;
		Log::Info("lost: " + message.Dump().substr(0, 200));
		return true;
	}
};
}
