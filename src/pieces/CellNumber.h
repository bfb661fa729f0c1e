#pragma once

class Jewel;

// A piece's column or row. It reads and is written like any number, but the pools hear of a change: they find
// pieces by their cells.
class CellNumber {
 public:
  explicit CellNumber(Jewel& jewel) : _jewel(jewel) {}
  CellNumber(const CellNumber&) = delete;  // `int column = jewel->column`, never `auto`

  operator int() const { return _value; }  // NOLINT
  CellNumber& operator=(int value) {
    if (value == _value) return *this;
    _value = value;
    Report();
    return *this;
  }
  CellNumber& operator=(const CellNumber& other) { return *this = other._value; }  // NOLINT
  CellNumber& operator+=(int by) { return *this = _value + by; }
  CellNumber& operator-=(int by) { return *this = _value - by; }

 private:
  void Report();

  Jewel& _jewel;
  int _value = -1;
};
