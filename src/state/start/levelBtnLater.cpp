#include "state/start/levelBtn.h"

// The player's social account.
void levelBtn::CloudLogin() {}
