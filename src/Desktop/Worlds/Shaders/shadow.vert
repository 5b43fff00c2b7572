layout(location = 0) in vec3 position;
layout(location = 4) in vec4 toWorldX;
layout(location = 5) in vec4 toWorldY;
layout(location = 6) in vec4 toWorldZ;

uniform mat4 toClip;
// The lowest height, and the number of halvings of the light per metre below the caster.
uniform vec2 heightScale;

out float height;

void main()
{
    vec4 local = vec4(position, 1.0);
    vec4 world = vec4(dot(toWorldX, local), dot(toWorldY, local), dot(toWorldZ, local), 1.0);
    height = (world.y - heightScale.x) * heightScale.y;
    gl_Position = toClip * world;
}
