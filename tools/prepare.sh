# What ./play, ./test and .ci/run share: packages and builds. Source it from the project's root.

say() { printf 'Tessmere: %s\n' "$*" >&2; }

# Installs what tools/packages.txt lists and this machine lacks, or says how to.
install_missing() {
  local missing line
  if ! command -v apt-get dpkg-query >/dev/null; then
    say "not a Debian system: tools/packages.txt lists what you need to install"
    return 0
  fi
  missing=$(comm -13 <(dpkg-query -W -f='${db:Status-Status} ${Package}\n' | sed -n 's/^installed //p' | sort) \
                     <(sed 's/[[:space:]]*#.*//; /^$/d' tools/packages.txt | sort) | paste -sd ' ')
  [ -n "$missing" ] || return 0

  say "installing $missing"
  line="apt-get update && apt-get install -y --no-install-recommends $missing"
  if [ "$(id -u)" = 0 ]; then
    DEBIAN_FRONTEND=noninteractive sh -c "$line" >&2 && return
  elif command -v sudo >/dev/null && { [ -t 0 ] || sudo -n true 2>/dev/null; }; then
    sudo env DEBIAN_FRONTEND=noninteractive sh -c "$line" >&2 && return
  fi
  say "that needs rights this account lacks. As root, run:"
  echo "$line" >&2
  return 1
}

# build PRESET [TARGET...]
build() {
  local preset=$1 ninja=build/$1/build.ninja quiet=()
  shift
  [ -t 2 ] || quiet=(-- --quiet)
  if [ ! -f "$ninja" ] || [ CMakePresets.json -nt "$ninja" ]; then
    [ -f "$ninja" ] || say "the first build takes a few minutes"
    mkdir -p build
    cmake --preset "$preset" >"build/$preset.log" 2>&1 || { cat "build/$preset.log" >&2; return 1; }
  fi
  cmake --build --preset "$preset" ${1:+--target "$@"} "${quiet[@]}" >&2
}
