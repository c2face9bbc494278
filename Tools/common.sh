# What ./play, ./test and CI share: set-up, build and a display. Sourced, with $root set.
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_CLI_UI_LANGUAGE=en MSBUILDTERMINALLOGGER=off

# Ctrl+C ends everything, also what runs beside the script, which a shell keeps from hearing it.
heed_ctrl_c() {
  trap 'tell_no_more; exit 130' INT
  trap end_jobs EXIT
}
end_jobs() {
  local job
  for job in $(jobs -p); do
    end "$job"

    # A game needs its display until it has saved.
    [ -z "${display_server:-}" ] || wait "$job" || true
  done
  [ -z "${display_server:-}" ] || end "$display_server"
}
end() { kill -- "-$1" 2>/dev/null || kill "$1" 2>/dev/null || true; }
heed_ctrl_c

# Starts a command beside the script, as the head of a group of its own, so that what it starts can be ended with it.
beside() {
  set -m
  "$@" &
  set +m
}

# Says what takes a while. On a terminal the next words take the place of these; elsewhere only the beginning is worth a line.
tell() { if [ -t 2 ]; then printf '\r\033[K%s' "$*" >&2; elif [ $# = 1 ]; then echo "$1" >&2; fi; }
tell_no_more() { [ ! -t 2 ] || printf '\r\033[K' >&2; }

fail() { tell_no_more; echo "$*" >&2; exit 1; }
program() { echo "$root/artifacts/bin/$1/debug/$1.dll"; }

# The copy that was made of the last build, or else that build itself.
game() {
  local copy
  copy="$root/artifacts/game/$(cat "$root/artifacts/game/current" 2>/dev/null || true)/Client/debug/Client.dll"
  if [ -f "$copy" ]; then echo "$copy"; else program Client; fi
}

# Not in a copy that another user has built, or that lies on a medium that can only be read.
can_build() { [ -w "$root" ] && { [ ! -d "$root/artifacts" ] || [ -w "$root/artifacts" ]; }; }
has_display() { [ "$(uname)" != Linux ] || [ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ]; }

# Prints the packages whose libraries or programs are missing.
missing_packages() {
  local libraries pair
  libraries=$(PATH="$PATH:/sbin:/usr/sbin" ldconfig -p)
  for pair in libGL.so.1:libgl1 libGLX_mesa.so.0:libglx-mesa0 libX11.so.6:libx11-6 libXrandr.so.2:libxrandr2 libXi.so.6:libxi6 \
    libXcursor.so.1:libxcursor1 libXinerama.so.1:libxinerama1 libasound.so.2:libasound2-dev libicuuc.so:libicu-dev libssl.so:openssl; do
    [[ $libraries == *"${pair%%:*}"* ]] || echo "${pair##*:}"
  done

  # Nothing can be fetched from a server that nobody vouches for.
  [ -n "${SSL_CERT_FILE:-}${SSL_CERT_DIR:-}" ] || compgen -G '/etc/ssl/certs/*' >/dev/null || echo ca-certificates
  has_display && return
  compgen -G '/usr/lib/*/dri/swrast_dri.so' >/dev/null || echo libgl1-mesa-dri
  command -v Xvfb >/dev/null || echo xvfb
}

install_packages() {
  local sudo=
  [ "$(id -u)" = 0 ] || sudo=sudo
  command -v apt-get >/dev/null && command -v "${sudo:-true}" >/dev/null || return 1
  echo "Installing $*" >&2

  # One command for both, since a user whom sudo refuses is asked for his password at each.
  # One source that doesn't answer need not be the one that has our packages.
  # shellcheck disable=SC2016
  $sudo sh -c 'apt-get update -qq >&2
    DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "$@" >/dev/null' sh "$@"
}

require_packages() {
  [ $# = 0 ] || install_packages "$@" || fail "Please install these packages, as root: apt-get update && apt-get install $*"
}

has_sdk() { [[ $'\n'$(dotnet --list-sdks 2>/dev/null) == *$'\n10.'* ]]; }

# Ubuntu has the SDK among its packages, Debian hasn't. A system that was just installed may not know yet what it has.
offers_sdk() {
  apt-cache show dotnet-sdk-10.0 >/dev/null 2>&1 && return
  [ "$(id -u)" = 0 ] && apt-get update -qq >/dev/null 2>&1 && apt-cache show dotnet-sdk-10.0 >/dev/null 2>&1
}

set_up() {
  has_sdk || { offers_sdk && install_packages dotnet-sdk-10.0; } ||
    fail "Please install the .NET 10 SDK: https://dotnet.microsoft.com/download"
  # shellcheck disable=SC2046
  [ "$(uname)" != Linux ] || require_packages $(missing_packages)
}

# Runs a command while no other script builds in this copy. The lock is kept from the command, whose build servers would outlive us with it.
alone() {
  command -v flock >/dev/null || { "$@"; return; }
  mkdir -p "$root/artifacts"
  {
    flock -n 9 || { echo "Waiting for another build." >&2; flock 9 || true; }
    "$@" 9>&-
  } 9>"$root/artifacts/build.lock"
}

# Whether all that a solution makes is there, and its stamp from this folder, and younger than all code and than the folders that a file may
# have left.
is_current() {
  local project
  for project in $(grep -oE '[A-Za-z]+\.csproj' "$root/$1"); do
    [ -f "$(program "${project%.csproj}")" ] || return 1
  done
  is_from_here "$2" && [ -z "$(cd "$root" && find ./*.props ./*.targets ./*.cs ./*.slnx Tools $(dirname ./*/*.csproj) -newer "$2" -print -quit 2>&1)" ]
}

# A copy of the folder brings the stamps along, but what was built names files of the old one.
is_from_here() { [ "$(cat "$1" 2>/dev/null)" = "$root" ]; }

# Whether the packages are still in the user's cache, which other tools may empty.
has_libraries() {
  local files
  files=$(grep -hoE '"[^"]+\.nupkg\.sha512"' "$root"/artifacts/obj/*/project.nuget.cache 2>/dev/null | sort -u | tr -d '"') &&
    tr '\n' '\0' <<<"$files" | xargs -0 ls >/dev/null 2>&1
}

build() { alone build_if_changed "$1"; }

# To find nothing to do would take the build tool seconds.
build_if_changed() {
  local output restored="$root/artifacts/restored" built="$root/artifacts/built-${1##*/}"
  ! is_current "$1" "$built" || return 0
  if ! is_from_here "$restored" || ! has_libraries || [ -n "$(find "$root"/*.props "$root"/*/*.csproj -newer "$restored")" ]; then
    tell "Fetching libraries"
    output=$(dotnet restore "$root/Emberwake.slnx" -v q 2>&1) || fail "$(sed 's/.* : error /error /' <<<"$output" | condense_build)"
    tell_no_more
    grep -o 'warning NU.*' <<<"$output" | sort -u >&2 || true
    echo "$root" >"$restored"
  fi

  # Dated before the build: a file saved meanwhile must count as changed next time.
  echo "$root" >"$built.begun"
  output=$(compile "$1") || fail "$(condense_build <<<"$output")"
  mv "$built.begun" "$built"
}

# The build tool says all that it has to say again for each project, and ends with a summary.
condense_build() { sed "s|$root/||; s| \[[^ ]*\]\$||" | awk '!seen[$0]++'; }

# Prints what the build tool has to say, and tells how far it is: each project ends with a line that names what it has become.
compile() {
  local line done=0 code=0 count
  count=$(grep -c csproj "$root/$1")
  tell "Compiling"
  dotnet build "$root/$1" --no-restore -m:2 -v m 2>&1 | while IFS= read -r line; do
    case $line in
      *' -> '*) done=$((done + 1)); tell "Compiling:" "$done of $count" ;;
      *) echo "$line" ;;
    esac
  done || code=$?
  tell_no_more
  return $code
}

# Code 1 tells of faults, which leave the content usable.
build_content() {
  local code=0
  (cd "$root" && alone dotnet "$(program Builder)" "${1:-build}") || code=$?
  [ $code -le 1 ] || fail "The content was not built: the builder ended with code $code."
  return $code
}

# Brings the game up to date as a player gets it: with machine code made in advance. Faults of the content leave it playable.
build_game() {
  set_up
  [ -d "$root/artifacts/bundles" ] || echo "The first start builds the game, its ships and its music. That takes a few minutes." >&2
  build Tools/Play.slnf
  beside dotnet "$(program Builder)" precompile
  build_content >&2 || echo "The content has faults; starting all the same." >&2
  [ -z "$(jobs -rp)" ] || tell "Precompiling"
  wait $! || true
  tell_no_more
}

# Starts a virtual display of our own where there is none; it ends with the script.
ensure_display() {
  has_display && return
  local number
  echo "There is no screen here, so the game runs on a virtual one." >&2

  # In a session of its own, where no Ctrl+C reaches it.
  exec 7< <(exec setsid Xvfb -displayfd 1 -screen 0 2560x1440x24 -noreset -nolisten tcp 2>/dev/null)
  display_server=$!
  read -r -t 30 number <&7 || fail "The virtual display did not start."
  export DISPLAY=":$number"
}

test_process() {
  dotnet test "$(program Tests)" --blame-hang-timeout 15m --blame-hang-dump-type none --results-directory "$root/artifacts/results/$1" "${@:2}" 2>&1 </dev/null
}

# All tests, in three processes at a time, the long ones first. One that ran most of them would need much memory, and would run alone at
# the end.
test_in_parts() {
  heed_ctrl_c
  local part code=0 running=() parts=()
  while IFS= read -r part; do parts+=("$part"); done <"$root/Tools/test-parts.txt"
  tell "Testing"
  for part in "${!parts[@]}"; do
    while [ "$(jobs -rp | wc -l)" -ge 3 ]; do sleep 1; done
    tell "Testing:" "part $((part + 1)) of ${#parts[@]}"
    beside test_process "$part" -- "NUnit.Where=${parts[part]}" >"$root/artifacts/tests-$part.log"
    running[part]=$!
  done
  for part in "${!parts[@]}"; do wait "${running[part]}" || code=1; done
  tell_no_more
  for part in "${!parts[@]}"; do cat "$root/artifacts/tests-$part.log"; done
  return $code
}

# Leaves of the report what tells a fault: its test, its message, and the lines of our own code that led there, once.
condense_tests() {
  awk -v root="$root/" '
    /^(VSTest version|Starting test execution|A total of|Data collector)/ { next }
    /^  (Error Message|Stack Trace|Standard Output Messages):$/ { next }
    /^ Warning: / { next }
    /^ *at / && !/:line [0-9]/ { next }
    /^[0-9]+\) +at / { repeated = 1; next }
    !/^ *at / { repeated = 0 }
    repeated { next }
    /^ *$/ { blank = 1; next }
    {
      if (blank && /^(  )?(Failed|Passed)/) print ""
      blank = 0
      while (i = index($0, root)) $0 = substr($0, 1, i - 1) substr($0, i + length(root))
      print
      fflush()
    }'
}

# Runs the tests that the filter names (all without one) and closes with one plain line.
run_tests() {
  local log="$root/artifacts/tests.log" code=0
  if [ -n "${1:-}" ]; then test_process 0 --filter "$1"; else test_in_parts; fi | condense_tests | tee "$log" || code=$?
  awk -F'[:,] *' '/^(Passed|Failed|Skipped)! +- Failed:/ { failed += $2; passed += $4; skipped += $6 }
    END {
      if (passed + failed + skipped == 0) { print "There is no such test."; exit 1 }
      printf "%d passed, %d failed%s\n", passed, failed, skipped ? ", " skipped " skipped" : ""
    }' "$log" || code=1
  return $code
}
