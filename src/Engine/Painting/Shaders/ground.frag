#version 330

centroid in vec4 shade;
centroid in vec3 shine;
centroid in vec3 shadow;

uniform sampler2D shadows;  // the share of sunlight that arrives, and what is left of each colour in the shade

out vec4 color;

void main()
{
    vec4 light = texture(shadows, shadow.xy);
    color = vec4((shade.rgb + shine * light.r) * light.gba, shade.a);
}
