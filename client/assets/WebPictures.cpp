#include "WebPictures.h"

#include "Files.h"
#include "Global.h"
#include "Http.h"
#include "Me.h"
#include "Sprites.h"
#include "Texture.h"

namespace Rivu {
namespace {
	template <class F> Obj<HttpRequest> Fetch(const Text &url, F use)
	{
		struct Waiting : Shared {
			explicit Waiting(F use) : use(std::move(use)) {}
			void Read(const Text &bytes)
			{
				// No place on the screen shows more.
				constexpr int ENOUGH = 1024;
				for(picture = Pixels::Decode(bytes); std::max(picture.width, picture.height) >= 2 * ENOUGH;)
					picture = picture.Halved();
			}
			void OnDone(const HttpRequest &request)
			{
				Obj<Texture> texture = picture.width ? Texture::FromPixels(std::move(picture)) : nullptr;
				if(!texture)
					Log::Warning("no picture: " + request.error);
				use(texture);
			}
			F use;
			Pixels picture;
		};
		Obj<Waiting> waiting = New<Waiting>(std::move(use));
		Obj<HttpRequest> request = Http::GetTexture(url, [waiting](const Text &bytes) { waiting->Read(bytes); });
		request->onDone = {waiting.Get(), &Waiting::OnDone};
		return request;
	}
}

// A widget that has gone meanwhile is left alone. One that was asked to show something else waits only for that: a row of
// a list may stand for another player by now.
void WebPictures::HttpImg(Ref<Image> img, const Text &url)
{
	static auto &awaited = Service<std::map<const Image *, Obj<HttpRequest>>>();
	const Image *place = img.Get();
	if(auto before = awaited.extract(place))
		before.mapped()->Cancel();
	if(url.empty())
		return Log::Warning("a picture without an address");
	awaited[place] = Fetch(url, [img, place](Obj<Texture> texture) {
		awaited.erase(place);
		if(img && texture)
			img->sprite = Sprite::Of(texture);
	});
}

// Players choose these. Those that the game offers are in it. Were others asked than those in the heads' folder of our own hosts,
// one player could make all who meet him call any address.
void WebPictures::SetHeadSprite(const Text &url, Ref<Image> head)
{
	static const Text FOLDER = "/u2d/avatar/";
	size_t slash = url.rfind('/') + 1;
	Text folder = url.substr(0, slash), file = url.substr(slash), own = file.substr(0, file.rfind('.'));
	if(folder.ends_with(FOLDER) && !own.empty() && Sprites::Has(own)) {
		head->sprite = own;
		return;
	}
	bool isOurs = file.find_first_of("?#") == Text::npos && std::ranges::any_of(std::array{&Global::sdkUrl, &Global::srvUrl, &Global::cdnUrl1, &Global::cdnUrl2},
		[&](const Text *root) { return !root->empty() && folder == root->substr(0, root->find_last_not_of('/') + 1) + FOLDER; });
	HttpImg(head, isOurs ? url : "");
}

void WebPictures::ShowPlayer(const Text &name, const Text &url, Ref<Image> head)
{
	static constexpr const char *ANIMALS[] = {"lion", "rabbit", "pig", "dolphin", "turtle", "octopus", "crab", "whale", "seal"};
	size_t letters = std::accumulate(name.begin(), name.end(), size_t(0), [](size_t sum, char c) { return sum * 31 + uint8_t(c); });
	bool isMe = name == Me::name;
	head->sprite = isMe ? "fox" : ANIMALS[letters % std::size(ANIMALS)];
	if(Text picture = isMe && url.empty() ? Me::headUrl : url; !picture.empty())
		SetHeadSprite(picture, head);
}

void WebPictures::HttpImgPngToNative(const Text &url)
{
	Fetch(url, [](Obj<Texture> texture) {
		if(!texture)
			return;
		Files::WriteBytes(Paths::Join(Paths::Persistent(), "beauty_share.png"), texture->ToPng());
		texture->Free();
	});
}
}
