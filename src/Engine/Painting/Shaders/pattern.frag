#version 330

centroid in vec2 spot;
centroid in vec2 place;
centroid in vec2 shadow;
centroid in vec4 paint;

uniform sampler2D picture;  // its colours are multiplied with its alpha
uniform sampler2D shadows;  // the share of sunlight that arrives
uniform vec3 sunlight;
uniform vec3 sun;
uniform vec3 sky;
uniform float cover;        // 0 adds light and covers nothing

out vec4 color;

#include "weather.glsl"

void main()
{
    vec4 seen = texture(picture, spot);
    vec3 light = sky - sun * sunlight.y * texture(shadows, shadow).r * clouds(place);
    color = vec4(seen.rgb * paint.rgb * light, seen.a * cover) * paint.a;
}
