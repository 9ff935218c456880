// Makes a picture four times smaller: each pixel is the mean of sixteen, fetched in four.
in vec2 at;
out vec4 pixel;
uniform sampler2D image;
uniform vec2 way;                // a pixel of the image

void main() {
    pixel = (textureLod(image, at + way, 0) + textureLod(image, at - way, 0)
        + textureLod(image, at + vec2(way.x, -way.y), 0) + textureLod(image, at + vec2(-way.x, way.y), 0)) / 4;
}
