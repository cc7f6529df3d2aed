layout(location = 0) in vec3 position;
layout(location = 1) in vec2 corner;
layout(location = 2) in vec4 color;
out vec2 uv;
out vec4 paint;

void main()
{
    uv = corner;
    paint = color * (1.0 - 0.7 * fogAt(position));
    gl_Position = toPicture * vec4(position, 1.0);
}
