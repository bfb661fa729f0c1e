#include "factory/ItemRow.h"

#include "play/GameManager.h"

TemplateSource::TemplateSource(std::string GameManager::* field)
    : _path([field] { return (*GameManager::current).*field; }) {}

TemplateSource::TemplateSource(std::vector<std::string> GameManager::* list, int index)
    : _path([list, index] { return ((*GameManager::current).*list).at(index); }) {}
