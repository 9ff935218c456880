// For machines without a graphics card: all light is worked out for each vertex, a pixel only takes the mean.
#include pose.glsl
#include palette.glsl
#include light.glsl
uniform float through;           // how much nearer it counts as, as a share of the way to the viewer
out vec4 color;

void main() {
    vec3 world = posed(vec4(position, 1)), normal = normalize(posed(vec4(direction, 0)));
    color = lit(world, normal, colorAt(place), finished(surface, place), copyTint, 1, airAt(world));
    gl_Position = toPicture * vec4(mix(world, eye, through), 1);
}
