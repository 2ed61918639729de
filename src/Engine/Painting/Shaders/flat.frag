#version 330

in vec2 spot;
centroid in vec4 paint;

uniform sampler2D picture;  // its colours are multiplied with its alpha
uniform float gray;         // 1 turns the picture grey
uniform float silhouette;   // 1 leaves only the picture's shape
uniform float lit;          // 1 adds the paint to the picture instead of tinting it
uniform float cover;        // 0 adds light and covers nothing

out vec4 color;

void main()
{
    vec4 seen = texture(picture, spot);
    vec3 bare = mix(seen.rgb, vec3(dot(seen.rgb, vec3(0.3, 0.59, 0.11))), gray);
    bare = mix(bare, vec3(seen.a), silhouette);
    vec3 painted = mix(bare * paint.rgb, min(bare + paint.rgb * seen.a, vec3(seen.a)), lit);
    color = vec4(painted, seen.a * cover) * paint.a;
}
