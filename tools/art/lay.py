"""Lays a map of the chapter out of tiles, and paints a picture of it in its own light:

    python3 tools/art/lay.py Map001 build/Map001.png

writes game/maps/Map001.tmj as tools/art/maps/Map001.py describes it. Without a name for the picture it paints none.
What has been changed in the Tiled editor since is lost, so a map is laid once, or never changed there.
"""

import sys
from importlib import import_module

from picture import FOLDER

if __name__ == "__main__":
    name = sys.argv[1] if len(sys.argv) > 1 else ""
    if not (FOLDER / "maps" / f"{name}.py").exists():
        sys.exit(f"There is no tools/art/maps/{name or 'NAME'}.py.")
    place = import_module(f"maps.{name}").place()
    place.save(name)
    if len(sys.argv) > 2:
        place.preview(sys.argv[2])
