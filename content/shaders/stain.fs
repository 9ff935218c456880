// Half of the full brightness leaves the ground as it is: it is multiplied by twice this.
in vec2 share;
in float clear;
out vec4 pixel;
uniform sampler2D stain;
uniform float paint;             // how much of what is brighter shows: water on a road would make it glare
const float even = 128. / 255;      // as a picture can say it
const float shade = .5, light = .8;  // how much of either shows: marks mustn't cut up the road

void main() {
    vec3 change = texture(stain, share).rgb - even;
    pixel = vec4(.5 + (shade * min(change, 0.) + light * paint * max(change, 0.)) * clear, .5);
}
