// Interfaces are flat: colours and textures run evenly over them. Saying so spares a division for every pixel.
in vec3 vertexPosition;
in vec2 vertexTexCoord;
in vec4 vertexColor;
noperspective out vec2 place;
noperspective out vec4 tint;
uniform mat4 mvp;

void main() {
    place = vertexTexCoord;
    tint = vertexColor;
    gl_Position = mvp * vec4(vertexPosition, 1);
}
