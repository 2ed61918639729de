#version 330

centroid in vec4 shade;
centroid in vec3 shine;
centroid in vec3 shadow;
centroid in vec3 spot;

uniform sampler2D shadows;  // the share of sunlight that arrives

out vec4 color;

#include "weather.glsl"

// A thin arc of light in some places of a grid as the player sees it; it comes, drifts and goes.
float glint(vec2 place)
{
    vec2 seen = vec2(place.y - place.x + weather.x * 0.13, place.x + place.y) * 0.7071;
    vec2 size = vec2(4.2, 3.4);
    seen.x += step(1.0, mod(seen.y / size.y, 2.0)) * size.x * 0.5;
    vec2 cell = floor(seen / size);
    float dice = fract(sin(dot(cell, vec2(12.9898, 78.233))) * 43758.5453);
    vec2 at = seen - (cell + 0.35 + 0.3 * vec2(dice, fract(dice * 17.0))) * size;
    float taper = 1.0 - pow(at.x / (0.45 + 0.65 * fract(dice * 7.0)), 2.0);
    float width = 0.085 * taper;
    float away = abs(at.y - 0.32 * at.x * at.x);
    float blur = fwidth(seen.y) * 0.7;
    return step(0.0, taper) * (1.0 - smoothstep(width - blur, width + blur, away)) * clamp(wave(weather.x * 0.07 + dice) * 1.6, 0.0, 1.0);
}

// Light glints on slow waves, and a line of foam breathes along the shore.
void main()
{
    float first = wave(spot.x * 0.13 + spot.y * 0.06 + weather.x * 0.045 + wave(spot.y * 0.09) * 0.13);
    float second = wave(spot.y * 0.21 - spot.x * 0.09 + weather.x * 0.03 + wave(spot.x * 0.17) * 0.16);
    float beyond = (1.0 - spot.z) * 8.0 - 1.0;
    float glitter = glint(spot.xy) * smoothstep(1.6, 3.0, beyond) * 0.2 + (first + second) * 0.014;

    float ragged = wave(spot.x * 0.33 + spot.y * 0.21) * 0.1 + wave(spot.x * 0.19 - spot.y * 0.41) * 0.08;
    float breath = wave(weather.x * 0.12) * 0.18;
    float foam = 1.0 - smoothstep(0.16, 0.24, abs(beyond - 0.25 - breath - ragged));
    float trail = 1.0 - smoothstep(0.03, 0.09, abs(beyond - 1.15 + breath * 1.6 - ragged * 2.0));

    vec3 lit = shade.rgb + shine * texture(shadows, shadow.xy).r;
    color = vec4(mix(lit + glitter, vec3(0.97, 0.99, 0.97), foam * 0.85 + trail * 0.35), 1);
}
