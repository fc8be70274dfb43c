#pragma once

#include "engine/core/Json.h"
#include "engine/core/Log.h"

#include <random>

namespace Rivu {
// Simulates a bad connection between the player and the sandbox. States keep their order: only answers to requests sent as OnceOnly
// come late or twice.
class NetworkFaults {
public:
	// Answers come `seconds` later; 0 for a good line.
	static void DelayAnswers(double seconds) { delaySeconds = seconds; }
	static double DelaySeconds() { return delaySeconds; }
	// Answers come once more after `seconds`; 0 for a good line.
	static void RepeatAnswers(double seconds) { repeatSeconds = seconds; }
	static double RepeatSeconds() { return repeatSeconds; }

	// One message in `count` is lost, on its way there or back; 0 for none.
	static void LoseOneIn(unsigned count) { losesOneIn = count; }
	static bool LosesMessages() { return losesOneIn > 0; }
	// Begins the random numbers anew, so that two runs lose the same messages.
	static void RestartLosses() { rng.seed(); }

	// Returns whether this message gets lost.
	static bool LoseIfDue(const Json &message)
	{
		if(!losesOneIn || rng() % losesOneIn)
			return false;
		Log::Info("lost: " + message.Dump().substr(0, 200));
		return true;
	}

	// What can happen to single messages.
	enum class Fault {
		LOST,
		LATE,
		TWICE,
		// An error code comes in place of the result.
		REFUSED,
		// Half of the result is missing.
		HALF,
		// The message is lost, and the connection ends.
		CLOSED
	};

	struct NamedFault {
		Fault fault;
		// In walks, addresses and on the command line.
		const char *name;
	};

	static constexpr NamedFault FAULTS[] = {
		{Fault::LOST, "lost"},
		{Fault::LATE, "late"},
		{Fault::TWICE, "twice"},
		{Fault::REFUSED, "refused"},
		{Fault::HALF, "half"},
		{Fault::CLOSED, "closed"},
	};

	static std::optional<Fault> FaultByName(const Text &name)
	{
		for(const NamedFault &known : FAULTS) {
			if(name == known.name)
				return known.fault;
		}
		return std::nullopt;
	}

	static const char *NameOf(Fault fault) { return std::ranges::find(FAULTS, fault, &NamedFault::fault)->name; }

	// Spoils the messages with `part` in their keys:  SetFault("table_info", NetworkFaults::Fault::LOST)
	static void SetFault(const Text &part, Fault fault) { faults[part] = fault; }
	static void ClearFaults() { faults.clear(); }
	static size_t CountFaults() { return faults.size(); }

	static std::optional<Fault> FaultOf(const Text &key)
	{
		for(const auto &[part, fault] : faults) {
			if(key.find(part) != Text::npos)
				return fault;
		}
		return std::nullopt;
	}

	// The keys of all answers since ForgetAnswers.
	static const std::set<Text> &Answers() { return answers; }
	static void NoteAnswer(const Text &key) { answers.insert(key); }
	static void ForgetAnswers() { answers.clear(); }

private:
	static inline double delaySeconds = 0, repeatSeconds = 0;
	static inline unsigned losesOneIn = 0;
	static inline std::minstd_rand rng;
	static inline std::map<Text, Fault> faults;
	static inline std::set<Text> answers;
};
}
