// Makes sounds out of a few numbers and notes, so that they are data that everybody can change:
//
//     "coin": { "bell": "E6 B6", "beat": 0.07 }
//     "waltz": { "beat": 0.25, "loop": true, "bass": "C3 . .", "pluck": "E5 G5+C6 -" }
//
// A member named like an instrument holds what it plays, a note each beat: "." is silence, "-" holds on, "C5>G5"
// slides, "+" sounds together, and "|" is for the eye. In a loop the shorter voices begin again until the longest ends.
#pragma once

#include "Json.h"

namespace Engine {
class Synth {
public:
	// What plays: "wave" is sine, triangle, square or noise; "partials" are how loud each multiple of its tone is.
	void SetInstruments(const Json &all);

	// How long the sound lasts in seconds, without making it.
	float Length(const Json &sound) const;
	std::vector<int16_t> Render(const Json &sound, int rate) const { return Prepare(sound, rate)(); }
	// What makes it, on any thread.
	std::function<std::vector<int16_t>()> Prepare(const Json &sound, int rate) const;

private:
	struct Instrument {
		Text name, wave = "sine";
		std::vector<float> partials{1};
		// Seconds until it is there, and until it has died away: from its beginning, or from the note's end where it holds.
		float attack = 0.004f, fade = 0.4f;
		bool holds = false;
		float volume = 0.3f;
		// Seven times a second, in half tones.
		float vibrato = 0;

		void Read(const Json &in) { READ(in, wave, partials, attack, fade, holds, volume, vibrato); }
	};
	struct Note {
		const Instrument *by;
		float start, length, from, to;
		float End() const { return start + by->fade + (by->holds ? length : 0); }
	};
	struct Score {
		std::vector<Note> notes;
		float length = 0, volume = 1;
		bool loops = false;
	};

	Score Read(const Json &sound) const;
	// The note by itself.
	static std::vector<float> Wave(const Note &note, int rate);

	using Band = std::vector<Instrument>;
	std::shared_ptr<const Band> instruments = std::make_shared<Band>();
};
}
