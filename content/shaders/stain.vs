// What lies flat on the ground.
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 place;
uniform mat4 toPicture;
uniform vec3 eye;
uniform vec2 fog;                // distance where it starts, distance to 63 %
out vec2 share;
out float clear;
const float lift = .35;          // towards the viewer: it mustn't vanish in the ground's own grain

void main() {
    share = place;
    vec3 way = eye - position;
    float far = length(way);
    clear = exp(-max(far - fog.x, 0.) / fog.y);
    gl_Position = toPicture * vec4(position + way * (lift / far), 1);
}
