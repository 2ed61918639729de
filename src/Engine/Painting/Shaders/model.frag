#version 330
#extension GL_ARB_texture_gather : enable

centroid in vec4 shade;
centroid in vec3 shine;
centroid in vec3 shadow;

uniform sampler2D shadows;

out vec4 color;

// The depths of the four texels around a place: upper left, upper right, lower right, lower left.
vec4 depths(vec2 place, vec2 size)
{
#ifdef GL_ARB_texture_gather
    return textureGather(shadows, place);
#else
    vec2 edge = 0.5 / size;
    return vec4(
        texture(shadows, place + vec2(-edge.x, edge.y)).r, texture(shadows, place + edge).r,
        texture(shadows, place + vec2(edge.x, -edge.y)).r, texture(shadows, place - edge).r);
#endif
}

// The share of sunlight that passes around a texel, blended between the four nearest.
float sunlit(vec2 texel, vec2 size)
{
    vec2 right = fract(texel - 0.5);
    vec2 left = 1.0 - right;
    vec4 passes = step(vec4(shadow.z), depths(texel / size, size));
    return dot(passes, vec4(left.x * right.y, right.x * right.y, right.x * left.y, left.x * left.y));
}

void main()
{
    vec2 size = vec2(textureSize(shadows, 0));
    vec2 texel = shadow.xy * size;
    // Some sun finds its way round every corner, so that a face under a hat stays friendly.
    float light = 0.24 + 0.38 * (sunlit(texel + 0.45, size) + sunlit(texel - 0.45, size));
    color = vec4(shade.rgb + shine * light, shade.a);
}
