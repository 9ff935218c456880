in vec3 foam, shallow, deep;
in vec3 at;
out vec4 pixel;

void main() {
    float row = floor(at.y), x = fract(at.x + row * .37), y = fract(at.y) - .5;
    bool isStreak = abs(y) * 1.6 < .26 - abs(x - .5);
    pixel = vec4(at.z < .35 ? foam : at.z < 1. || isStreak ? shallow : deep, 1);
}
