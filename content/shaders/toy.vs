#include pose.glsl
uniform mat4 toSunMap;
uniform vec3 toSun;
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
    // What the sun only grazes is looked up a little above its surface, or it would lie in its own shadow in stripes.
    vec3 raised = world + normalize(normal) * .09 * (1 - abs(dot(normalize(normal), toSun)));
    inLight = (toSunMap * vec4(raised, 1)).xyz * .5 + .5;
    gl_Position = toPicture * vec4(world, 1);
}
