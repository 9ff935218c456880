// For machines without a graphics card: all light is worked out for each vertex, a pixel only takes the mean.
#include pose.glsl
#include light.glsl
uniform sampler2D palette;
out vec4 color;

void main() {
    vec3 world = posed(vec4(position, 1)), normal = normalize(posed(vec4(direction, 0)));
    color = lit(world, normal, textureLod(palette, place, 0).rgb, surface, copyTint, 1);
    gl_Position = toPicture * vec4(world, 1);
}
