// A sea of clouds, seen from above. What drives over it throws a soft shadow.
#include surface.glsl
#include clouds.glsl

void main() {
    vec4 haze = QUALITY == 2 ? airAt(world) : air;
    float sun = sunlight(max(dot(normalize(normal), toSun), 0.));
    pixel = vec4(mix(cloudColor(colorAt(vec2(uv.x, .5)), (1 - uv.y) * mix(.35, 1., sun), fogColor), haze.rgb, haze.a), 1);
}
