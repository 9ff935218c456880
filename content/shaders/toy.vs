#include pose.glsl
uniform mat4 toSunMap;
out vec3 world, normal;
out vec2 uv;
out vec4 data;
flat out vec4 tint;
out vec3 inLight;

void main() {
    world = posed(vec4(position, 1));
    normal = posed(vec4(direction, 0));
    uv = place;
    data = surface;
    tint = copyTint;
    inLight = (toSunMap * vec4(world, 1)).xyz * .5 + .5;
    gl_Position = toPicture * vec4(world, 1);
}
