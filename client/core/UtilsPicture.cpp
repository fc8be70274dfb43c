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

// A widget that has gone meanwhile is left alone. One that was asked to show something else shows that: a row of a list
// may stand for another player by now.
void Utils::HttpImg(Ref<Image> img, const Text &url)
{
	static std::map<const Image *, int64_t> latest;
	static int64_t count = 0;
	int64_t number = latest[img.Get()] = ++count;
	if(url.empty())
		return Log::Warning("a picture without an address");
	Fetch(url, [img, number](Obj<Texture> texture) {
		if(img && latest[img.Get()] == number)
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
