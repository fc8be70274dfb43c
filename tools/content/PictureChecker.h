#pragma once

#include "Mistakes.h"

namespace Rivu {
// Finds drawings that cannot be painted as they are meant, and lines about pictures that nobody has drawn.
class PictureChecker {
public:
	explicit PictureChecker(Mistakes &mistakes) : mistakes(mistakes) {}
	// The folder has drawings, and parts.tsv with a line for each: "content/drawn/"
	void CheckFolder(const Text &folder);

private:
	void CheckSizes(const Text &folder);
	static void CheckShape(const Text &drawing, int width, int height, const std::function<void(const Text &)> &report);
	void CheckDrawing(const std::filesystem::path &drawing);
	void CheckAttributes(const std::filesystem::path &drawing);
	// Returns false when it has found one: fill="url(#golden)"
	bool HasNoLostReference(const std::filesystem::path &drawing);

	Mistakes &mistakes;
};
}
