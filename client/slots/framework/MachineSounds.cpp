/*
 * Turns the names that machines share into sound files and passes these to SlotsAudio. Open sets
 * the bundle and replaces the finder through which Play and StartMusic look names up; until then
 * CommonFile answers.
 */
#include "MachineSounds.h"

#include "client/sound/SlotsAudio.h"

using namespace std;

namespace NS_SLOTS {
void MachineSounds::Open(const Text &bundle, Finder machineFinder)
{
	SlotsAudio::SetMachineBundle(bundle);
	finder = machineFinder;
}

void MachineSounds::Play(const Text &name, int pitchStep)
{
	// A name without a file stays silent. A step other than 0 is appended to the file, so step 2
	// of "nearwin" plays "nearwin2".
	if(Text file = FindFile(name); !file.empty())
		SlotsAudio::PlayMachineEffect(pitchStep ? file + to_string(pitchStep) : file);
}

void MachineSounds::StartMusic(const Text &name) { SlotsAudio::PlayMachineMusic(FindFile(name)); }

Text MachineSounds::CommonFile(const Text &name)
{
	static const map<Text, Text> FILES{
		{"MUSIC_NORMAL_BGM", "bgm_base_game"},
		{"MUSIC_FREE_BGM", "bgm_free_game"},
		{"EFFECT_NORMAL_STOP", "normal_stop"},
		{"EFFECT_NEAR_WIN", "nearwin"},
		{"EFFECT_SCATTER_DOOR1", "scatter_cai_1"},
		{"EFFECT_SCATTER_DOOR2", "scatter_cai_2"},
		{"EFFECT_SCATTER_DOOR3", "scatter_cai_3"},
		{"EFFECT_SCATTER_REWARD", "wheel_cai"},
	};
	return FileIn(FILES, name);
}

Text MachineSounds::FileIn(const map<Text, Text> &files, const Text &name)
{
	// Uses find, since the map is const and an unknown name must give an empty text.
	auto found = files.find(name);
	return found == files.end() ? "" : found->second;
}
}
