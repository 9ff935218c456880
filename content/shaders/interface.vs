// Interfaces are flat: colours and textures run evenly over them. Saying so spares a division for every pixel.
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 corner;
layout(location = 2) in vec4 color;
noperspective out vec2 place;
noperspective out vec4 tint;

void main() {
    place = corner;
    tint = color;
    gl_Position = vec4(position, 0, 1);
}
