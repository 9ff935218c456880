#include soft.glsl
out vec4 pixel;

void main() { pixel = softly(); }
