#include pose.glsl
#include palette.glsl
#include light.glsl
#include through.glsl
uniform mat4 toSunMap;
out vec3 world, normal;
out vec2 uv;
out vec4 data;
flat out vec4 tint, paint;
out vec2 finish;                 // whether it is a lamp, and its gloss
out float clouded;
out vec3 inLight;
out vec4 air;                    // the full quality works it out for each pixel

// Clouds throw large, soft shadows on the land behind the road, and between them the sun is brighter. On the road, which may be long and plain, they are
// paler and shorter.
float underClouds(vec3 world) {
#if QUALITY == 2
    vec2 q = world.xz * vec2(.045, .07);
    float cloud = sin(q.x + 1.9 * sin(q.y * .6)) + sin(q.y + 1.3 * sin(q.x * .7 + 2));
    float land = smoothstep(12., 22., world.z), far = smoothstep(110., 190., world.z);      // far mountains stay clear
    float road = mix(1.15, .42, smoothstep(0., .5, sin(.17 * world.x + .35 * world.z + 1.5 * sin(.06 * world.x))));
    return mix(mix(road, mix(1.2, .35, smoothstep(-.2, .8, cloud)), land), 1, far);
#else
    return 1.;
#endif
}

void main() {
    world = posed(vec4(position, 1));
    normal = posed(vec4(direction, 0));
    uv = place;
    data = vec4(position.x + position.z, position.y, surface.ba);       // felt has to know its place, or its threads would swim
    tint = copyTint;
    paint = paintOn(place);
    finish = finished(surface, place).ra;
    clouded = underClouds(world);
    // What the sun only grazes is looked up a little above its surface, or it would lie in its own shadow in stripes.
    vec3 raised = world + normalize(normal) * .09 * (1 - abs(dot(normalize(normal), toSun)));
    inLight = (toSunMap * vec4(raised, 1)).xyz * .5 + .5;
    air = QUALITY == 2 ? vec4(0) : airAt(world);
    gl_Position = toPicture * vec4(throughGround(world), 1);
}
