/*
 * The settings object is made on first use, and instance() can return null while the world is
 * quitting.
 */
#include "state/Configure.h"

#include "state/Service.h"

Ref<Configure> Configure::instance() {
  if (current) return current;
  Ref<Configure> made = MakeService<Configure>("Logic/Base/Configure");
  if (made) made->InitPrefs();
  return made;
}

void Configure::Created() { current = this; }

void Configure::InitPrefs() {}
