# Cuts the C++ examples out of the documents, so that ExamplesTest.cpp can compile them: the first one under
# "An obstacle" in architecture.md becomes "architecture/an_obstacle_1.inc".

set(examples_test ${CMAKE_CURRENT_LIST_DIR}/ExamplesTest.cpp)
file(READ ${examples_test} includes)
file(GLOB documents CONFIGURE_DEPENDS docs/*.md)
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${documents})

foreach(document ${documents})
  get_filename_component(page ${document} NAME_WE)
  file(READ ${document} rest)
  while(rest MATCHES "```cpp\n([^`]*)```")
    set(example "${CMAKE_MATCH_1}")
    string(FIND "${rest}" "```cpp\n" start)
    string(SUBSTRING "${rest}" 0 ${start} before)
    math(EXPR start "${start} + 1")
    string(SUBSTRING "${rest}" ${start} -1 rest)

    if("\n${before}" MATCHES ".*\n#+ ([^\n]+)")
      string(TOLOWER "${CMAKE_MATCH_1}" heading)
      string(REGEX REPLACE "[^a-z]+" "_" heading "${heading}")
      set(number 0)
    endif()
    math(EXPR number "${number} + 1")
    set(name ${page}/${heading}_${number}.inc)
    if(NOT includes MATCHES "#include \"${name}\"")
      message(FATAL_ERROR "tests/docs/ExamplesTest.cpp must include the example \"${name}\"")
    endif()
    file(CONFIGURE OUTPUT examples/${name} CONTENT "${example}" @ONLY)
  endwhile()
endforeach()

target_include_directories(test_docs PRIVATE ${CMAKE_BINARY_DIR}/examples)
