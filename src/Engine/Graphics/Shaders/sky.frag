in vec2 uv;
out vec4 result;
uniform sampler2D patternPicture;

float starlight(vec3 way)
{
    vec2 grid = way.xz / (1.0 + way.y) * 70.0;
    vec3 chance = fract(floor(grid).xyx * vec3(0.1031, 0.1030, 0.0973));
    chance += dot(chance, chance.yxz + 33.33);
    chance = fract((chance.xxy + chance.yzz) * chance.zyx);
    float spot = smoothstep(0.11, 0.02, distance(fract(grid), 0.15 + 0.7 * chance.xy));
    float twinkle = 0.55 + 0.9 * abs(fract(time * 0.2 + chance.x * 9.0) - 0.5);
    return spot * smoothstep(0.7, 1.0, chance.z) * twinkle * smoothstep(0.06, 0.3, way.y);
}

void main()
{
    vec3 way = normalize(viewAhead + viewRight * (uv.x * 2.0 - 1.0) + viewUp * (uv.y * 2.0 - 1.0));
    vec3 color = skyAt(way.y) + starlight(way) * stars * 1.6;

    float fromOrb = distance(way, toOrb) / max(orbRadius, 1e-6);
    float bite = distance(way, toOrb + normalize(vec3(toOrb.z, 0.5, -toOrb.x)) * orbRadius * 2.0 * (1.0 - crescent));
    color += orbColor * 0.5 / (1.0 + fromOrb * fromOrb * 0.14) * (1.0 - 0.7 * crescent);
    color = mix(color, orbColor, smoothstep(1.0, 0.95, fromOrb) * smoothstep(0.95, 1.0, bite / max(orbRadius, 1e-6)));

    vec2 above = way.xz / (max(way.y, 0.0) + 0.16);
    float thickness = textureLod(patternPicture, above * vec2(0.07, 0.11) + time * vec2(0.0012, 0.0003), 0.0).a;
    float cloud = thickness - (0.78 - 0.45 * cloudCover);
    vec3 shaded = mix(mix(cloudColor, middle, smoothstep(0.05, 0.6, way.y)), middle * 0.9, smoothstep(0.03, 0.22, cloud));
    color = mix(color, shaded, smoothstep(0.0, 0.06, cloud) * smoothstep(0.0, 0.1, way.y) * min(0.85, cloudCover * 8.0));

    result = vec4(mix(fogColor.rgb, color, smoothstep(-0.03, 0.03, way.y)), 1.0);
}
