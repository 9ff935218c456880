// Blurs along one direction: nine dots of a bell curve, fetched in five.
in vec2 at;
out vec4 pixel;
uniform sampler2D image;
uniform vec2 way;                // from dot to dot

void main() {
    pixel = textureLod(image, at, 0) * .2270;
    pixel += (textureLod(image, at + way * 1.3846, 0) + textureLod(image, at - way * 1.3846, 0)) * .3162;
    pixel += (textureLod(image, at + way * 3.2308, 0) + textureLod(image, at - way * 3.2308, 0)) * .0703;
}
