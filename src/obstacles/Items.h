#pragma once

class ItemRegistry;

// The items of each group of kinds. `factory/ItemRegistry.cpp` calls these.
void AddCrates(ItemRegistry& items);  // chains and rocks, too
void AddColorCrates(ItemRegistry& items);
void AddFires(ItemRegistry& items);
void AddReinforcements(ItemRegistry& items);
void AddGemBoxes(ItemRegistry& items);
void AddLeaves(ItemRegistry& items);
