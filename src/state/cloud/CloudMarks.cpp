#include "state/cloud/CloudMarks.h"

#include <algorithm>
#include <string>

#include "engine/World.h"
#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/files/Store.h"

using engine::Json;
using engine::store;

namespace {

// A name that came from outside is never a key of the save by itself.
std::string KeyOf(std::string_view key) { return "cloud_mark:" + std::string(key); }

// A number is the same whether it travels as one or as a text.
std::string DigestOf(const Json& value) { return engine::Md5(value.Text(value.Write())); }

}  // namespace

void CloudMarks::Note(std::string_view key, const Json& value) {
  store().SetText(KeyOf(key), DigestOf(value));
  store().Flush();
}

void CloudMarks::NoteAll(const Json& record) {
  for (const auto& [key, value] : record.Members()) Note(key, value);
}

bool CloudMarks::IsAsLeft(const Json& record) {
  return !record.Members().empty() &&
         std::ranges::all_of(record.Members(), [](const engine::JsonMember& member) {
           return store().GetText(KeyOf(member.key)) == DigestOf(member.value);
         });
}
