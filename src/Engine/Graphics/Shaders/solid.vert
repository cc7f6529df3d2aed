// Places a corner of a model. FIGURE: moved by nodes. OUTLINE: blown up; with LINE by the same everywhere. SHADOW: as the
// light sees it.
layout(location = 0) in vec4 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 corner;
layout(location = 3) in vec4 color;
layout(location = 4) in vec4 material;
layout(location = 5) in vec4 hull;
layout(location = 6) in vec4 patterns;

uniform mat4 toShadow;
uniform vec4 look[6];
#define handedness look[5].x
#define shadowLift look[5].y

#ifdef FIGURE
uniform vec4 nodes[48 * 3];
#else
uniform vec4 nodes[3];
#endif

#ifndef SHADOW
out vec4 paint;
out float fog;
#if !defined(OUTLINE) || defined(LINE)
out vec3 place;
#endif
#ifndef OUTLINE
out vec3 facing;
out vec3 inShadow;
out vec4 surface;
flat out vec4 pattern;
#endif
#endif

void main()
{
#ifdef FIGURE
    int node = int(position.w) * 3;
#else
    const int node = 0;
#endif
    vec4 x = nodes[node], y = nodes[node + 1], z = nodes[node + 2];
    vec4 local = vec4(position.xyz, 1.0);
    vec3 world = vec3(dot(x, local), dot(y, local), dot(z, local));

    // A wave without a sine: software draws every corner on one core.
    vec2 wave = abs(fract(vec2(0.27, 0.19) * time + vec2(0.07, 0.11) * world.x + vec2(0.05, -0.08) * world.z) * 2.0 - 1.0);
    world.xz += (wave * wave * (3.0 - 2.0 * wave) - 0.5) * vec2(1.0, 0.6) * material.w * wind * min(1.0, dot(x.xyz, x.xyz) * 1e4);

#ifdef SHADOW
    gl_Position = toShadow * vec4(world, 1.0);
#else
    // Directions follow the cofactors, which is right for any scale.
    mat3 turn = mat3(cross(y.xyz, z.xyz), cross(z.xyz, x.xyz), cross(x.xyz, y.xyz)) * handedness;
    fog = fogAt(world);
    paint = color;
    gl_Position = toPicture * vec4(world, 1.0);
#ifdef OUTLINE
    float pixel = gl_Position.w / pixelsPerMetre;
#ifdef LINE
    place = world;
    float width = widestOutline * pixel;
#else
    // A line that is thinner than a pixel is drawn in pieces.
    float least = max(widestOutline * 0.35, 1.1) * pixel;
    float width = clamp(0.008 * length(y.xyz), least, max(widestOutline * pixel, least)) * material.z;
#endif
    vec3 outward = (hull.xyz * 2.0 - 1.0) * turn;
    gl_Position += toPicture * vec4(outward * inversesqrt(dot(outward, outward) + 1e-30) * width, 0.0);
#else
    place = world;
    facing = normal * turn;
    facing *= inversesqrt(dot(facing, facing) + 1e-30);
    surface = vec4(material.xy, corner);
    pattern = patterns;
    inShadow = (toShadow * vec4(world + facing * 0.045 + toLight * shadowLift, 1.0)).xyz * 0.5 + 0.5;
#endif
#endif
}
