#pragma once

#include "engine/ui/Image.h"

namespace Rivu {
// Pictures from the network.
class WebPictures {
public:
	// Shows a picture when its download has ended. After a failure the widget stays as it is. As scripts call it, the widget comes first
	// here, and last in all others.
	static void HttpImg(Ref<Image> image, const Text &url);
	static void SetHeadSprite(const Text &url, Ref<Image> head);
	// Shows a player's portrait. Others without a picture get an animal, which depends on their name only.
	static void ShowPlayer(const Text &name, const Text &url, bool isMe, Ref<Image> head);
	// Saves the picture as "beauty_share.png".
	static void HttpImgPngToNative(const Text &url);
};
}
