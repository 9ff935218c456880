// Behind everything: one triangle over the whole picture. At the plainest quality it is a coarse grid whose corners carry the
// colours, and finer rings around the sun. The grid ends where the sky has only one colour left, which is there already.
uniform vec3 right, up, forward;   // to the edges of the picture
out vec3 ray;

#if QUALITY == 0
#include sky.glsl
out vec4 color;
uniform vec2 span;                 // of the picture's height, from -1 to 1
uniform vec4 feet[4];              // for each column, up to which height land covers it
const int columns = 16, rows = 7, parts = 24;
const float rings[7] = float[](0., .0241, .0262, .045, .07, .1, .14);

vec2 onGrid(int cell, ivec2 corner) {
    vec2 share = vec2(ivec2(cell % columns, cell / columns) + corner) / vec2(columns, rows), at = vec2(share.x * 2 - 1, mix(span.x, span.y, share.y));
    color = vec4(skyAt(forward + right * at.x + up * at.y), 1);
    int column = cell % columns;
    bool isHidden = mix(span.x, span.y, float(cell / columns + 1) / rows) < feet[column / 4][column % 4];
    return isHidden ? vec2(2) : at;
}

vec2 aroundSun(int cell, ivec2 corner) {
    int ring = cell / parts + corner.y;
    float angle = (cell % parts + corner.x) * 6.2832 / parts;
    vec3 side = normalize(cross(toDisc, vec3(0, 1, 0))), way = toDisc + rings[ring] * (side * cos(angle) + cross(side, toDisc) * sin(angle));
    color = vec4(ring < 2 ? vec3(1, .97, .86) : skyAt(way), 1);
    float ahead = dot(way, forward);
    return ahead <= 0 ? vec2(2) : vec2(dot(way, right) / dot(right, right), dot(way, up) / dot(up, up)) / ahead;
}
#endif

void main() {
#if QUALITY == 0
    int cell = gl_VertexID / 6, part = gl_VertexID % 6;
    ivec2 corner = ivec2(part == 1 || part == 2 || part == 4, part == 2 || part == 4 || part == 5);
    vec2 at = cell < columns * rows ? onGrid(cell, corner) : aroundSun(cell - columns * rows, corner);
#else
    vec2 at = vec2(gl_VertexID == 1 ? 3 : -1, gl_VertexID == 2 ? 3 : -1);
#endif
    ray = forward + right * at.x + up * at.y;
    gl_Position = vec4(at, 1, 1);
}
