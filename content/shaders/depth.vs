// Only where things are: for the sun's shadow map.
#include pose.glsl

void main() { gl_Position = toPicture * vec4(posed(vec4(position, 1)), 1); }
