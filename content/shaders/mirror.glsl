// What stood in the last picture, for water that mirrors it.
uniform sampler2D mirror;        // the last picture, soft
uniform mat4 toMirror;           // from the world to there
uniform float mirrors;           // 0 without one: then it shows the sky

vec3 mirroredAt(vec3 place) {
    vec4 p = toMirror * vec4(place, 1);
    vec2 at = p.xy / p.w * .5 + .5;
    return textureLod(mirror, min(at, .98), 0).rgb;
}
