// What all programs know of the camera and the sky; SceneValues fills it in this order.
uniform mat4 toPicture;
uniform vec4 scene[18];

#define eye scene[0].xyz
#define time scene[0].w
#define toLight scene[1].xyz
#define wind scene[1].w
#define lightColor scene[2].rgb
#define ambient scene[3].rgb
#define bounce scene[4].rgb
#define skyRim scene[5].rgb
#define fogColor scene[6]
#define fogStart scene[7].x
#define fogSteepness scene[7].y
#define pixelsPerMetre scene[7].z
#define widestOutline scene[7].w
#define zenith scene[8].rgb
#define middle scene[9].rgb
#define horizon scene[10].rgb
#define toOrb scene[11].xyz
#define orbRadius scene[11].w
#define orbColor scene[12].rgb
#define crescent scene[12].w
#define cloudColor scene[13].rgb
#define cloudCover scene[13].w
#define viewRight scene[14].xyz
#define stars scene[14].w
#define viewUp scene[15].xyz
#define viewAhead scene[16].xyz
#define figureLimits scene[17].xy
#define figureBrightness scene[17].z

float fogAt(vec3 place)
{
    float share = clamp((distance(place, eye) - fogStart) * fogSteepness, 0.0, 1.0);
    return share * (2.0 - share) * fogColor.a;
}

vec3 skyAt(float height)
{
    vec3 low = mix(horizon, middle, smoothstep(-0.04, 0.24, height));
    return mix(low, zenith, smoothstep(0.12, 0.6, height));
}
