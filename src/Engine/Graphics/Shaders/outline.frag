void main()
{
    vec3 ink = paint.rgb * (ambient + lightColor) * 0.24 + vec3(0.03, 0.02, 0.06);
    result = finished(mix(ink, fogColor.rgb, fog) + extraRim);
}
