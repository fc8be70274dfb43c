#pragma once

#include "Mistakes.h"
#include "engine/scene/Node.h"

namespace Rivu {
// The states that classes play on parts of their templates: anim->Play("fill"). Some have several templates, and play some states only in
// a few of them.
class PlayedStates {
public:
	PlayedStates();
	// Looks which of them a template has.
	void AddTemplate(const Text &file, Node &root);
	// Reports those that none has.
	void ReportMissing(Mistakes &mistakes) const;

private:
	struct Played {
		Text part, state;
		std::filesystem::path file;
		size_t position;
		bool isThere = false;
		// What a template without it has in its place.
		Text others{};
	};

	void Read(const std::filesystem::path &file);

	std::map<const Class *, std::vector<Played>> playedBy;
};
}
