// Lays the shade of corners over the picture.
in vec2 at;
out vec4 pixel;
uniform sampler2D hidden;
uniform vec4 shade;

void main() { pixel = vec4(shade.rgb, shade.a * textureLod(hidden, at, 0).r); }
