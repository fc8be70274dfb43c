// What all bundles share: pictures, drawn parts, faces, sounds, colours and pieces. They lie in a folder of
// sources, or in the bundle "look" of a packed game.
#pragma once

#include "Texts.h"

namespace Engine::SharedAssets {
// The folder with the bundles, and one for whatever can be made again.
void Open(const Text &content, const Text &cache);
// Whether those that were painted are kept for the next run, where the game is worked on.
inline bool keepsPictures = true;
// Its folders, which are no bundles of their own.
inline constexpr std::array FOLDERS{"parts", "drawn", "pictures", "faces", "sounds"};
}
