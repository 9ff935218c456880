uniform sampler2D depths;
uniform vec2 lens;               // nearest and furthest distance that the camera sees

// How far ahead of the camera the surface at a place of the picture lies.
float distanceAt(vec2 place) {
    float depth = textureLod(depths, place, 0).r * 2 - 1;
    return 2 * lens.x * lens.y / (lens.y + lens.x - depth * (lens.y - lens.x));
}
