// The colour of a surface: a column of the palette, or what this copy of the model has been painted with instead.
uniform sampler2D palette;
uniform vec4 paints[3];          // colour and column, and half a column more for metal
uniform vec3 lampColumns;        // the third is that of panes: they shine only where somebody is at home
uniform float panes;

// The same tones as in the palette: shadows turn towards blue and lights towards yellow.
vec3 toned(vec3 color, float light) {
    return light < .5 ? mix(color, vec3(.16, .13, .36), .55 * (1 - 2 * light)) : mix(color, vec3(1, .95, .62), .38 * (2 * light - 1));
}

// What a column is painted with. Alpha is 0 where it keeps the palette's own colour. All of a triangle lies in one column, so its corners can ask for it.
vec4 paintOn(vec2 place) {
    float column = floor(place.x * 64);
    vec4 paint = vec4(0);
    for (int i = 0; i < 3; i++)
        if (floor(paints[i].w) == column) paint = vec4(paints[i].rgb, 1);
    return paint;
}

vec3 colorAt(vec2 place, vec4 paint) {
#if QUALITY == 0
    vec3 own = texelFetch(palette, min(ivec2(place * 256), 255), 0).rgb;    // mixing two of its 256 tones shows nothing, and takes time
#else
    vec3 own = textureLod(palette, place, 0).rgb;       // smaller versions would mix the columns
#endif
    return paint.a > 0 ? toned(paint.rgb, 1 - place.y) : own;
}

vec3 colorAt(vec2 place) { return colorAt(place, paintOn(place)); }

// Some colours are a material of their own: the palette's alpha is its gloss. At 0 the model says it, and what that has made matte stays so.
float glossAt(vec2 place, float own) {
#if QUALITY == 2
    float gloss = textureLod(palette, place, 0).a;
    if (gloss > 0 && own > .1) return gloss;
#endif
    return own;
}

// The free places of a surface say whether it is a lamp. What is painted as metal shines like it.
vec4 finished(vec4 surface, vec2 place) {
    float column = floor(place.x * 64), metal = column + .5;
    bool shines = paints[0].w == metal || paints[1].w == metal || paints[2].w == metal;
    float lamp = column == lampColumns.x || column == lampColumns.y ? 1. : column == lampColumns.z ? panes : 0.;
    return vec4(lamp, 0, surface.b, shines ? 1. : glossAt(place, surface.a));
}
