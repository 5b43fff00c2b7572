layout(location = 0) in vec3 position;
layout(location = 4) in vec4 toWorldX;
layout(location = 5) in vec4 toWorldY;
layout(location = 6) in vec4 toWorldZ;
layout(location = 8) in vec4 tint;

uniform mat4 toClip;

// From the middle, with the edge of the shape at 1.
out vec2 at;
flat out vec4 paint;

void main()
{
    vec4 local = vec4(position, 1.0);
    gl_Position = toClip * vec4(dot(toWorldX, local), dot(toWorldY, local), dot(toWorldZ, local), 1.0);
    at = position.xz;
    paint = tint;
}
