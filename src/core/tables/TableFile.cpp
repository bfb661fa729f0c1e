#include "core/tables/TableFile.h"

#include <fmt/format.h>

#include <optional>
#include <stdexcept>

#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/files/Assets.h"

using engine::Json;
using engine::Log;

namespace {

std::optional<int> Whole(const Json& cell) {
  if (!cell.IsNumber() && !cell.IsText()) return std::nullopt;
  const int number = cell.Int(0);
  if (number == 0 && cell.Int(1) == 1) return std::nullopt;
  return number;
}

Value ReadCell(const Json& row, const TableFile::Column& column) {
  const Json& cell = row[column.key];
  if (column.kind == TableFile::Column::Text && !cell.IsNull()) return cell.Text();
  const std::optional<int> number = Whole(cell);
  if (number && column.kind == TableFile::Column::Number) return *number;
  throw std::runtime_error(cell.IsNull() ? fmt::format("there is no \"{}\"", column.key)
                                         : fmt::format("\"{}\" is no number: {}", column.key, cell.Write()));
}

}  // namespace

TableFile::TableFile(std::string_view name) : _name(name) {
  const std::optional<std::string> text = engine::assets().Text("DB/" + _name);
  if (!text) {
    Log::Error("Can not load {} data", _name);
    return;
  }
  engine::JsonResult result = Json::TryParse(*text);
  if (!result) {
    Log::Error("{}: {}", _name, result.error);
  } else if (!result.value.IsObject()) {
    Log::Error("{}: this is no object", _name);
  } else {
    _root = std::move(result.value);
  }
}

void TableFile::Read(std::string_view list, std::initializer_list<Column> columns,
                     const std::function<void(Row)>& take,
                     const std::function<void(const Json&)>& refused) const {
  if (_root.IsNull()) return;
  if (!_root[list].IsArray()) {
    Log::Error("{}: there is no list \"{}\"", _name, list);
    return;
  }
  int place = 0;
  for (const Json& entry : _root[list].Items()) {
    ++place;
    try {
      Row row;
      for (const Column& column : columns) row.push_back(ReadCell(entry, column));
      take(std::move(row));
    } catch (const std::exception& error) {
      Log::Error("{}, \"{}\", row {}: {}", _name, list, place, error.what());
      if (refused) refused(entry);
    }
  }
}

std::vector<Row> TableFile::Rows(std::string_view list, std::initializer_list<Column> columns) const {
  std::vector<Row> rows;
  Read(list, columns, [&](Row row) { rows.push_back(std::move(row)); });
  return rows;
}

NamedRows TableFile::Named(std::size_t cells) const {
  NamedRows rows;
  for (const engine::JsonMember& member : _root.Members()) {
    if (member.value.Size() < cells || !member.value.IsArray()) {
      Log::Error("{}, \"{}\": this is no list of {} cells", _name, member.key, cells);
      continue;
    }
    Row row;
    for (const Json& cell : member.value.Items()) {
      const std::optional<int> number = cell.IsNumber() ? Whole(cell) : std::nullopt;
      row.push_back(number ? Value(*number) : Value(cell.Text()));
    }
    rows.emplace_back(member.key, std::move(row));
  }
  return rows;
}
