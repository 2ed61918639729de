#version 330

in vec4 shade;
in vec3 shine;
in vec3 shadow;

uniform sampler2D shadows;

out vec4 color;

// The share of sunlight that arrives: nine comparisons, blended between texels.
float sunlit()
{
    vec2 size = vec2(textureSize(shadows, 0));
    vec2 texel = shadow.xy * size - 0.5;
    vec2 part = fract(texel);
    vec2 corner = (floor(texel) + 0.5) / size;
    float light = 0.0;
    for (int y = -1; y <= 2; y++)
    {
        float down = y == -1 ? 1.0 - part.y : y == 2 ? part.y : 1.0;
        for (int x = -1; x <= 2; x++)
        {
            float across = x == -1 ? 1.0 - part.x : x == 2 ? part.x : 1.0;
            light += step(shadow.z, textureLod(shadows, corner + vec2(x, y) / size, 0.0).r) * across * down;
        }
    }
    return light / 9.0;
}

void main()
{
    color = vec4(shade.rgb + shine * sunlit(), shade.a);
}
