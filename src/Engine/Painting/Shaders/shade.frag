#version 330

centroid in vec2 spot;
centroid in vec4 paint;

uniform sampler2D picture;  // its colours are multiplied with its alpha

out vec4 color;

// Multiplied with what is there: the sunlight stays, the colours lose.
void main()
{
    vec4 seen = texture(picture, spot) * vec4(paint.rgb, 1) * paint.a;
    color = vec4(1, 1.0 - seen.a + seen.rgb);
}
