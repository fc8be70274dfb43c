#include "Look.h"

#include "AudioClip.h"
#include "Face.h"
#include "Files.h"
#include "Maker.h"
#include "Sprites.h"
#include "Store.h"
#include "Styles.h"

using namespace std;
namespace fs = std::filesystem;

namespace Engine {
void Look::Open(const Text &content, const Text &cache)
{
	Store::cache = cache;
	Text folder = content;
	if(fs::is_regular_file(content + "/look"))
		if(unique_ptr<Store> packed = Store::Open(content + "/look")) {
			for(size_t i = 0; i < packed->files.size(); ++i)
				if(Text path = packed->Path(i); packed->files[i] == "styles.yaml")
					folder = fs::path(path).parent_path();
		}
	// Painted pictures take hundreds of megabytes. They save tests much time, and players a tenth of a second a scene.
	Sprites::Open(folder, Paths::IsProject() ? cache : "");
	Face::Open(folder + "/faces");
	AudioClip::Open(folder + "/sounds");
	Styles::Read(folder + "/styles.yaml");
	if(fs::exists(content + "/made"))
		Maker::Open(content + "/made");
}
}
