#pragma once

class ItemRegistry;

// The items of each group of kinds. `factory/ItemRegistry.cpp` calls these.
void AddCrates(ItemRegistry& items);
void AddGemBoxes(ItemRegistry& items);
