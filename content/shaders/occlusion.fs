// How much of the sky is hidden from each place by what stands close to it: corners, feet of trees, the ground under a vehicle.
#include depths.glsl
in vec2 at;
out vec4 pixel;
uniform vec2 slope;              // how far the picture's edges lie to the side and up, a unit ahead of the camera
uniform vec2 fade;               // from where to where the shade ends
uniform vec3 subject;            // the way to what the picture is about

const int k_looks = 8;

vec3 placeAt(vec2 place) {
    vec2 size = vec2(textureSize(depths, 0)), pixel = (floor(place * size) + .5) / size;       // a depth holds for the middle of its pixel
    return vec3((pixel * 2 - 1) * slope, 1) * distanceAt(pixel);
}

// Of two neighbours, the one that belongs to the same surface.
vec3 nearer(vec3 a, vec3 b) { return abs(a.z) < abs(b.z) ? a : b; }

void main() {
    vec2 texel = 1 / vec2(textureSize(depths, 0)), middle = at + texel / 2;      // at lies between four pixels
    vec3 here = placeAt(middle);
    vec3 x = nearer(placeAt(middle + vec2(texel.x, 0)) - here, here - placeAt(middle - vec2(texel.x, 0)));
    vec3 y = nearer(placeAt(middle + vec2(0, texel.y)) - here, here - placeAt(middle - vec2(0, texel.y)));
    vec3 n = normalize(cross(y, x));
    // Near the vehicle only the finest corners count, or toys would look grubby. Far things are larger: woods instead of wheels.
    float reach = max(.4, .055 * (here.z - 13));
    vec2 size = reach / (here.z * slope * 2);
    // Sixteen neighbours look in sixteen directions, and are smoothed together afterwards.
    ivec2 cell = ivec2(gl_FragCoord.xy) & 3;
    float turn = float((cell.x * 5 + cell.y * 7 + (cell.x & cell.y) * 3) & 15) * .3927, hidden = 0;
    for (int i = 0; i < k_looks; i++) {
        float angle = turn + float(i) * 2.4, far = (float(i) + .5) / float(k_looks);
        vec3 way = (placeAt(middle + size * far * vec2(cos(angle), sin(angle))) - here) / reach;
        hidden += max(dot(way, n) - .03, 0.) / (dot(way, way) + .02) * max(1 - .5 * dot(way, way), 0.);
    }
    float air = smoothstep(19., 30., here.z) * exp(15 * (dot(normalize(here), subject) - 1));       // as in light.glsl: shade before it would look like dirt
    pixel = vec4(min(1.8 * hidden / float(k_looks), .65) * (1 - smoothstep(fade.x, fade.y, here.z)) * (1 - .9 * air));
}
