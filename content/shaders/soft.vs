// Puffs, trails, soft shadows: each is one flat surface, and says how far every place of it is from the middle.
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 tint;
layout(location = 2) in vec4 place;
uniform mat4 toPicture;
out vec4 color, rim;
out float ahead;                 // of the camera

void main() {
    color = tint;
    rim = place;
    gl_Position = toPicture * vec4(position, 1);
    ahead = gl_Position.w;
}
