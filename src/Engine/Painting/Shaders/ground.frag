#version 330

centroid in vec4 shade;
centroid in vec3 shine;
centroid in vec3 shadow;

uniform sampler2D shapes;   // dark where the sunlight meets something before the ground

out vec4 color;

void main()
{
    color = vec4(shade.rgb + shine * texture(shapes, shadow.xy).r, shade.a);
}
