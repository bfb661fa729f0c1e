#include "core/util/InitialPrefs.h"

#include "engine/World.h"
#include "engine/files/Store.h"

void InitialPrefs::Created() {
  for (const char* key : {"music_on", "sound_on", "hint_on"}) {
    if (!engine::store().Has(key)) engine::store().SetInt(key, 1);
  }
}
