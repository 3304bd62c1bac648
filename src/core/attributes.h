// Marks for the fields of components. An editor of templates may read them; the game does not.
#pragma once

struct MinMaxRangeAttribute {  // of a number
  float minLimit, maxLimit;
};

class Attribute {
 public:
  virtual ~Attribute() = default;
  virtual void Execute() {}
};
