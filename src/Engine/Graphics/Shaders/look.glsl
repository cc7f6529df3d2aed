// The look of one model, as Look fills it. PLAIN: it has none, and the compiler drops the work for it.
#ifdef PLAIN
const vec4 plain[5] = vec4[](vec4(0.0), vec4(1.0), vec4(0.0), vec4(0.0), vec4(1.0, 0.0, 0.0, 0.0));
#define look plain
#else
uniform vec4 look[6];
#endif

#define overlay look[0]
#define tint look[1].rgb
#define extraRim look[2].rgb
#define emission look[3].rgb
#define opacity look[4].x
#define grey look[4].y

in vec4 paint;
in float fog;
out vec4 result;

vec4 finished(vec3 color)
{
    color = mix(color, vec3(dot(color, vec3(0.3, 0.59, 0.11))), grey) * tint;
    color = mix(color, overlay.rgb * paint.a, overlay.a) + emission * paint.a;
    return vec4(color, paint.a) * opacity;
}
