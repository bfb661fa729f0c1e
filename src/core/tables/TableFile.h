#pragma once

#include <functional>
#include <initializer_list>
#include <map>
#include <stdexcept>
#include <string>
#include <string_view>

#include "core/bus/Value.h"
#include "engine/base/Json.h"

// A file with designer tables. A row that is wrong costs that row, and a log line that names the table and
// the place.
class TableFile {
 public:
  struct Column {
    std::string_view key;
    enum Kind { Number, Text } kind;
  };

  explicit TableFile(std::string_view name);  // "taskdb"

  // Hands on each row of a list, its cells in the order of the columns. What `take` throws counts as wrong in
  // the row. `refused` hears of a wrong one, for lists that are of no use with a row missing.
  void Read(std::string_view list, std::initializer_list<Column> columns,
            const std::function<void(Row)>& take,
            const std::function<void(const engine::Json&)>& refused = {}) const;
  std::vector<Row> Rows(std::string_view list, std::initializer_list<Column> columns) const;
  // Rows that stand under their name at the top of the file, with at least so many cells.
  NamedRows Named(std::size_t cells) const;

 private:
  std::string _name;
  engine::Json _root;  // null: there is none to read
};

// For tables by id: a second row of the same id is an error.
template <class T>
void AddOnce(std::map<int, T>& table, int id, T row) {
  if (!table.emplace(id, std::move(row)).second) throw std::runtime_error("this id was there already");
}
inline void AddOnce(std::map<int, Row>& table, Row row) {
  const int id = row[0].Int();
  AddOnce(table, id, std::move(row));
}
