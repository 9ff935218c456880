// One triangle over the whole picture.
uniform float depth;             // as the depth test reads it, from -1 to 1
out vec2 at;

void main() {
    vec2 corner = vec2(gl_VertexID == 1 ? 3 : -1, gl_VertexID == 2 ? 3 : -1);
    at = corner * .5 + .5;
    gl_Position = vec4(corner, depth, 1);
}
