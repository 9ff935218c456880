// What lies flat on the ground.
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 place;
uniform mat4 toPicture, toSunMap;
uniform vec3 eye;
out vec3 world, inLight;
out vec2 uv;
const float lift = .35;          // towards the viewer: it mustn't vanish in the ground's own grain

void main() {
    world = position;
    uv = place;
    inLight = (toSunMap * vec4(position, 1)).xyz * .5 + .5;
    gl_Position = toPicture * vec4(position + normalize(eye - position) * lift, 1);
}
