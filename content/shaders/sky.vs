// Behind everything: one triangle over the whole picture. At the plainest quality it is a coarse grid whose corners carry the colours, and
// around the sun it makes room for finer rings. It ends where land covers it, or where the sky has only one colour left, which is there already.
uniform vec3 right, up, forward;   // to the edges of the picture
uniform float top;                 // of the picture: 1, or -1 where that stands on its head
out vec3 ray;

#if QUALITY == 0
uniform vec3 toDisc;
#include sky.glsl
out vec4 color;
uniform vec4 feet[4];              // for each column, up to which height nothing of the sky is seen
uniform vec4 clearing;             // from which column and row the grid is left out, and up to which
uniform int rows;                  // of a grid over the whole picture
const int columns = 16, parts = 24;
const float rings[6] = float[](0., .0175, .0198, .036, .06, .1);

vec2 placeOf(vec2 corner) { return corner / vec2(columns, rows) * 2 - 1; }

vec2 onGrid(int cell, ivec2 corner) {
    ivec2 place = ivec2(cell % columns, rows - 1 - cell / columns);
    vec2 middle = place + .5, at = placeOf(place + corner);
    bool isClear = all(greaterThan(middle, clearing.xy)) && all(lessThan(middle, clearing.zw));
    return isClear ? vec2(2) : vec2(at.x, max(at.y, feet[place.x / 4][place.x % 4]));
}

// The last ring is the edge of the clearing, and the one before it lies half way there.
vec2 aroundSun(int ring, int part) {
    float way = part * 4. / parts, angle = (part / float(parts) + .625) * 6.2832;
    vec2 share = clamp(vec2(min(way, 3 - way), min(way - 1, 4 - way)), 0., 1.);
    vec3 side = normalize(right - toDisc * dot(right, toDisc)), above = normalize(up - toDisc * dot(up, toDisc) - side * dot(up, side));
    vec3 ray = toDisc + rings[min(ring, 5)] * (side * cos(angle) + above * sin(angle));
    vec2 at = vec2(dot(ray, right) / dot(right, right), dot(ray, up) / dot(up, up)) / dot(ray, forward);
    return mix(at, mix(placeOf(clearing.xy), placeOf(clearing.zw), share), max(ring - 5, 0) / 2.);
}
#endif

void main() {
#if QUALITY == 0
    int cell = gl_VertexID / 6, part = gl_VertexID % 6, finer = 7 * parts;
    ivec2 corner = ivec2(part == 1 || part == 2 || part == 4, part == 2 || part == 4 || part == 5);
    int ring = cell / parts + corner.y;
    vec2 at = cell < finer ? aroundSun(ring, cell % parts + corner.x) : onGrid(cell - finer, corner);
#else
    vec2 at = vec2(gl_VertexID == 1 ? 3 : -1, gl_VertexID == 2 ? 3 : -1);
#endif
    ray = forward + right * at.x + up * at.y;
#if QUALITY == 0
    color = vec4(cell < finer ? withDisc(skyAt(ray), ray) : skyAt(ray), 1);
#endif
    gl_Position = vec4(at.x, at.y * top, 1, 1);
}
