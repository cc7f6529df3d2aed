// A shape that shows through what stands before it: three pixels of four in one colour, so that its parts, which lie over
// each other, make one clean shape. What is under the ground stays there.
in vec3 place;
in vec3 facing;

void main()
{
    vec2 cell = mod(floor(gl_FragCoord.xy), 2.0);
    if (place.y < 0.04 || cell.x * cell.y > 0.5) discard;
    result = vec4(overlay.rgb, 1.0);
}
