#!/bin/sh
# Stands before every call of the compiler, so that all worktrees of a machine share one compiler cache, if there
# is a ccache to keep it. Usage: compile.sh ROOT COMPILER ARGUMENT...
export CCACHE_BASEDIR="$1" CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1 CCACHE_PCH_EXTSUM=1
export CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
shift
command -v ccache >/dev/null || exec "$@"
case " $* " in
  *" -emit-pch "*) ;;
  *) exec ccache "$@" ;;
esac

# A precompiled header holds the paths of its worktree. So each makes its own, and the cache knows it by a sum
# over the headers that went into it.
"$@" || exit
for argument; do
  [ "$before" = -o ] && header=$argument
  [ "$before" = -MF ] && inputs=$argument
  before=$argument
done
sed 's/^[^ ]*: //; s/\\$//' "$inputs" | xargs cat | sha256sum >"$header.sum"
