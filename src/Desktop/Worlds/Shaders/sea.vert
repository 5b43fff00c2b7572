layout(location = 0) in vec2 corner;

uniform mat4 toClip;
uniform float level;

out vec2 place;

void main()
{
    place = corner;
    gl_Position = toClip * vec4(corner.x, level, corner.y, 1.0);
}
