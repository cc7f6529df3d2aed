# Shared by ./play and ./test: brings what they need from the system, and tells whether the program is built.

root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)
export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1

# What the window opens at run time, by library and the Debian package that has it.
window_libraries=(
  libGL.so.1=libgl1 libX11.so.6=libx11-6 libXcursor.so.1=libxcursor1 libXi.so.6=libxi6
  libXinerama.so.1=libxinerama1 libXrandr.so.2=libxrandr2
)

# need NAME=PACKAGE...: installs the packages of those libraries and commands that are missing.
need() {
  [ "$(uname)" = Linux ] || return 0
  local known entry name missing=() packages=()
  known=$(PATH="$PATH:/sbin:/usr/sbin" ldconfig -p)
  for entry in "$@"; do
    name=${entry%%=*}
    case $name in
      *.so.*) [[ $known == *"$name "* ]] && continue ;;
      *) command -v "$name" > /dev/null && continue ;;
    esac
    missing+=("$name")
    packages+=("${entry#*=}")
  done
  [ ${#missing[@]} -gt 0 ] || return 0
  echo "Missing on this system: ${missing[*]}" >&2
  if ! command -v apt-get > /dev/null; then
    echo "Install them with the system's package manager, then try again." >&2
    return 1
  fi
  local as_root=()
  if [ "$(id -u)" != 0 ]; then
    command -v sudo > /dev/null || { echo "As root: apt-get install ${packages[*]}" >&2; return 1; }
    as_root=(sudo)
    # Without a terminal nobody could type a password.
    [ -t 0 ] || as_root+=(-n)
  fi
  echo "Installing ${packages[*]}" >&2
  "${as_root[@]}" apt-get update -qq >&2 &&
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends \
      -o DPkg::Lock::Timeout=300 "${packages[@]}" < /dev/null >&2
}

need_dotnet() {
  command -v dotnet > /dev/null && return 0
  echo "The .NET SDK 10 is missing: see https://dotnet.microsoft.com/download" >&2
  return 1
}

# Holds the time of the last build of the program. Asking for newer files is far quicker than asking the build.
stamp=$root/artifacts/built

is_built() {
  [ -f "$stamp" ] && [ -z "$(
    find "$root"/src/Game -newer "$stamp" -print -quit &
    find "$root"/content -newer "$stamp" -print -quit &
    find "$root"/{src,tools,settings,Directory.*,global.json} -path "$root/src/Game" -prune -o -newer "$stamp" -print -quit
  )" ]
}

# Whether the packages of the last build are still the right ones.
is_restored() {
  [ -f "$stamp" ] && [ -z "$(
    find "$root"/{src,tools,Directory.*,global.json} -type f -newer "$stamp" ! -name '*.cs' -print -quit
  )" ]
}

# build PROJECT [OPTION...]
# Only a build of the program, or of all, counts as its last one: any other leaves the program as it was, or missing.
build() {
  mkdir -p "$root/artifacts"
  touch "$stamp.new"
  dotnet build "$root/$1" -v q -clp:"ErrorsOnly;NoSummary" "${@:2}" || return
  case $1 in
    src/Desktop | Game.slnx) mv "$stamp.new" "$stamp" ;;
  esac
}

# As packages for players name it.
this_system() {
  local system=linux machine=x64
  [ "$(uname)" = Darwin ] && system=osx
  case $(uname -m) in
    arm64 | aarch64) machine=arm64 ;;
    arm*) machine=arm ;;
  esac
  echo "$system-$machine"
}

# has_window SYSTEM: says so where there is no library that opens one.
has_window() {
  case $1 in
    linux-arm* | win-arm*)
      echo "Orvane doesn't run on $1: the library that opens its window doesn't exist for it." >&2
      return 1
      ;;
  esac
}

# pack SYSTEM [OPTION...]
pack() {
  has_window "$1" || return
  dotnet publish "$root/src/Desktop" -r "$1" -v q -clp:"ErrorsOnly;NoSummary" "${@:2}"
}
