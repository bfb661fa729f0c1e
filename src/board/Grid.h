#pragma once

#include <type_traits>
#include <vector>

// A value for each cell of a board, by column and row. Every access is checked: a cell outside answers what
// the reader names, and writing there does nothing.
template <class T>
class Grid {
 public:
  Grid() = default;
  Grid(int columns, int rows, const T& value = {})
      : _columns(columns < 0 ? 0 : columns),
        _rows(rows < 0 ? 0 : rows),
        _values(static_cast<std::size_t>(_columns) * _rows, value) {}

  int Columns() const { return _columns; }
  int Rows() const { return _rows; }
  bool Has(int column, int row) const { return column >= 0 && row >= 0 && column < _columns && row < _rows; }

  T Get(int column, int row, const T& outside = {}) const {
    return Has(column, row) ? T(_values[Index(column, row)]) : outside;
  }
  void Set(int column, int row, const T& value) {
    if (Has(column, row)) _values[Index(column, row)] = value;
  }
  void Fill(const T& value) { _values.assign(_values.size(), value); }

  bool operator==(const Grid&) const = default;

 private:
  using Stored = std::conditional_t<std::is_same_v<T, bool>, unsigned char, T>;  // no packed bits

  std::size_t Index(int column, int row) const { return static_cast<std::size_t>(column) * _rows + row; }

  int _columns = 0;
  int _rows = 0;
  std::vector<Stored> _values;
};
