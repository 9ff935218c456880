// One triangle over the whole picture.
uniform vec3 depth;              // as the depth test reads it, from -1 to 1: its slope to the right, its slope up, and in the middle
out vec2 at;

void main() {
    vec2 corner = vec2(gl_VertexID == 1 ? 3 : -1, gl_VertexID == 2 ? 3 : -1);
    at = corner * .5 + .5;
    gl_Position = vec4(corner, dot(depth, vec3(corner, 1)), 1);
}
