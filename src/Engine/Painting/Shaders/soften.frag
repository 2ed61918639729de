#version 330
#extension GL_ARB_texture_gather : enable

in vec2 spot;

uniform sampler2D depths;
uniform vec3 level;     // the ground's depth is level.x * x + level.y * y + level.z
uniform float reach;

out vec4 color;

// How many of the four texels around a place let the sunlight through to the ground.
float passes(vec2 place)
{
#ifdef GL_ARB_texture_gather
    vec4 found = textureGather(depths, place);
#else
    vec4 found = vec4(texture(depths, place).r);
#endif
    return dot(step(vec4(dot(level, vec3(place, 1)) - 0.001), found), vec4(1));
}

void main()
{
    vec2 away = vec2(reach, -reach);
    float light = passes(spot + away.xx) + passes(spot + away.xy) + passes(spot + away.yx) + passes(spot + away.yy);
    color = vec4(light / 16.0, vec3(1));
}
