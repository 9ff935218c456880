#include depths.glsl
uniform vec3 focus;              // where the blur begins, where it is full, and how much of it is everywhere

float blurAt(vec2 place) { return max(focus.z, smoothstep(focus.x, focus.y, distanceAt(place))); }
