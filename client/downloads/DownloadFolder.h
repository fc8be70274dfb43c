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
	// MD5 of a file, by its path; empty when there is none.
	static Text Md5(const Text &path);
};
}
