# What `./play` and `./test` need of the machine. Sourced by both.

if ! command -v dotnet >/dev/null; then
  echo "Ashmere needs the .NET 10 SDK: https://dotnet.microsoft.com/download" >&2
  exit 1
fi

# Installs Debian packages where this user may, and otherwise says what to type.
need() {
  local as=()
  [ "$(id -u)" -eq 0 ] || as=(sudo -n)
  if ! command -v apt-get >/dev/null || ! { "${as[@]}" apt-get update && "${as[@]}" apt-get install -y --no-install-recommends "$@"; } >/dev/null 2>&1; then
    echo "Ashmere needs some packages here: sudo apt-get install $*" >&2
    exit 1
  fi
}

need_libraries() {
  [ "$(uname)" = Linux ] || return 0
  local missing=() known library
  known=$(ldconfig -p 2>/dev/null || /sbin/ldconfig -p)
  for library in libGL.so.1:libgl1 libX11.so.6:libx11-6 libXrandr.so.2:libxrandr2 libXinerama.so.1:libxinerama1 libXcursor.so.1:libxcursor1 libXi.so.6:libxi6; do
    [[ $known == *"${library%:*}"* ]] || missing+=("${library#*:}")
  done
  [ ${#missing[@]} -eq 0 ] || need "${missing[@]}"
}

# Runs a command on a virtual screen where there is no real one.
with_screen() {
  if [ "$(uname)" != Linux ] || [ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ]; then
    "$@"
    return
  fi
  command -v xvfb-run >/dev/null && command -v xauth >/dev/null || need xvfb xauth libgl1-mesa-dri
  # Without -noreset the screen starts anew whenever its last window closes, and the next one may meet it half way.
  xvfb-run -a -s "-screen 0 1440x2560x24 -noreset" "$@"
}
