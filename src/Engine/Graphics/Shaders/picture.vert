// One triangle over the whole picture, as far away as can be.
layout(location = 0) in vec2 position;
out vec2 uv;

void main()
{
    uv = position * 0.5 + 0.5;
    gl_Position = vec4(position, 0.999999, 1.0);
}
