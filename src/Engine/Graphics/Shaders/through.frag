// The line round what is hidden of a figure, and the shapes that cut it out. What is under the ground stays there.
in vec3 place;

void main()
{
    if (place.y < 0.04) discard;
    result = overlay;
}
