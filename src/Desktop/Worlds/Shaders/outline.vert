layout(location = 0) in vec3 position;
layout(location = 2) in vec4 outward;
layout(location = 4) in vec4 toWorldX;
layout(location = 5) in vec4 toWorldY;
layout(location = 6) in vec4 toWorldZ;
layout(location = 8) in vec4 tint;

uniform mat4 toClip;
// Relative to the picture's width and height.
uniform vec2 thickness;

out vec4 paint;

void main()
{
    vec4 local = vec4(position, 1.0);
    gl_Position = toClip * vec4(dot(toWorldX, local), dot(toWorldY, local), dot(toWorldZ, local), 1.0);
    vec4 direction = toClip * vec4(dot(toWorldX.xyz, outward.xyz), dot(toWorldY.xyz, outward.xyz), dot(toWorldZ.xyz, outward.xyz), 0.0);
    gl_Position.xy += normalize(direction.xy / thickness + 1e-6) * thickness * gl_Position.w;
    // Slightly farther away, so that edges inside the solid get no outline.
    gl_Position.z += 0.0006 * gl_Position.w;
    paint = tint;
}
