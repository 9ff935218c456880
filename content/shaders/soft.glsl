in vec4 color, rim;              // its light, and how much it covers; to both sides, all of it, and how suddenly it ends

// Eight corners look round, and cost less than the whole square.
vec4 softly() {
    vec2 at = abs(rim.xy) / max(rim.z, 1e-6);
    float far = max(at.x, at.y) + min(at.x, at.y) * .41421;
    return color * clamp((1 - far) * rim.w, 0., 1.);
}
