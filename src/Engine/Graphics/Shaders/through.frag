// A shape that shows through what stands before it: faint, with bright edges.
in vec3 place;
in vec3 facing;

void main()
{
    float seen = abs(dot(normalize(facing), normalize(eye - place)));
    result = vec4(overlay.rgb, 1.0) * (overlay.a * (0.42 + 0.58 * smoothstep(0.35, 0.85, 1.0 - seen)));
}
