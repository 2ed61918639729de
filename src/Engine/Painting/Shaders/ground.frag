#version 330

centroid in vec4 shade;
centroid in vec3 shine;
centroid in vec3 shadow;

uniform sampler2D shadows;  // the share of sunlight that arrives

out vec4 color;

void main()
{
    color = vec4(shade.rgb + shine * texture(shadows, shadow.xy).r, shade.a);
}
