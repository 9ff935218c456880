// Puffs, trails, soft shadows: coloured spots and bands that fade towards their edges.
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 place;         // -1 to 1 across the spot, and how hard its edge is
layout(location = 2) in vec4 tint;
uniform mat4 toPicture;
out vec3 at;
out vec4 color;

void main() {
    at = place;
    color = tint;
    gl_Position = toPicture * vec4(position, 1);
}
