-- The values that the method libraries take for places and colours.

function Vector2(x, y) return { x = x, y = y } end
function Vector3(x, y, z) return { x = x, y = y, z = z } end
function Color(r, g, b, a) return { r = r, g = g, b = b, a = a or 1 } end
