#pragma once

#include "client/slots/messages/Slots.h"

namespace NS_SLOTS {
// The sound files of the open machine. The code asks for them by names that all machines share, such as "EFFECT_NORMAL_STOP".
class MachineSounds {
public:
	// Returns the file for a name; an empty text when the machine has none.
	using Finder = Text (*)(const Text &name);

	// MachineView tells how the machine's files are found, and the bundle in which they lie.
	static void Open(const Text &bundle, Finder machineFinder);
	// Some sounds are a series of files with rising pitch: `pitchStep` counts from 1.
	static void Play(const Text &name, int pitchStep = 0);
	static void StartMusic(const Text &name);
	static Text FindFile(const Text &name) { return finder(name); }

	// Finders: the one of machines without sounds of their own, and what others need for theirs.
	static Text CommonFile(const Text &name);
	static Text FileIn(const std::map<Text, Text> &files, const Text &name);

private:
	static inline Finder finder = CommonFile;
};
}
