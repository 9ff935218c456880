// Rivers, lakes and the sea. Their vertices say how far the bank is: from -1 behind it to 3.
#include surface.glsl
#include sky.glsl
uniform float seconds;

const vec3 white = vec3(.93);    // of foam, in linear light

vec3 tone(float shade) {
    vec3 c = colorAt(vec2(uv.x, shade));
    return c * c;
}

// Long flat ripples, one in each cell of a net, which drifts: x is how much of one lies here, y how near its middle is, z a number of its own.
vec3 ripple(vec2 p, float soft) {
    float row = floor(p.y), along = p.x + 7 * hash(vec2(row, 3)) + (.04 + .03 * hash(vec2(row, 5))) * seconds, own = hash(vec2(floor(along), row));
    vec2 f = vec2(fract(along), fract(p.y)) - .5;
    float reach = .2 + .26 * own, far = f.x / reach, bend = .16 * sin(9 * own + 3 * f.x);
    float inside = .15 * (1 - far * far) - abs(f.y - bend);
    return vec3(clamp(inside / soft + .5, 0., 1.) * step(.3, own), max(1 - 5 * abs(f.x) - 6 * abs(f.y - bend), 0.), own);
}

// A crisp line of foam along the bank, and a thin one before it that comes and goes.
float foamAt(vec2 p, float shore) {
    float far = shore + .3 * (noise(p * .9 + vec2(.1, .3) * seconds) - .5) + .06 * sin(seconds * 1.2 + p.y * .4), soft = fwidth(far);
    float second = abs(far - .62 - .1 * sin(seconds * .8 + p.x * .3)) - .045, parts = smoothstep(.45, .5, noise(p * vec2(.5, .35) + 7));
    return max(1 - smoothstep(.2 - soft, .2 + soft, far), (1 - smoothstep(-soft, soft, second)) * parts * .7) * .95;
}

// Three tones of water, each with a clear edge: pale over sand, then the deeper the darker. Flat glances show the sky.
vec3 surfaceLight(float sun) {
    vec3 way = eye - world, v = normalize(way), r = vec3(-v.x, v.y, -v.z);
    vec2 p = world.xz;
    float shore = data.b * 4 - 1, deep = shore + .7 * (noise(p * vec2(.16, .3) + .03 * seconds) - .5), edge = fwidth(deep) + .04;
    float shade = .2 + .16 * smoothstep(.75 - edge, .75 + edge, deep) + .13 * smoothstep(2. - edge, 2. + edge, deep);
    // Far from the bank, smooth water lies in long streaks between that which the wind has darkened.
    float calm = noise(p * vec2(.07, .24) + vec2(.03, .02) * seconds) + .25 * noise(p * vec2(.3, .7)), border = fwidth(calm) + .02;
    shade -= .11 * smoothstep(.68 - border, .68 + border, calm) * smoothstep(2., 2.6, deep);
    vec3 light = mix(groundColor, skyColor, .95) + sunColor * mix(.24, .72, sun), c = tone(shade) * light;

    float glance = 1 - v.y, mirrored = .1 + .5 * glance * glance * glance;
    vec3 sky = skyAt(r);
    c = mix(c, sky * sky, mirrored);

    vec2 net = p * vec2(.2, .62);
    float soft = max(fwidth(p.y) * .62, .02), near = 1 - smoothstep(.12, .4, soft);       // far away ripples would only flicker
    vec3 bright = ripple(net, soft), dark = ripple(net * 1.3 + 40, soft * 1.3);
    c = mix(c, tone(.6) * light, .3 * dark.x * near);
    c = mix(c, mix(tone(.08) * light, sky * sky, .4), .5 * bright.x * near);

    // Towards the sun nearly each of them sparkles now and then.
    float towardsSun = dot(normalize(r.xz), normalize(toDisc.xz)), chance = .2 + .7 * smoothstep(.93, 1., towardsSun);
    float sparkle = max(sin(seconds * 1.7 + 60 * bright.z), 0.) * step(fract(bright.z * 17), chance);
    c += sunColor * sun * near * sparkle * smoothstep(.1, .5, bright.y) * .6;
    return mix(c, white * light, foamAt(p, shore));
}

// Where it is cut off at the front of the ground: a line of light, shafts of it, and the deep.
vec3 frontLight(float sun) {
    float deep = (uv.y - .55) * 65, line = .1 + .05 * sin(world.x * 1.9 + seconds * 1.6) + .03 * sin(world.x * 4.3 - seconds * 2.3);
    float shafts = noise(vec2((world.x + deep * .45) * .62, seconds * .2)) * noise(vec2((world.x + deep * .3) * 1.7, 3 + seconds * .3));
    vec3 c = mix(tone(mix(.34, .93, 1 - exp(-deep * .3))), tone(.08), smoothstep(.22, .5, shafts) * .55 * exp(-deep * .34));
    float soft = fwidth(deep);
    c = mix(c, white, .85 * (1 - smoothstep(line - soft, line + soft, deep)));
    return c * (skyColor * .9 + sunColor * .62 * mix(.75, 1., sun));
}

void main() {
    float sun = sunlight(max(dot(normalize(normal), toSun), 0.));
    vec3 light = normal.z < -.5 ? frontLight(sun) : surfaceLight(sun);
    pixel = vec4(shown(light, QUALITY == 2 ? airAt(world) : air), 1);
}
