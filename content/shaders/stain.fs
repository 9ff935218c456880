// Half of the full brightness leaves the ground as it is: it is multiplied by twice this.
in vec2 share;
in float clear;
out vec4 pixel;
uniform sampler2D stain;
const float even = 128. / 255;      // as a picture can say it

void main() { pixel = vec4(.5 + (texture(stain, share).rgb - even) * clear, .5); }
