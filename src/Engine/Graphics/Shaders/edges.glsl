// Blurs along the edges that it finds by brightness, and nowhere else.
float brightness(vec2 at)
{
    vec4 color = texture(picture, at);
    return dot(color, vec4(0.3, 0.59, 0.11, 0.3));
}

vec4 shade(vec2 uv)
{
    vec2 corner = pixel * 0.5;
    float rising = brightness(uv + corner) - brightness(uv - corner);
    float falling = brightness(uv + vec2(corner.x, -corner.y)) - brightness(uv - vec2(corner.x, -corner.y));
    vec2 along = vec2(falling - rising, falling + rising);
    vec2 way = along / (max(abs(along.x), abs(along.y)) + 0.04) * pixel;
    float straightness = 1.0 - min(abs(along.x), abs(along.y)) / (length(along) + 0.001);
    way *= 0.3 + 0.6 * straightness * straightness;
    return (texture(picture, uv + way) + texture(picture, uv - way)) * 0.5;
}
