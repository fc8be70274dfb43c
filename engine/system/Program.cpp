/*
 * Marks the program as ended before saving its settings, and opens web and market addresses where
 * there is a real display.
 */
#include "Program.h"

#include "Settings.h"

#include <SDL.h>

namespace Engine {
void Program::Quit()
{
	hasQuit = true;
	Settings::Save();
}

void Program::OpenUrl(const Text &url)
{
	if(!url.starts_with("https://") && !url.starts_with("http://") && !url.starts_with("market://"))
		throw ParseError("an address that is not opened: " + url.substr(0, url.find(':')));
	// Tests and servers have no display, and open no browser.
	const char *driver = SDL_GetCurrentVideoDriver();
	// Compared as Texts, since two char pointers would compare addresses.
	if(driver && driver != Text("offscreen") && driver != Text("dummy"))
		SDL_OpenURL(url.c_str());
}
}
