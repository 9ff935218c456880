in vec2 uv;
in vec3 gain, haze;
out vec4 pixel;
uniform sampler2D palette;

void main() { pixel = vec4(texelFetch(palette, ivec2(uv * 256), 0).rgb * gain + haze, 1); }
