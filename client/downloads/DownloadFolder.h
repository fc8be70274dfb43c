#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// The folder with all downloads for this version and language.
class DownloadFolder {
public:
	static Text Path();
	static Text PathOf(const Text &file);
	// The content of a file in the folder; empty when there is none.
	static Text Read(const Text &file);
	// The MD5 of the file at this path, as PathOf tells it; empty when there is none, or when it can't be read.
	static Text Md5AtPath(const Text &path);
};
}
