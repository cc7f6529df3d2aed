// Soft steps of warm light over cool shade. FIGURE: with a rim and a little light from the eye. BARE: without patterns
// and, in scenery, without highlights. WATER: ripples. NO_LAMPS: only the sky gives light.
in vec3 place;
in vec3 facing;
in vec3 inShadow;
in vec4 surface;
flat in vec4 pattern;

uniform sampler2D patternPicture;
uniform sampler2D shadowDepths;
uniform float shadowSize;
uniform float lampCount;
// Place and 1 / range², then colour.
uniform vec4 lamps[16];

#define glow surface.x
#if defined(BARE) && !defined(FIGURE)
#define gloss 0.0
#else
#define gloss surface.y
#endif

float sunlight()
{
#ifdef NO_SHADOWS
    return 1.0;
#else
    vec2 texel = clamp(inShadow.xy * shadowSize - 0.5, 0.0, shadowSize - 1.01);
#ifdef HARD_SHADOWS
    float sun = step(inShadow.z, texelFetch(shadowDepths, ivec2(texel + 0.5), 0).r);
#else
    ivec2 at = ivec2(texel);
    vec4 depths = vec4(
        texelFetch(shadowDepths, at, 0).r, texelFetch(shadowDepths, at + ivec2(1, 0), 0).r,
        texelFetch(shadowDepths, at + ivec2(0, 1), 0).r, texelFetch(shadowDepths, at + ivec2(1, 1), 0).r);
    vec4 lit = step(inShadow.z, depths);
    vec2 between = fract(texel);
    vec2 rows = mix(lit.xz, lit.yw, between.x);
    float sun = mix(rows.x, rows.y, between.y);
#endif
    vec2 edge = abs(inShadow.xy - 0.5);
    return max(sun, smoothstep(0.42, 0.5, max(edge.x, edge.y)));
#endif
}

vec3 lamplight(vec3 normal)
{
#ifdef NO_LAMPS
    return vec3(0.0);
#else
    vec3 sum = vec3(0.0);
    // Asking first would cost software one more round. Where there is no lamp, the first is dark.
    int i = 0;
    do
    {
        vec3 way = lamps[2 * i].xyz - place;
        float squared = dot(way, way);
        float reach = max(0.0, 1.0 - squared * lamps[2 * i].w);
        float turned = clamp(dot(normal, way) * inversesqrt(squared + 0.01) * 0.7 + 0.4, 0.0, 1.0);
        sum += lamps[2 * i + 1].rgb * (reach * reach * reach * turned);
    } while (++i < int(lampCount));
    return sum;
#endif
}

void main()
{
    vec3 normal = normalize(facing);
    vec3 toEye = normalize(eye - place);
    vec3 color = paint.rgb;
#ifdef WATER
    vec2 ripple = vec2(
        texture(patternPicture, place.xz * vec2(0.11, 0.3) + time * vec2(0.012, 0.02)).a,
        texture(patternPicture, place.xz * vec2(0.17, 0.42) - time * vec2(0.017, 0.024)).a) - 0.5;
    normal = normalize(normal + vec3(ripple.x, 0.0, ripple.y) * 0.3);
#elif !defined(BARE)
    // All of a plain surface shows one point of the picture, for which a driver that filters by slant may answer no number.
    vec4 tone = texture(patternPicture, surface.zw) - 0.5;
    color *= pattern == vec4(0.0) ? 1.0 : 1.0 + dot(tone, pattern) * 2.0;
#endif
    float toward = dot(normal, toLight);
    float seen = max(dot(normal, toEye), 0.0);
    float sun = smoothstep(-0.02, 0.2, toward) * sunlight();
    vec3 lamp = lamplight(normal);
    vec3 light = mix(bounce, ambient, normal.y * 0.5 + 0.5) + lightColor * sun * (0.7 + 0.3 * toward) + lamp;
#ifdef FIGURE
    // However dark the place, a figure stands out from it.
    light = mix(light, vec3(1.08, 1.04, 1.0), 0.12 + 0.26 * seen);
    light = min(max(light + figureBrightness, 1.0 + figureLimits.x), vec3(1.1, 1.02, 0.98) + figureLimits.y);
#endif
    color *= mix(light, vec3(1.0), glow);

    float edge = smoothstep(0.56, 0.8, 1.0 - seen);
    vec3 shine = extraRim * smoothstep(0.25, 0.8, 1.0 - seen);
#ifdef FIGURE
    shine += skyRim * edge * clamp(normal.y * 0.6 + 0.45, 0.0, 1.0) * (1.0 - glow) * (0.35 + paint.rgb);
#endif
#ifdef WATER
    vec3 mirrored = reflect(-toEye, normal);
    color = mix(color, skyAt(mirrored.y) * paint.a, 0.1 + 0.5 * pow(1.0 - seen, 4.0));
    shine += orbColor * smoothstep(0.99, 0.998, dot(mirrored, toOrb)) * 0.45;
    shine += (lamp + ambient * 0.25) * smoothstep(0.17, 0.21, ripple.x + ripple.y) * 0.25;
#else
    float highlight = dot(normal, normalize(toLight + toEye));
    shine += (lightColor * sun + ambient * 0.3) * gloss * (smoothstep(0.9, 0.96, highlight) + 0.4 * edge);
#endif
    // What glows is seen through the fog; what only adds light fades with it.
    float haze = fog * (1.0 - 0.6 * glow * paint.a);
    result = finished(mix(color + shine * paint.a, fogColor.rgb * paint.a, haze));
}
