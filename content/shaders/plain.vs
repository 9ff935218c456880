// For machines without a graphics card: all light is worked out for each vertex, a pixel only takes the mean.
#include pose.glsl
#include palette.glsl
#include light.glsl
#include through.glsl
uniform float road, rain;        // 1 for what is driven on, and while it rains
out vec4 color;

void main() {
    vec3 world = posed(vec4(position, 1)), normal = normalize(posed(vec4(direction, 0))), own = colorAt(place);
    color = lit(world, normal, own, finished(surface, place), copyTint, 1, airAt(world));
    // A wet road is darker, and shows a little of the sky. Grass isn't.
    float turf = smoothstep(0., .06, own.g - max(own.r, own.b));
    color.rgb = mix(color.rgb, mix(.66 * color.rgb, sqrt(skyColor), .12), road * rain * smoothstep(.5, .9, normal.y) * (1 - .85 * turf));
    gl_Position = toPicture * vec4(throughGround(world), 1);
}
