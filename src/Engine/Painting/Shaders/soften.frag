#version 330

in vec2 spot;

uniform sampler2D shapes;
uniform float reach;

out vec4 color;

void main()
{
    vec2 away = vec2(reach, -reach);
    color = (texture(shapes, spot + away.xx) + texture(shapes, spot + away.xy)
        + texture(shapes, spot + away.yx) + texture(shapes, spot + away.yy)) / 4.0;
}
