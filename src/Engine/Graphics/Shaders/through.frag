// A shape that shows through what stands before it: every other pixel in one colour, so that its parts, which lie over
// each other, make one clean shape. What is under the ground stays there.
in vec3 place;
in vec3 facing;

void main()
{
    if (place.y < 0.04 || mod(floor(gl_FragCoord.x) + floor(gl_FragCoord.y), 2.0) > 0.5) discard;
    result = vec4(overlay.rgb, 1.0);
}
