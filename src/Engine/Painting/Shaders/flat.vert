#version 330

layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;

uniform mat4 view;
uniform vec4 tint;

out vec2 spot;
centroid out vec4 paint;

void main()
{
    gl_Position = view * vec4(position, 1);
    spot = uv;
    paint = color * tint;
}
