// Water for machines without a graphics card. The corners bring three finished colours, and a pixel only chooses one of them.
#include pose.glsl
#include palette.glsl
#include light.glsl
uniform float seconds;
out vec3 foam, shallow, deep;
out vec3 at;                     // in a net of streaks, and how far the bank is

void main() {
    vec3 world = posed(vec4(position, 1)), normal = normalize(posed(vec4(direction, 0)));
    vec4 air = airAt(world), water = vec4(0, 0, 1, surface.a);
    bool isFront = normal.z < -.5;
    float depth = (place.y - .55) * 65, dark = min(depth * .08, 1);
    vec2 tones = isFront ? mix(vec2(.45, .55), vec2(.85, .95), dark) : vec2(.2, .62);
    foam = lit(world, normal, vec3(.95), vec4(0, 0, 1, 0), copyTint, 1, air).rgb;
    shallow = lit(world, normal, colorAt(vec2(place.x, tones.x)), water, copyTint, 1, air).rgb;
    deep = lit(world, normal, colorAt(vec2(place.x, tones.y)), water, copyTint, 1, air).rgb;
    // At the front the streaks stand on end, as light that falls into the deep.
    at = isFront ? vec3(depth * .1 + .02 * seconds, world.x * .4 + depth * .16, depth * 2.2 + .1) : vec3(world.xz * vec2(.13, .5) + vec2(.03, .16) * seconds, surface.b * 4 - 1);
    at.z += .12 * sin(seconds * 1.2 + world.x * .7 + world.z * .5);
    gl_Position = toPicture * vec4(world, 1);
}
