// Puffs, trails, soft shadows: their corners carry all there is to see.
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 tint;
uniform mat4 toPicture;
out vec4 color;
out float ahead;                 // of the camera

void main() {
    color = tint;
    gl_Position = toPicture * vec4(position, 1);
    ahead = gl_Position.w;
}
