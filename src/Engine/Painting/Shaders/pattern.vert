#version 330

layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;

uniform mat4 world;
uniform mat4 view;
uniform mat4 sunView;
uniform vec4 tint;

centroid out vec2 spot;
centroid out vec2 place;
centroid out vec2 shadow;
centroid out vec4 paint;

void main()
{
    vec4 here = world * vec4(position, 1);
    gl_Position = view * here;
    gl_Position.z -= 0.0001 * gl_Position.w;    // just above the ground
    spot = uv;
    place = here.xz;
    shadow = (sunView * here).xy;
    paint = color * tint;
}
