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

// The share of sunlight that passes, blended between the four nearest texels.
float sunlit()
{
    vec2 size = vec2(textureSize(shadows, 0));
    vec2 right = fract(shadow.xy * size - 0.5);
    vec4 passes = step(vec4(shadow.z), depths(shadow.xy, size));
    vec2 columns = mix(passes.wx, passes.zy, right.x);
    return mix(columns.x, columns.y, right.y);
}

void main()
{
    // Some sun finds its way round every corner, so that a face under a hat stays friendly.
    color = vec4(shade.rgb + shine * (0.24 + 0.76 * sunlit()), shade.a);
}
