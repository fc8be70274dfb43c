/*
 * Puts pictures made at run time into the atlas, or borrows a place there, and gives back only
 * places of its own.
 */
#include "Texture.h"

#include "Atlas.h"

using namespace std;

namespace Engine {
Obj<Texture> Texture::FromPixels(Pixels picture)
{
	// Pictures that a page has no room for are made smaller.
	while(max(picture.width, picture.height) > Atlas::PAGE_SIDE / 2)
		picture = picture.Halved();
	Obj<Texture> texture = New<Texture>();
	texture->region = Service<Atlas>().AddPicture(picture);
	texture->pixels = std::move(picture);
	return texture;
}

Obj<Texture> Texture::FromRegion(const Region &place)
{
	Obj<Texture> texture = New<Texture>();
	texture->region = place;
	texture->ownsRegion = false;
	return texture;
}

void Texture::Free()
{
	if(ownsRegion && region.width > 0)
		Service<Atlas>().Free(region);
	// A width of 0 marks the place as returned, so the destructor may call Free again.
	region = {};
	pixels = {};
}
}
