layout(location = 0) in vec3 position;
layout(location = 1) in vec4 normal;
layout(location = 3) in vec4 colour;
layout(location = 4) in vec4 toWorldX;
layout(location = 5) in vec4 toWorldY;
layout(location = 6) in vec4 toWorldZ;
layout(location = 7) in vec3 glow;
layout(location = 8) in vec4 tint;

uniform mat4 toClip;
uniform mat4 toSun;
uniform vec2 heightScale;
uniform vec3 sun;
uniform vec3 sunLight;
uniform vec3 skyLight;
uniform vec3 groundLight;
uniform vec3 haze;
// Distance at which the haze begins, one over its depth, and its maximum share.
uniform vec3 hazeReach;

// In the world.
out vec3 place;
// The colour in full sun; then its parts: without the sun, and from the sun alone.
out vec4 paint;
out vec3 shade;
out vec3 sunny;
out vec3 inSun;

void main()
{
    vec4 local = vec4(position, 1.0);
    vec4 world = vec4(dot(toWorldX, local), dot(toWorldY, local), dot(toWorldZ, local), 1.0);
    place = world.xyz;
    vec3 up = normalize(vec3(dot(toWorldX.xyz, normal.xyz), dot(toWorldY.xyz, normal.xyz), dot(toWorldZ.xyz, normal.xyz)));
    vec3 own = mix(colour.rgb, tint.rgb, tint.a);
    shade = own * mix(groundLight, skyLight, up.y * 0.5 + 0.5) + glow;
    sunny = own * sunLight * max(-dot(up, sun), 0.0);
    // A point just outside the face, so that no face casts a shadow on itself.
    vec4 outside = world + vec4(up * 0.08, 0.0);
    inSun = vec3((toSun * outside).xy, (outside.y - heightScale.x) * heightScale.y);
    gl_Position = toClip * world;
    // Computed per corner, since it would cost far more per pixel.
    float hazeShare = clamp((gl_Position.w - hazeReach.x) * hazeReach.y, 0.0, hazeReach.z);
    shade = mix(shade, haze, hazeShare);
    sunny *= 1.0 - hazeShare;
    paint = vec4(shade + sunny, 1.0);
}
