// What only adds light: no other light falls on it, and it fades with the fog.
void main()
{
    result = finished(paint.rgb * (1.0 - fog));
}
