#pragma once

// Makes all levels known.
void AddLevels();
