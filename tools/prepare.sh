# What ./play, ./test and .ci/run share: packages and builds. Source it from the project's root.

say() { printf 'Tessmere: %s\n' "$*" >&2; }

# The names of the packages in those lists, as this system has them: the plain clang of Debian 12 is too old. Its
# relatives have code names of their own, but tell somewhere from what they come.
packages_of() {
  sed 's/[[:space:]]*#.*//; /^$/d' "$@" |
    if grep -qsE '^12\.|_CODENAME=bookworm$' /etc/debian_version /etc/os-release; then
      sed 's/^clang$/clang-16/; s/^lld$/lld-16/; s/^llvm$/llvm-16/; s/^libclang-rt-dev$/libclang-rt-16-dev/'
    else
      cat
    fi | sort
}

# install_missing LIST...: installs what these lists name and this machine lacks, or says how to.
install_missing() {
  local missing line as_root=()
  if ! command -v apt-get dpkg-query >/dev/null; then
    say "not a Debian system: $* tells what you need to install"
    return 0
  fi
  missing=$(comm -13 <(dpkg-query -W -f='${db:Status-Status} ${Package}\n' | sed -n 's/^installed //p' | sort) \
                     <(packages_of "$@") | paste -sd ' ')
  [ -n "$missing" ] || return 0

  line="apt-get update && apt-get install -y --no-install-recommends $missing"
  if [ "$(id -u)" = 0 ]; then
    as_root=(env)
  elif command -v sudo >/dev/null && { [ -t 0 ] || sudo -n true 2>/dev/null; }; then
    as_root=(sudo env)
  fi
  if [ ${#as_root[@]} -gt 0 ]; then
    say "installing $missing"
    "${as_root[@]}" DEBIAN_FRONTEND=noninteractive sh -c "$line" >&2 && return
  fi
  say "some packages are missing. As root, run:"
  echo "$line" >&2
  return 1
}

# build PRESET [TARGET...]
build() {
  local preset=$1 folder=build/$1 quiet=() others header inputs changed
  shift
  # The system's tools and libraries go before those of an active Conda or Homebrew, whose compiler packages also
  # choose compiler, flags and libraries. What the developer has chosen stays.
  local PATH=/usr/local/bin:/usr/bin:/bin:$PATH name
  for name in CXX CXXFLAGS LDFLAGS CMAKE_PREFIX_PATH; do
    [[ ${!name:-} != *"${CONDA_PREFIX:-/none}"* ]] || unset "$name"
  done
  [ -t 2 ] || quiet=(-- --quiet)
  others=$(find build \( -type d -o -name '.ninja*' \) ! -writable -print -quit 2>/dev/null || :)
  if [ -n "$others" ]; then  # as after one "sudo ./play"
    say "$(stat -c %U "$others") has built the game here, and you may not change it. As root, run:"
    printf 'chown -R %s %q\n' "$(id -un)" "$PWD/build" >&2
    return 1
  fi
  [ -d "$folder" ] || say "the first build takes a few minutes"
  case $PWD in  # ninja can't read these in the compiler's lists of headers
    *[\'\&]*) say "in a folder with ' or & in its path, all is built anew each time: better move or rename it" ;;
  esac
  # Anew when the presets have changed or the project has moved.
  if [ CMakePresets.json -nt "$folder/build.ninja" ] ||
    ! grep -qsx "CMAKE_HOME_DIRECTORY:INTERNAL=$PWD" "$folder/CMakeCache.txt"; then
    mkdir -p build
    cmake --fresh --preset "$preset" >"$folder.log" 2>&1 || { cat "$folder.log" >&2; return 1; }
  elif [ /var/lib/dpkg/status -nt "$folder/build.ninja" ]; then
    cmake "$folder" >"$folder.log" 2>&1 || { cat "$folder.log" >&2; return 1; }  # what was missing may be there
  fi
  # An upgrade brings system headers with old dates: the build doesn't notice them, the compiler does. It is told
  # only where one has changed, as all is built anew then.
  for header in $(find "$folder" -name '*.pch'); do
    inputs=$(ninja -C "$folder" -t deps "${header#"$folder/"}" 2>/dev/null | grep -o '/usr/.*' || :)
    changed=$(stat -c %Z /usr/bin/clang++* $inputs 2>/dev/null | sort -n | tail -n 1 || :)
    [ "${changed:-0}" -le "$(stat -c %Y "$header")" ] || rm "$header"
  done
  cmake --build --preset "$preset" ${1:+--target "$@"} "${quiet[@]}" >&2
}
