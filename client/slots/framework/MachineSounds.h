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
	static Text FileFor(const Text &name) { return finder(name); }

	// The files of machines without sounds of their own.
	static Text CommonFile(const Text &name);
	static Text FileOf(const std::map<Text, Text> &files, const Text &name);

private:
	static inline Finder finder = CommonFile;
};

// The machine's sound or music of that name. Some sounds are a series of files with rising pitch: `pitchStep` counts from 1.
void MachineSound(const Text &name, int pitchStep = 0);
void MachineMusic(const Text &name);
}
