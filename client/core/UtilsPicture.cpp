#include "Utils.h"

#include "Files.h"
#include "Graphic.h"
#include "Sprites.h"
#include "Texture.h"

namespace Rivu {
namespace {
	template <class F> void Fetch(const Text &url, F use)
	{
		struct Waiting : Shared {
			explicit Waiting(F use) : use(std::move(use)) {}
			void OnDone(const HttpRequest &request)
			{
				Obj<Texture> texture = request.IsGood() ? Texture::FromBytes(request.bytes) : nullptr;
				if(texture)
					use(texture);
				else
					Log::Warning("no picture: " + request.error);
			}
			F use;
		};
		Http::GetTexture(url)->onDone = {New<Waiting>(std::move(use)).Get(), &Waiting::OnDone};
	}
}

// A widget that has gone meanwhile is left alone.
void Utils::HttpImg(Ref<Image> img, const Text &url)
{
	if(url.empty())
		return Log::Warning("a picture without an address");
	Fetch(url, [img](Obj<Texture> texture) {
		if(img)
			img->sprite = Sprite::Of(texture);
	});
}

void Utils::SetHeadSprite(const Text &url, Ref<Image> head) { HttpImg(head, url); }

void Utils::HttpImgPngToNative(const Text &url)
{
	Fetch(url, [](Obj<Texture> texture) {
		Files::WriteBytes(Paths::Join(Paths::Persistent(), "beauty_share.png"), texture->ToPng());
		texture->Free();
	});
}
}
