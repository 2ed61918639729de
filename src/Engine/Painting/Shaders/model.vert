#version 330

layout(location = 0) in vec3 position;
layout(location = 1) in vec4 normal;    // w: how far it sways, 1 is four times the wind
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 worldX;
layout(location = 4) in vec4 worldY;
layout(location = 5) in vec4 worldZ;
layout(location = 6) in vec4 tint;
layout(location = 7) in vec4 glow;

uniform mat4 view;
uniform mat4 sunView;
uniform float lift;     // how far off the surface to look for shadows
uniform vec3 sunlight;
uniform vec3 sun;
uniform vec3 sky;
uniform vec3 ground;
uniform vec3 meadow;    // what the ground adds close above it
uniform float shadowTime;   // the seconds when the shadows were drawn

centroid out vec4 shade;
centroid out vec3 shine;
centroid out vec3 shadow;
centroid out vec3 spot;     // x and z in the world, and the colour's own alpha

#include "weather.glsl"

vec3 sway(vec3 place, float time)
{
    float gust = wave(time * 0.11 + place.x * 0.056 + place.z * 0.032) * 0.5 + 0.7;
    float turn = time * 0.3 + worldX.w * 0.27 + worldZ.w * 0.18 + place.y * 0.1;
    return vec3(wave(turn), 0, wave(turn * 0.83 + 0.25)) * gust * weather.y * normal.w * 4.0;
}

void main()
{
    vec4 here = vec4(position, 1);
    vec3 place = vec3(dot(worldX, here), dot(worldY, here), dot(worldZ, here));
    vec3 facing = normalize(vec3(dot(worldX.xyz, normal.xyz), dot(worldY.xyz, normal.xyz), dot(worldZ.xyz, normal.xyz)));
    gl_Position = view * vec4(place + sway(place, weather.x), 1);

    spot = vec3(place.xz, color.a);
    vec3 paint = color.rgb * tint.rgb;
    shade = vec4(paint * mix(ground + meadow * clamp(1.0 - place.y, 0.0, 1.0), sky, facing.y * 0.5 + 0.5) + glow.rgb, tint.a);
    shine = paint * sun * max(dot(facing, -sunlight), 0.0) * clouds(place.xz);
    shadow = (sunView * vec4(place + sway(place, shadowTime) + facing * lift, 1)).xyz;
}
