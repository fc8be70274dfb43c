#pragma once

#include "Texts.h"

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

	// Faults of single messages, by a part of their keys:  SetFault("table_info", "lost")
	static constexpr std::array KINDS{"lost", "late", "twice", "refused", "half", "closed"};
	static void SetFault(const Text &part, const Text &kind) { faults[part] = kind; }
	static void ClearFaults() { faults.clear(); }
	static size_t CountFaults() { return faults.size(); }

	static Text FaultOf(const Text &key)
	{
		for(const auto &[part, kind] : faults) {
			if(key.find(part) != Text::npos)
				return kind;
		}
		return "";
	}

	// The sandbox calls these around each answer.
	static void BeginAnswer(bool isOnceOnly) { isAnsweringOnceOnly = isOnceOnly; }
	static void EndAnswer() { isAnsweringOnceOnly = false; }
	static bool IsAnsweringOnceOnly() { return isAnsweringOnceOnly; }

	// The keys of all answers since ForgetAnswers.
	static const std::set<Text> &Answers() { return answers; }
	static void NoteAnswer(const Text &key) { answers.insert(key); }
	static void ForgetAnswers() { answers.clear(); }

private:
	static inline double delaySeconds = 0, repeatSeconds = 0;
	static inline unsigned losesOneIn = 0;
	static inline std::minstd_rand rng;
	static inline std::map<Text, Text> faults;
	static inline bool isAnsweringOnceOnly = false;
	static inline std::set<Text> answers;
};
}
