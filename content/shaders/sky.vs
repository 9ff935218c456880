// Behind everything: one triangle over the whole picture, or at the plainest quality a coarse grid whose corners carry the colours.
uniform vec3 right, up, forward;   // to the edges of the picture
out vec3 ray;
#if QUALITY == 0
#include sky.glsl
out vec4 color;
#endif

void main() {
#if QUALITY == 0
    const int columns = 24, rows = 12;
    int cell = gl_VertexID / 6, corner = gl_VertexID % 6;
    ivec2 place = ivec2(cell % columns, cell / columns)
        + ivec2(corner == 1 || corner == 2 || corner == 4, corner == 2 || corner == 4 || corner == 5);
    vec2 at = vec2(place) / vec2(columns, rows) * 2 - 1;
    color = vec4(skyAt(forward + right * at.x + up * at.y), 1);
#else
    vec2 at = vec2(gl_VertexID == 1 ? 3 : -1, gl_VertexID == 2 ? 3 : -1);
#endif
    ray = forward + right * at.x + up * at.y;
    gl_Position = vec4(at, 1, 1);
}
