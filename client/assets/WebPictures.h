#pragma once

#include "Graphic.h"

namespace Rivu {
// Pictures that come over the net.
class WebPictures {
public:
	// Shows a picture from the net once it has come; what cannot be fetched leaves the widget as it is.
	static void HttpImg(Ref<Image> img, const Text &url);
	static void SetHeadSprite(const Text &url, Ref<Image> head);
	// The same for somebody among others: who has no picture of his own is one of the animals, everywhere the same one.
	static void ShowPlayer(const Text &name, const Text &url, Ref<Image> head);
	// Keeps it as "beauty_share.png".
	static void HttpImgPngToNative(const Text &url);
};
}
