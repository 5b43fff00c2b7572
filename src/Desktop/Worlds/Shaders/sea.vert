uniform mat4 toClip;
uniform vec3 middle;
uniform float reach;

out vec2 place;

void main()
{
    const vec2 corners[6] = vec2[](vec2(-1, -1), vec2(-1, 1), vec2(1, 1), vec2(-1, -1), vec2(1, 1), vec2(1, -1));
    place = middle.xz + corners[gl_VertexID] * reach;
    gl_Position = toClip * vec4(place.x, middle.y, place.y, 1.0);
}
