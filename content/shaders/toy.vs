#include pose.glsl
#include light.glsl
uniform float through;           // how much nearer it counts as, as a share of the way to the viewer
uniform mat4 toSunMap;
out vec3 world, normal;
out vec2 uv;
out vec4 data;
flat out vec4 tint;
out vec3 inLight;
out vec4 air;                    // the full quality works it out for each pixel

void main() {
    world = posed(vec4(position, 1));
    normal = posed(vec4(direction, 0));
    uv = place;
    data = vec4(position.x + position.z, position.y, surface.ba);       // felt has to know its place, or its threads would swim
    tint = copyTint;
    // What the sun only grazes is looked up a little above its surface, or it would lie in its own shadow in stripes.
    vec3 raised = world + normalize(normal) * .09 * (1 - abs(dot(normalize(normal), toSun)));
    inLight = (toSunMap * vec4(raised, 1)).xyz * .5 + .5;
    air = QUALITY == 2 ? vec4(0) : airAt(world);
    // What is seen through the ground lies almost flat there, or a lit room would be filled with the shade of its corners.
    float front = rowZ.w + through * (eye.z - rowZ.w), nearer = (front + .1 * (world.z - rowZ.w) - world.z) / (eye.z - world.z);
    gl_Position = toPicture * vec4(mix(world, eye, through == 0 ? 0 : nearer), 1);
}
