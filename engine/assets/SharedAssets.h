// Assets that all bundles share: drawings, fonts, sounds, colours and pieces. They lie in the content
// folder, or in the bundle "look" of a packed game.
#pragma once

#include "engine/core/Texts.h"

namespace Engine::SharedAssets {
// The content folder, and one for files that can be generated again.
void Open(const Text &content, const Text &cache);
// Whether rendered drawings are cached for the next run; only in the project folder.
inline bool keepsPictures = true;
// Folders of shared assets, which are no bundles.
inline constexpr std::array FOLDERS{"parts", "drawn", "faces", "sounds"};
}
