// Around what must be found at once, what lies behind is soft and pale. The depth test keeps it off all that lies before.
in vec2 at;
out vec4 pixel;
uniform sampler2D soft;
uniform vec2 middle, reach;      // in the picture: where it is, and how far from there the land is as clear as everywhere
uniform vec3 air;                // as on screen
uniform float strength;

const vec3 k_light = vec3(.3, .59, .11);

void main() {
    vec2 way = (at - middle) / reach, x = .7 / textureSize(soft, 0), y = x * vec2(1, -1);
    vec4 blur = (textureLod(soft, at + x, 0) + textureLod(soft, at - x, 0) + textureLod(soft, at + y, 0) + textureLod(soft, at - y, 0)) / 4;
    float near = max(1 - dot(way, way), 0.);
    near *= strength * near * smoothstep(0., .5, blur.a);
    float softened = .3 * smoothstep(0., .6, near), aired = .1 * smoothstep(0., 1., near), share = 1 - (1 - softened) * (1 - aired);
    vec3 c = blur.rgb / max(blur.a, .004), pale = air + max(dot(c - air, k_light), 0.);       // never darker than it was
    pixel = vec4((c * softened * (1 - aired) + pale * aired) / max(share, .004), share);
}
