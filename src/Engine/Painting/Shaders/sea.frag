#version 330

centroid in vec4 shade;
centroid in vec3 shine;
centroid in vec3 shadow;
centroid in vec3 spot;

uniform sampler2D shadows;  // the share of sunlight that arrives

out vec4 color;

#include "weather.glsl"

// Two slow waves glitter where they meet, and a line of foam breathes along the shore.
void main()
{
    float first = wave(spot.x * 0.13 + spot.y * 0.06 + weather.x * 0.045 + wave(spot.y * 0.09) * 0.13);
    float second = wave(spot.y * 0.21 - spot.x * 0.09 + weather.x * 0.03 + wave(spot.x * 0.17) * 0.16);
    float glitter = smoothstep(0.86, 0.95, first) * smoothstep(0.1, 0.5, second) * 0.11 + (first + second) * 0.014;

    float beyond = (1.0 - spot.z) * 8.0 - 1.0;
    float ragged = wave(spot.x * 0.33 + spot.y * 0.21) * 0.1 + wave(spot.x * 0.19 - spot.y * 0.41) * 0.08;
    float breath = wave(weather.x * 0.12) * 0.18;
    float foam = 1.0 - smoothstep(0.16, 0.24, abs(beyond - 0.25 - breath - ragged));
    float trail = 1.0 - smoothstep(0.03, 0.09, abs(beyond - 1.15 + breath * 1.6 - ragged * 2.0));

    vec3 lit = shade.rgb + shine * texture(shadows, shadow.xy).r;
    color = vec4(mix(lit + glitter, vec3(0.97, 0.99, 0.97), foam * 0.85 + trail * 0.35), 1);
}
